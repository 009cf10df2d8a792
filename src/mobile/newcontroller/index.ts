import administration from './administration'
import chain from './chain'
import driver from './driver'
import gather from './gather'
import ledger from './ledger'
import operator from './operator'
import producer from './producer'
import signIn from './signIn'
import transfer from './transfer'

/** The first generation of screens, which uses an API of its own. The app doesn't load them. */
export default { ...signIn, ...producer, ...ledger, ...operator, ...transfer, ...administration, ...chain, ...driver, ...gather }
