import { today } from '../../records/dates'
import { onScreenShown } from '../../shell/router'

/** If the app stays open overnight, default dates move on from yesterday to today, so that new records appear in the list. */
export function moveDefaultDates<Field extends string>(filter: Partial<Record<Field, string>>, fields: Field[], list: { search: () => unknown }) {
  let defaultDate = today()
  onScreenShown(() => {
    const outdated = defaultDate === today() ? [] : fields.filter(field => filter[field] === defaultDate)
    defaultDate = today()
    for (const field of outdated)
      Object.assign(filter, { [field]: defaultDate })
    if (outdated.length)
      list.search()
  })
}
