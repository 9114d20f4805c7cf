import type { Extension } from '@/controllers/extensions'
import type { PayeeType } from '@/viewModels/payee/Beneficiaries'

/** Most payees of this bank's customers are with its sponsor bank: the form begins that bank's IFSC. */
export default (({ viewModels }) => {
  viewModels.extend(
    'payee',
    Payee =>
      class extends Payee {
        override beginAdding(type: PayeeType): void {
          super.beginAdding(type)
          if (!this.isSameBank) this.payeeModel.ifscCode = 'KVRN0'
        }
      },
  )
}) satisfies Extension
