import { defineComponent, onMounted } from 'vue'
import { useRoot, useServices } from '@/controllers/inject'

/** Stands in for the authorisation dialog when its code can't be fetched: the request is given up, with a message. */
export const ConfirmationNotLoaded = defineComponent(() => {
  const root = useRoot()
  const { UIControlsService } = useServices()
  onMounted(() => {
    root.showAlertReturnSamePage(root.appLiterals.APP.ERROR_MESSAGE.CON_ERROR)
    UIControlsService.cancelConfirmationDialog()
  })
  return () => null
})
