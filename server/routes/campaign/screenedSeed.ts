import type { CampaignFacility } from '../../../src/records/campaign/record'
import type { Database } from '../../db'
import type { StoredRecord } from './campaignRecords'
import type { Investigation } from './investigations'
import { checklistFor, detailListOf } from '../../../src/records/campaign/checklist'
import { datePattern } from '../../../src/records/dates'
import { newId } from '../../db'
import { sampleImage } from '../accounts/uploads'
import { photo } from '../assessments/assessmentSeed'

const inspector = 'U8012'

/** The record of an enterprise whose screening the city's inspector has completed. */
export function cityScreening(db: Database): Partial<StoredRecord> {
  const acid = { wasteName: '废酸液', wasteCode: '336-064-17', number: '36.5', wasteId: '', disposalType: 'R6' }
  const facility: CampaignFacility = {
    ...{ pkId: newId(), facilityName: '废酸再生装置', facilityType: '1', status: '1' },
    techList: [{
      ...{ pkId: newId(), technologyType: '1', technologyMitype: 'R6', technologyOttype: '', technologyIntroduction: '' },
      ...{ wasteList: [acid], wasteNum: 1, imgList: [sampleImage(db, 'acidPlant', '工艺流程图.svg', photo)] },
    }],
  }
  return {
    ...{ status: '7', createDate: db.seededAt.subtract(12, 'day').format(datePattern), createUser: '顾城', createId: inspector, createLevel: '660100' },
    ...{ enterLat: '39.961', enterLgn: '116.208', disposalFlag: '1', enterType: '1', technologyList: [facility] },
  }
}

/** Two problems, one of them overdue; `due` is the deadline in days from now. */
const findings: Record<string, [problem: string, correctiveAction: string, due: number]> = {
  sshc02: ['废酸再生装置投入运行后未办理竣工环境保护验收', '暂停使用，完成自主验收后恢复运行', 2],
  pfhc03: ['未按照自行监测方案开展厂界酸雾监测', '委托有资质的单位补做监测', -3],
}

/** The checklists of that screening. */
export function cityFindings(db: Database, { enterId, years, technologyList }: StoredRecord): Investigation[] {
  return technologyList.map(({ pkId, facilityType, techList }) => ({
    ...{ pkId: newId(), enterId, years, measureId: pkId!, dataStatus: '1', createId: inspector },
    detailList: detailListOf(checklistFor(facilityType, techList[0].technologyMitype)).map((item) => {
      const [problem, correctiveAction, due] = findings[item.secondId] ?? []
      const answered = { ...item, pkId: newId(), fileList: item.dataFrom === 't5' ? [] : [sampleImage(db, 'checked', '现场照片.svg', photo)] }
      if (item.dataFrom === 't5')
        return answered
      if (!problem)
        return { ...answered, checkResults: '1', correctFlag: true, ...item.secondId === 'csgf01' && { checkResultsOther: '1' } }
      const correctiveDate = db.seededAt.add(due!, 'day').format(datePattern)
      return { ...answered, checkResults: '0', correctFlag: true, problemFlag: '1', problem, correctiveAction: correctiveAction!, correctiveDate }
    }),
  }))
}
