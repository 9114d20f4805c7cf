import type { Extension } from '@/controllers/extensions'
import { evaluate } from '@/utils/expressions/expressions'
import { fail } from '@/utils/validation/rules'

/** At this bank, "NA" doesn't fill a field that is required. */
export default (({ root, services: { BaseValidationService, ExtValidationService } }) => {
  ExtValidationService.requiredValidator = function (field) {
    if (evaluate(root, field) === 'NA') return fail(this, field, 'required')
    return BaseValidationService.requiredValidator.call(this, field)
  }
}) satisfies Extension
