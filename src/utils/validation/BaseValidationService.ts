import { presenceValidators } from './presenceValidators'
import type { ValidatorHost } from './rules'

const validators = { ...presenceValidators }

const Validators = class {} as new () => typeof validators
Object.assign(Validators.prototype, validators)

/**
 * The product's validators, a family a module. They keep nothing between calls, and are always called on the
 * object that inherits them and on which a bank replaces single ones.
 */
export class BaseValidationService extends Validators {
  constructor(readonly root: ValidatorHost['root']) {
    super()
  }
}
