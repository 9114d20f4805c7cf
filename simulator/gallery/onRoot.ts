import { reactive } from 'vue'
import { useRoot } from '@/controllers/inject'

/** Puts sample data on the root scope, where a view model would stand. */
export function onRoot<Model extends object>(name: string, data: Model): Model {
  const model = reactive(data) as Model
  Object.assign(useRoot(), { [name]: model, pageErrorArr: {} })
  return model
}
