/** The bank's types of transactions: between own accounts, and to others. */
export const txnType = { XFR: 'XFR', PMT: 'PMT' } as const
export const transferType = { SFT: 'SFT', WIB: 'WIB', OTH: 'OTH' } as const

/** The kinds of transfer, in the order of their tabs, with the events that fill a tab and that send what it holds. */
export const TABS = [
  {
    type: transferType.SFT,
    txnType: txnType.XFR,
    flag: 'selfBankTransfer',
    model: 'selfFundTransfer',
    opens: 'onSelfInitiateTransfer',
    submits: 'onSFTInitiateTransferSubmit',
    confirms: 'onSFTPreviewTransferSubmit',
  },
  {
    type: transferType.WIB,
    txnType: txnType.PMT,
    flag: 'withinBankTransfer',
    model: 'withinBankTransfer',
    opens: 'onWithinBankInitiateTransfer',
    submits: 'onWithinBankInitiateTransferSubmit',
    confirms: 'onWithinBankPreviewTransferSubmit',
  },
  {
    type: transferType.OTH,
    txnType: txnType.PMT,
    flag: 'otherBankTransfer',
    model: 'otherBankTransfer',
    opens: 'onOtherBankInitiateTransfer',
    submits: 'onOtherBankInitiateTransferSubmit',
    confirms: 'onOtherBankPreviewTransferSubmit',
  },
] as const

export type Tab = (typeof TABS)[number]
export type TransferType = Tab['type']
export type TxnType = Tab['txnType']

/** Any type that isn't known is a transfer to another bank. */
export const tabOf = (type: string): Tab => TABS.find(tab => tab.type === type) ?? TABS[2]
