import { withValues } from '../ViewModel'

const values = () => ({ model: {} })

export class StopCheques extends withValues(values) {
  resetModel(): void {
    Object.assign(this, values())
  }
}
