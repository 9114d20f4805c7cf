import type { Services } from '@/controllers/Services'
import type { WorkflowDocument } from './workflow'

export declare class FeatureProcessor {
  constructor(services: Services)
  init(): Promise<void>
  getStartPageForSubFeature(name: string): string
  getWorkflowForSubFeature(name: string): WorkflowDocument | ''
}
