import { dateValidators, getStringifiedDate } from './dateValidators'
import { lengthValidators } from './lengthValidators'
import { listValidators } from './listValidators'
import { numberValidators } from './numberValidators'
import { presenceValidators } from './presenceValidators'
import type { ValidatorHost } from './rules'
import { textValidators } from './textValidators'

const validators = {
  ...presenceValidators,
  ...dateValidators,
  ...lengthValidators,
  ...numberValidators,
  ...textValidators,
  ...listValidators,
}
const members = { ...validators, getStringifiedDate }

export type ValidatorName = keyof typeof validators

const Validators = class {} as new () => typeof members
Object.assign(Validators.prototype, members)

/**
 * The product's validators, a family a module. They keep nothing between calls, and are always called on the
 * object that inherits them and on which a bank replaces single ones.
 */
export class BaseValidationService extends Validators {
  constructor(readonly root: ValidatorHost['root']) {
    super()
  }
}
