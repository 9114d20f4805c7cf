import { withValues } from '../ViewModel'

const values = () => ({ model: {} })

export class CheckBookRequest extends withValues(values) {
  resetModel(): void {
    Object.assign(this, values())
  }
}
