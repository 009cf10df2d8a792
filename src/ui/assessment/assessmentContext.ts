import { reactive } from 'vue'

/** The assessment in progress, shared by its screens and kept until the app closes. */
export const assessmentContext = reactive({
  /** The ids of the authority's assessment and of the enterprise's assessment of itself. */
  superiorId: '',
  selfId: '',
  unitName: '',
  /** "1" of a producer, "2" of an operator. */
  itemType: '',
  totalscore: '',
  /** The result that follows from the total score, or that the user chose instead. */
  evaluationResult: '',
  /** The kinds of facilities that the enterprise has itself, joined by ",": "1" utilises waste, "2" disposes of it. */
  detailedList: '',
})

/** Starts a new assessment, which doesn't exist on the server yet. */
export function beginAssessment(itemType: '1' | '2') {
  Object.assign(assessmentContext, { superiorId: '', selfId: '', totalscore: '', evaluationResult: '', itemType })
}
