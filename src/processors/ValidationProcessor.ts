import type { Services } from '@/controllers/Services'

/** One check of one field. Beside its type it holds the arguments that the type reads. */
export interface ValidationRecord {
  validationType: string
  [argument: string]: unknown
}
export type ValidationsDocument = Record<string, ValidationRecord[]>

export declare class ValidationProcessor {
  constructor(services: Services)
  init(): Promise<ValidationsDocument>
  getValidationsForField(field: string): ValidationRecord[] | undefined
}
