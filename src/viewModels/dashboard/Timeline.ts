import { subject } from '../subjects'

const values = () => ({
  /** The groups that the customer has folded. */
  foldedTimeLine: {} as Record<string, boolean>,
})

/** What the timeline page remembers. */
export class Timeline extends subject({ values }) {
  /** The timeline opens unfolded the next time. */
  ClearTimeData(): void {
    this.foldedTimeLine = {}
  }
}
