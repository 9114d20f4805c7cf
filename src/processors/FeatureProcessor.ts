import { markRaw } from 'vue'
import type { Uses } from '@/controllers/Services'
import { readDocument } from '@/utils/documents/readDocument'
import { pageEvents } from './engine/findEvent'
import type { FeaturesDocument, WorkflowDocument } from './workflow'

/** Reads the workflow of every sub-feature. */
export class FeatureProcessor {
  private readonly services: Uses<'Logger'>
  private readonly workflows: WorkflowDocument[] = []

  constructor(services: Uses<'Logger'>) {
    this.services = services
  }

  /** When the app starts again in the same run, the workflows that it knows stay: an extension may have changed them. */
  async init(): Promise<void> {
    const features = await readDocument<FeaturesDocument>('navigation/featuresConfig.json')
    const files = Object.values(features)
      .flatMap(feature => feature.subFeatures ?? [])
      .map(subFeature => subFeature.workflowTemplateFile)
    const workflows = await Promise.all(files.map(file => this.read(file)))
    this.workflows.push(
      ...workflows.filter(({ subFeatureName }) => !this.getWorkflowForSubFeature(subFeatureName)),
    )
  }

  getStartPageForSubFeature(name: string): string {
    const workflow = this.getWorkflowForSubFeature(name)
    return workflow && workflow.startPage
  }

  /** A workflow is known by the name that it gives itself. Where two give the same, the one listed first counts. */
  getWorkflowForSubFeature(name: string): WorkflowDocument | '' {
    return this.workflows.find(workflow => workflow.subFeatureName === name) ?? ''
  }

  /** The sub-features whose workflows have events of a page. */
  getSubFeaturesOfPage(pageName: string): string[] {
    return this.workflows.filter(workflow => pageEvents(workflow, pageName)).map(one => one.subFeatureName)
  }

  private async read(file: string): Promise<WorkflowDocument> {
    this.services.Logger.debug(`Processing workflow template file ${file}`)
    return markRaw(await readDocument<WorkflowDocument>(file))
  }
}
