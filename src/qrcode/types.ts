export enum QRCodeTypes {
  QR_CODE = 'QR_CODE',
}

/** What the scanner has read. */
export interface QrCode {
  /** The kind of code as the camera names it; empty for one that was typed in. */
  type: string
  data: string
}

/** A drawn code, which can hand itself over as a PNG in base64. */
export interface QrDrawing {
  toDataURL: (callback: (base64: string) => void) => void
}
