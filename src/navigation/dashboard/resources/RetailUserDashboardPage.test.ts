import { beforeEach, expect, it } from 'vitest'
import { openPage } from '../../fixture'
import RetailUserDashboardPage from './RetailUserDashboardPage.vue'

const customer = {
  customerName: 'Meera Pillai',
  Cust_Id: '100042317',
  masterUserID: 'retail',
  MenuOptionList: ['MBMOV'],
}

beforeEach(() => localStorage.clear())

it('remembers the customer as the sign-in reply names her', async () => {
  const { root, find } = await openPage(
    RetailUserDashboardPage,
    ({ fields }) => (fields.corvaneUserCorporateId = 'retail'),
    { responsesList: [customer] },
  )
  expect(find('h5')?.textContent).toContain('Meera Pillai')
  expect({ ...localStorage }).toMatchObject({ userId: 'retail', name: 'Meera Pillai', custid: '100042317' })
  expect(root.fields).toMatchObject({ customerInfo: customer, masterUserID: 'retail' })
  expect(root.dashboard.menuOptionList).toEqual(['MBMOV'])
})

it('still greets by name when another reply leads home', async () => {
  const prepare: Parameters<typeof openPage>[1] = ({ dashboard }) =>
    dashboard.openSession({ responsesList: [customer] })
  const { root, find } = await openPage(RetailUserDashboardPage, prepare, {
    responsesList: [{ message: 'Done' }],
  })
  expect(find('h5')?.textContent).toContain('Meera Pillai')
  expect(root.dashboard.menuOptionList).toEqual(['MBMOV'])
})
