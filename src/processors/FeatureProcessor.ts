import { markRaw } from 'vue'
import type { Uses } from '@/controllers/Services'
import { once } from '@/utils/documents/once'
import { readDocument } from '@/utils/documents/readDocument'
import { pageEvents } from './engine/findEvent'
import type { FeaturesDocument, WorkflowDocument } from './workflow'

/** Knows where the workflow of every sub-feature lies, and reads each once, with its feature. */
export class FeatureProcessor {
  private files: string[] = []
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
    const listed = Object.values(features).flatMap(feature => feature.subFeatures ?? [])
    this.files = listed.map(one => one.workflowTemplateFile)
    await this.read(this.files.slice(0, listed.findIndex(one => one.name === subFeatureStart) + 1))
    if (!this.getWorkflowForSubFeature(subFeatureStart)) await this.read(this.files)
  }

  readWorkflows(isNeeded: (file: string) => boolean): Promise<unknown> {
    return this.read(this.files.filter(isNeeded))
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
    return this.files.flatMap(file => this.byFile.get(file) ?? [])
  }

  private read(files: string[]): Promise<unknown> {
    const readOne = async (file: string) => {
      this.services.Logger.debug(`Processing workflow template file ${file}`)
      this.byFile.set(file, markRaw(await readDocument<WorkflowDocument>(file)))
    }
    return Promise.all(files.map(file => once(this.readings, file, () => readOne(file))))
  }
}
