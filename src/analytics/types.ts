/** Property values that several features share. This file imports nothing. */

export enum ScrollDirection {
  next = 'next',
  previous = 'previous',
}

export enum BackQuizProgress {
  word_chosen = 'word_chosen',
  backspace = 'backspace',
}

/** Where a send started: the app's own flow, or a payment that the gift-card page asked for. */
export enum SendOrigin {
  AppSendFlow = 'app_send_flow',
  Bidali = 'bidali',
}

export enum WalletConnectPairingOrigin {
  Scan = 'scan',
  Deeplink = 'deeplink',
}

/** Whether a dapp was open in the in-app browser when its request came. */
export enum DappRequestOrigin {
  InAppWebView = 'in_app_web_view',
  External = 'external',
}

export enum HooksEnablePreviewOrigin {
  Scan = 'scan',
  Deeplink = 'deeplink',
}

/** What the event of a failure carries. */
export type Failure = { error: string }
