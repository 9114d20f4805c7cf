/*
 * Supplies the two operations that ask before a payee or a biller is deleted. Each hands the
 * `payee` view model a function that takes a title and a message and opens the dialog, so the
 * wording comes from there while the answers are handled here.
 */
import type { ViewModelContext } from '@/viewModels/ViewModel'

/** The questions before a payee or a biller is deleted. */
export function deleteDialogs({ root, services, page }: ViewModelContext) {
  /** Asks before somebody is deleted, and raises the page event that belongs to the answer. */
  function confirmDelete(
    mode: 'isDeleteBeneficiaryMode' | 'isDeleteBillerMode',
    events: { yes: string; no: string },
  ): (title: string, message: string) => void {
    const { YES, CANCEL } = root.appLiterals.APP.COMMON.BUTTON
    const remove = () => {
      // The mode is set before the event is raised, so that what the event starts can already tell
      // which kind of deletion is meant.
      root.payee[mode] = true
      page.setEvent(events.yes)
    }
    const keep = () => {
      // A refusal ends the journey first, and its event then runs without the journey's state.
      root.payee.endJourney()
      page.setEvent(events.no)
    }
    return (title, message) =>
      services.UIControlsService.showDialogBox(title, message, YES, CANCEL, remove, keep)
  }

  return {
    openPayeeBenfDeleteConfirmDialogBox(): void {
      root.payee.PayeeDeleteAlertResponse(
        confirmDelete('isDeleteBeneficiaryMode', {
          yes: 'onDeletePayeeConfirmationYesClick',
          no: 'onDeletePayeeConfirmationNoClick',
        }),
      )
    },
    openPayeeBillerDeleteConfirmDialogBox(): void {
      root.payee.BillerDeleteAlertResponse(
        confirmDelete('isDeleteBillerMode', {
          yes: 'onDeleteBillerConfirmationYesClick',
          no: 'onDeleteBillerConfirmationNoClick',
        }),
      )
    },
  }
}
