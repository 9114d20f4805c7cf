import type { RootScope } from '@/controllers/RootScope'

declare module 'vue' {
  // A template says `payee.payeeModel.name`, and the compiler checks it against the root scope.
  interface ComponentCustomProperties extends Readonly<RootScope> {}
}
export {}
