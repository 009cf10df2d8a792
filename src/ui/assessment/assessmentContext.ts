import { reactive } from 'vue'

/** The assessment in progress, as its screens hand it on; it lasts until the app closes. */
export const assessmentContext = reactive({
  superiorId: '',
  selfId: '',
  unitName: '',
  /** "1" of a producer, "2" of an operator. */
  itemType: '',
  totalscore: '',
  /** What follows from the total, or was chosen in spite of it. */
  evaluationResult: '',
  /** What the enterprise has of its own: "1" utilises waste, "2" disposes of it. */
  detailedList: '',
})

/** What is filled in next belongs to an assessment that doesn't exist yet. */
export function beginAssessment(itemType: '1' | '2') {
  Object.assign(assessmentContext, { superiorId: '', selfId: '', totalscore: '', evaluationResult: '', itemType })
}
