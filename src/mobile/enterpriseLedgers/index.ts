import { screens } from '../../shell/router'

const page = () => import('./EnterpriseLedger.vue')

/** The ledgers of the enterprises in a regulator's area: five for producers, five for operators. */
export default screens({
  accountTypeChose: { page: () => import('./accountTypeChose.vue') },
  accountWasteManage: { page, params: { ledger: 'accountWasteManage' } },
  accountWasteTwo: { page, params: { ledger: 'accountWasteTwo' } },
  accountWasteThree: { page, params: { ledger: 'accountWasteThree' } },
  accountWasteFour: { page, params: { ledger: 'accountWasteFour' } },
  accountWasteFive: { page, params: { ledger: 'accountWasteFive' } },
  accountBussManage: { page, params: { ledger: 'accountBussManage' } },
  accountBussTwo: { page, params: { ledger: 'accountBussTwo' } },
  accountBussThree: { page, params: { ledger: 'accountBussThree' } },
  accountBussFour: { page, params: { ledger: 'accountBussFour' } },
  accountBussFive: { page, params: { ledger: 'accountBussFive' } },
})
