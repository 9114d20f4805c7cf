import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import type { ValidationRecord } from '@/processors/ValidationProcessor'
import { fail, type Validator } from './rules'
import { argumentsOf, validationTypes } from './validationTypes'

type ErrorMarks = Pick<RootScope, 'pageErrorArr' | 'pageErrorCode' | 'fieldFaults'>

/** Checks the fields of an event before anything is sent. */
export class ValidationService {
  private readonly root: ErrorMarks
  private readonly services: Uses<'Logger' | 'ValidationProcessor' | 'ExtValidationService'>

  constructor(root: ErrorMarks, services: Uses<'Logger' | 'ValidationProcessor' | 'ExtValidationService'>) {
    this.root = root
    this.services = services
  }

  /**
   * Runs every check of every field, so that all that is wrong is marked at once: `pageErrorArr` marks the
   * form fields, `pageErrorCode` holds the first check that each field failed. A field on screen that can't take
   * what it holds, such as the 31st of February, fails the run whether it is listed or not.
   */
  performValidation(fields: readonly string[]): boolean {
    const { Logger, ValidationProcessor } = this.services
    const faulty = Object.keys(this.root.fieldFaults)
    this.root.pageErrorArr = Object.fromEntries(faulty.map(field => [field, 'notValid']))
    this.root.pageErrorCode = {}
    let passed = faulty.length === 0
    for (const field of fields) {
      const records = ValidationProcessor.getValidationsForField(field)
      if (!records) Logger.fatal(`No validations are configured for ${field}`)
      for (const record of records ?? []) {
        if (this.passes(field, record)) continue
        passed = false
        this.root.pageErrorCode[field] ??= record.validationType
      }
    }
    Logger.info(`Validation of Service ValidationService: ${passed}`)
    return passed
  }

  private passes(field: string, record: ValidationRecord): boolean {
    const { Logger, ExtValidationService } = this.services
    const call = validationTypes.get(record.validationType)
    if (!call) {
      Logger.fatal(`No validator for the type ${record.validationType} of ${field}`)
      return true
    }
    const validator: Validator = ExtValidationService[call[0]]
    try {
      return validator.call(ExtValidationService, field, ...argumentsOf(call, record))
    } catch {
      // A bank's own validator may break, and a record may have no text form. What is unchecked is not sent.
      Logger.fatal(`The check ${record.validationType} of ${field} broke off`)
      return fail(ExtValidationService, field, 'notValid')
    }
  }
}
