import { markRaw } from 'vue'
import type { Uses } from '@/controllers/Services'
import { once } from '@/utils/documents/once'
import { readDocument } from '@/utils/documents/readDocument'
import { pageEvents } from './engine/findEvent'
import type { FeaturesDocument, ListedWorkflow, WorkflowDocument } from './workflow'

/** Knows where the workflow of every sub-feature lies, and reads each once, with its feature. */
export class FeatureProcessor {
  private listed: ListedWorkflow[] = []
  private readonly readings = new Map<string, Promise<unknown>>()
  /** What has been read stays when the app starts again in the same run: an extension may have changed it. */
  private readonly byFile = new Map<string, WorkflowDocument>()

  constructor(private readonly services: Uses<'Logger'>) {}

  /**
   * Reads the workflow with which the app starts. One that a bank has listed before it may give itself the same name,
   * and then counts. When none is listed under that name, it may be any.
   */
  async init(subFeatureStart: string): Promise<void> {
    const features = await readDocument<FeaturesDocument>('navigation/featuresConfig.json')
    this.listed = Object.values(features).flatMap(feature => feature.subFeatures ?? [])
    await this.read(this.listed.slice(0, this.listed.findIndex(one => one.name === subFeatureStart) + 1))
    await this.readWorkflowOf(subFeatureStart)
  }

  /** With them come others that are listed under the same name, wherever they lie: the first one counts. */
  readWorkflows(isNeeded: (file: string) => boolean): Promise<unknown> {
    const needed = this.listed.filter(one => isNeeded(one.workflowTemplateFile))
    return this.read(this.listed.filter(({ name }) => needed.some(one => one.name === name)))
  }

  /** Reads the workflow of a sub-feature that lies in another folder than its pages. Nearly always it is here. */
  async readWorkflowOf(subFeature: string): Promise<void> {
    if (!this.getWorkflowForSubFeature(subFeature)) await this.read(this.listed)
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

  private get workflows(): WorkflowDocument[] {
    return this.listed.flatMap(one => this.byFile.get(one.workflowTemplateFile) ?? [])
  }

  private read(listed: ListedWorkflow[]): Promise<unknown> {
    const readOne = async (file: string) => {
      this.services.Logger.debug(`Processing workflow template file ${file}`)
      this.byFile.set(file, markRaw(await readDocument<WorkflowDocument>(file)))
    }
    const files = listed.map(one => one.workflowTemplateFile)
    return Promise.all(files.map(file => once(this.readings, file, () => readOne(file))))
  }
}
