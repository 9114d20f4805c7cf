/*
 * Lets customers list and rename their phones, take one off the list, and add fingerprint login.
 * The adapters that work on the list first settle whose phones are meant with deviceOwner. Those
 * that change a phone find it through deviceIn. Renaming writes to the entry it returns and
 * deactivating cuts that entry out of the array, so both rely on devicesOf handing out the same
 * array and objects at every call.
 */
import { readRecord } from '../../../src/utils/connection/records'
import { CLIENT_IDS, ONE_TIME_PASSWORD } from '../../activations'
import { Refusal, type OpenCall } from '../adapter'
import type { Feature } from '../Feature'
import { continueJourney } from '../identity/journeys'
import { deviceOwner, devicesOf, listDevices, type Device } from '../identity/devices'

/** One of the customer's phones, by its record in the list. Without an ID in it, the name has to do. */
function deviceIn(call: OpenCall): Device {
  // Without a readable record both values are undefined, and then only a phone without a name
  // could match.
  const { deviceId, deviceName } = readRecord(call.fields.device ?? '') ?? {}
  const device = devicesOf(deviceOwner(call)).find(one =>
    deviceId === undefined ? one.deviceName === deviceName : one.clientId === deviceId,
  )
  if (!device) throw new Refusal('This phone is not activated any more.')
  return device
}

/** The customer's activated phones. */
export const devices = {
  adapters: {
    DeviceListService: call => [listDevices(call, deviceOwner(call))],

    OwnDeviceService(call) {
      const { deviceDetails } = listDevices(call, deviceOwner(call))
      const own = deviceDetails.filter(device => device.isLoggedIn)
      if (!own.length) throw new Refusal('This phone is not activated.')
      return [{ deviceDetails: own }]
    },

    /** Works before signing in, too, for who has proved to be the customer. */
    DeactivateDeviceService: {
      open(call) {
        const device = deviceIn(call)
        const devices = devicesOf(deviceOwner(call))
        // The entry must be the very object that deviceIn found: for a copy, indexOf would give -1
        // and splice would take out the last phone instead.
        devices.splice(devices.indexOf(device), 1)
        return [{ message: `${device.deviceName} is deactivated. Nobody can log in as you on it any more.` }]
      },
    },

    /** Only the finger is new: the phone is bound already. */
    ActivateFingerprintService(call) {
      continueJourney(call, 'fingerprint', 'code')
      return [{ message: 'You can now log in with your fingerprint on this phone.' }]
    },

    RenameDeviceService(call) {
      const device = deviceIn(call)
      const { deviceName = '' } = call.fields
      // A missing name counts as empty and is refused. Underscores pass, as in Red_phone, but
      // spaces and accented letters don't.
      if (!/^\w{1,15}$/.test(deviceName)) {
        throw new Refusal('Please use up to 15 letters and digits for the name.')
      }
      // Leaving out the phone itself lets it be saved again under its present name. Upper and
      // lower case count as different.
      if (devicesOf(deviceOwner(call)).some(other => other !== device && other.deviceName === deviceName)) {
        throw new Refusal('Another phone of yours has this name.')
      }
      device.deviceName = deviceName
      return [{ message: 'The new name is saved.' }]
    },
  },

  optionalMembers: ['deviceId'],

  // The phone is given by ID alone, so the new name doesn't stop the last call from finding it.
  // Deactivating has to come last.
  stubs({ ask }) {
    const phone = { clientId: CLIENT_IDS.retail }
    const device = { deviceId: CLIENT_IDS.retail }
    ask('DeviceListService', phone)
    ask('OwnDeviceService', phone)
    ask('RenameDeviceService', { device, deviceName: 'Red_phone' })
    ask('AppActivationInitService')
    ask('AppActivationCodeService', { otp: ONE_TIME_PASSWORD })
    ask('ActivateFingerprintService')
    ask('DeactivateDeviceService', { device })
  },
} satisfies Feature
