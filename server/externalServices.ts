import type { Context } from 'hono'
import type { Database } from './db'
import { boundary, mapService, mapTile } from './map'
import { searchPlaces } from './routes/accounts/places'
import { downloadPublished } from './routes/accounts/publications'
import { fileOf, serveFile } from './routes/accounts/uploads'
import { locationService } from './routes/manifests/locationService'
import { nationalBills } from './routes/national/nationalBills'
import { nationalPage } from './routes/national/nationalPage'
import { reportPage } from './routes/reports/reportServer'

type Answer = (db: Database, c: Context) => Response | Promise<Response>

/** Everything that the app requests besides the two APIs, below the edition's path. Only the report page needs a sign-in. */
export const externalServices: Record<string, Answer> = {
  '/files/*': (db, c) => serveFile(db, c.req.path.replace(/^\/\w+\/files/, '')),
  '/web/upFile/downloadMFile/:id': (db, c) => download(db, c.req.param('id')!),
  '/report': reportPage,
  '/national/indexApp.html': nationalPage,
  ...nationalBills,
  ...locationService,
  '/download': (_, c) => c.html('<!doctype html><meta charset="utf-8"><title>新版应用</title><p>这里下载新版应用。演示系统没有安装包。'),
  '/map/tiles/:z/:x/:y': (_, c) => mapTile(c),
  '/map/boundary': (_, c) => boundary(c),
  '/map/place': searchPlaces,
  '/map/reverse_geocoding/v3/': (_, c) => c.json({ status: 0 }),
  ...mapService,
}

/** An uploaded file, or an attachment that an authority published. */
function download(db: Database, id: string) {
  const file = fileOf(db, id)
  return file ? serveFile(db, file.filePath) : downloadPublished(db, id)
}
