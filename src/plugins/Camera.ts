/*
 * Checks both callbacks at run time, then asks for the same service as `openCamera`.
 */
import { bridgeExec, type ChequeImages, type Failure, type RecordOrText, type Success } from './native'

/** The cheque camera for scripts that no compiler has checked. */
export class Camera {
  /** @forBanks */
  getPicture(success: Success<RecordOrText<ChequeImages>>, failure?: Failure, options?: object): void {
    if (typeof success !== 'function') return console.log('Camera Error: successCallback is not a function')
    if (failure && typeof failure !== 'function') {
      return console.log('Camera Error: errorCallback is not a function')
    }
    // `bridgeExec` calls the failure callback when it can't send, so a missing one becomes empty.
    bridgeExec([success, failure ?? (() => {}), 'CorvaneCameraPlugin', 'captureImage', [options ?? {}]])
  }
}
