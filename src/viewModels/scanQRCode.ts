import { ViewModel } from './ViewModel'

export class ScanQRCode extends ViewModel {}
