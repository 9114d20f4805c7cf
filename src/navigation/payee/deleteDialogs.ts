import type { ViewModelContext } from '@/viewModels/ViewModel'

/** The questions before a payee or a biller is deleted. */
export function deleteDialogs({ root, services, page }: ViewModelContext) {
  /** Asks before something is deleted, and raises the page event that belongs to the answer. */
  function confirmDelete(title: string, message: string, events: { yes: string; no: string }): void {
    const { YES, CANCEL } = root.appLiterals.APP.COMMON.BUTTON
    const remove = () => {
      root.payee.isDeleteBeneficiaryMode = true
      page.setEvent(events.yes)
    }
    const keep = () => {
      root.payee.endJourney()
      page.setEvent(events.no)
    }
    services.UIControlsService.showDialogBox(title, message, YES, CANCEL, remove, keep)
  }

  return {
    openPayeeBenfDeleteConfirmDialogBox(): void {
      root.payee.PayeeDeleteAlertResponse((title, message) =>
        confirmDelete(title, message, {
          yes: 'onDeletePayeeConfirmationYesClick',
          no: 'onDeletePayeeConfirmationNoClick',
        }),
      )
    },
    openPayeeBillerDeleteConfirmDialogBox(): void {
      root.payee.BillerDeleteAlertResponse((title, message) =>
        confirmDelete(title, message, {
          yes: 'onDeleteBillerConfirmationYesClick',
          no: 'onDeleteBillerConfirmationNoClick',
        }),
      )
    },
  }
}
