/** The kinds of transfer, in the order of their tabs, with the events that fill a tab and that send what it holds. */
export const TABS = [
  {
    type: 'SFT',
    flag: 'selfBankTransfer',
    model: 'selfFundTransfer',
    opens: 'onSelfInitiateTransfer',
    submits: 'onSFTInitiateTransferSubmit',
    confirms: 'onSFTPreviewTransferSubmit',
  },
  {
    type: 'WIB',
    flag: 'withinBankTransfer',
    model: 'withinBankTransfer',
    opens: 'onWithinBankInitiateTransfer',
    submits: 'onWithinBankInitiateTransferSubmit',
    confirms: 'onWithinBankPreviewTransferSubmit',
  },
  {
    type: 'OTH',
    flag: 'otherBankTransfer',
    model: 'otherBankTransfer',
    opens: 'onOtherBankInitiateTransfer',
    submits: 'onOtherBankInitiateTransferSubmit',
    confirms: 'onOtherBankPreviewTransferSubmit',
  },
] as const

export type Tab = (typeof TABS)[number]
export type TransferType = Tab['type']

/** Any type that isn't known is a transfer to another bank. */
export const tabOf = (type: string): Tab => TABS.find(tab => tab.type === type) ?? TABS[2]
