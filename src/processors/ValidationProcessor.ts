import { markRaw } from 'vue'
import type { Uses } from '@/controllers/Services'
import { readDocument } from '@/utils/documents/readDocument'

/** One check of one field. Beside its type it holds the arguments that the type reads. */
export interface ValidationRecord {
  validationType: string
  [argument: string]: unknown
}
export type ValidationsDocument = Record<string, ValidationRecord[]>

/** Knows which checks a field must pass. */
export class ValidationProcessor {
  private readonly services: Uses<'Logger'>
  private validations: ValidationsDocument = {}

  constructor(services: Uses<'Logger'>) {
    this.services = services
  }

  async init(): Promise<ValidationsDocument> {
    this.validations = markRaw(await readDocument<ValidationsDocument>('navigation/validationsConfig.json'))
    this.services.Logger.debug('Finished processing validations configuration')
    return this.validations
  }

  /** The field is named by the very text under which it stands in the document. */
  getValidationsForField(field: string): ValidationRecord[] | undefined {
    return this.validations[field]
  }
}
