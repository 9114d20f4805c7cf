/*
 * Wires the requests about standing instructions to the functions that answer them, and the bank's
 * catching up to the function that pays or tells of bills that have become due. Adding, changing
 * and deleting take two steps: one request asks, and a second one authorises. The name given to
 * authorises has to be the kind under which the first step asked.
 */
import dayjs from 'dayjs'
import { authorises } from '../authorisation'
import type { Feature } from '../Feature'
import { followInstructions } from './instructions'
import {
  askToAdd,
  askToChange,
  askToDelete,
  listChoices,
  listInstructions,
  showBill,
  showInstruction,
} from './requests'

/** Standing instructions: bills that are paid or told of without being asked for. */
export const billInstructions = {
  adapters: {
    BillInstructionListService: listInstructions,
    BillInstructionChoicesService: listChoices,
    BillInstructionBillService: showBill,
    BillInstructionService: showInstruction,
    BillInstructionPreviewService: askToAdd,
    BillInstructionSubmitService: authorises('billInstruction'),
    BillInstructionChangePreviewService: askToChange,
    BillInstructionChangeSubmitService: authorises('billInstructionChange'),
    BillInstructionDeletionService: askToDelete,
    BillInstructionDeletionSubmitService: authorises('billInstructionDeletion'),
  },
  catchUp: followInstructions,
  optionalMembers: ['BILLER_NICK_NAME'],

  stubs({ customer, ask }) {
    const accountNumber = customer.accounts[0]!.number
    // The first day may not lie in the past and the last must be within 365 days of it, so both
    // are reckoned from the current day.
    const [start, end] = [1, 300].map(days => dayjs().add(days, 'day').format('D/M/YYYY'))
    const terms = {
      frequency: 'M1',
      accountNumber,
      startDate: start,
      endDate: end,
      day: '5',
      maximum: '2000',
    }
    const bill = { billerNumber: 'PPS01', field1: '1150048817301' }
    ask('BillInstructionBillService', bill)
    const ids = () =>
      (ask('BillInstructionListService') as ReturnType<typeof listInstructions>).flatMap(
        ({ BBPS_SI_LIST_ARRAY: rows = [] }) => rows.map(row => row.InstructionId),
      )
    ask('BillInstructionPreviewService', { ...bill, ...terms, nickName: 'Home', type: 'Autopay' })
    // The bank numbers an instruction when it is added, so the id is read from the list.
    const [instructionId] = ids()
    ask('BillInstructionService', { instructionId })
    // A change takes the day as a two-digit code, while a new instruction takes "5".
    ask('BillInstructionChangePreviewService', { instructionId, ...terms, day: '06' })
    ask('BillInstructionDeletionService', { instructionId })
  },
} satisfies Feature
