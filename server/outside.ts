import type { Context } from 'hono'
import type { World } from './world'
import { searchPlaces } from './families/accounts/places'
import { downloadPublished } from './families/accounts/publications'
import { fileOf, serveFile } from './families/accounts/uploads'
import { locationService } from './families/manifests/locationService'
import { nationalBills } from './families/national/nationalBills'
import { nationalPage } from './families/national/nationalPage'
import { reportPage } from './families/reports/reportServer'
import { boundary, mapService, mapTile } from './map'

type Answer = (world: World, c: Context) => Response | Promise<Response>

/** Everything that the app requests besides the two APIs, below the edition's path. None of it needs a sign-in. */
export const outsidePages: Record<string, Answer> = {
  '/files/*': (world, c) => serveFile(world, c.req.path.replace(/^\/\w+\/files/, '')),
  '/web/upFile/downloadMFile/:id': (world, c) => download(world, c.req.param('id')!),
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
function download(world: World, id: string) {
  const kept = fileOf(world, id)
  return kept ? serveFile(world, kept.filePath) : downloadPublished(world, id)
}
