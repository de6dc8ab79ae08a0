import type { AccountEventProperties } from 'src/account/events'
import type { AnalyticsEventName } from 'src/analytics/Events'
import type { AppEventProperties } from 'src/app/events'
import type { BackupEventProperties } from 'src/backup/events'
import type { ChainEventProperties } from 'src/chain/events'
import type { DappsEventProperties } from 'src/dapps/events'
import type { EarnEventProperties } from 'src/earn/events'
import type { FiatConnectEventProperties } from 'src/fiatconnect/events'
import type { FiatExchangesEventProperties } from 'src/fiatExchanges/events'
import type { HomeEventProperties } from 'src/home/events'
import type { ImportEventProperties } from 'src/import/events'
import type { JumpstartEventProperties } from 'src/jumpstart/events'
import type { KeylessBackupEventProperties } from 'src/keylessBackup/events'
import type { NftsEventProperties } from 'src/nfts/events'
import type { OnboardingEventProperties } from 'src/onboarding/events'
import type { PointsEventProperties } from 'src/points/events'
import type { PositionsEventProperties } from 'src/positions/events'
import type { QrCodeEventProperties } from 'src/qrcode/events'
import type { SendEventProperties } from 'src/send/events'
import type { SwapEventProperties } from 'src/swap/events'
import type { TokensEventProperties } from 'src/tokens/events'
import type { TransactionsEventProperties } from 'src/transactions/events'
import type { VerifyEventProperties } from 'src/verify/events'
import type { WalletConnectEventProperties } from 'src/walletConnect/events'
import type { WebViewEventProperties } from 'src/webview/events'

/**
 * What each event carries, from the events.ts of its feature; the compiler checks every `track` call
 * against it. An event without a line, or with `undefined` as its type, carries no properties.
 */
interface CheckedProperties
  extends AccountEventProperties,
    AppEventProperties,
    BackupEventProperties,
    ChainEventProperties,
    EarnEventProperties,
    DappsEventProperties,
    FiatConnectEventProperties,
    HomeEventProperties,
    FiatExchangesEventProperties,
    ImportEventProperties,
    JumpstartEventProperties,
    KeylessBackupEventProperties,
    NftsEventProperties,
    OnboardingEventProperties,
    PointsEventProperties,
    PositionsEventProperties,
    QrCodeEventProperties,
    SendEventProperties,
    SwapEventProperties,
    TokensEventProperties,
    TransactionsEventProperties,
    VerifyEventProperties,
    WalletConnectEventProperties,
    WebViewEventProperties {}

type EventProperties<Name extends AnalyticsEventName> = Name extends keyof CheckedProperties
  ? CheckedProperties[Name]
  : undefined

/** Those of the events that need properties. */
type Telling<Name extends AnalyticsEventName> = Name extends AnalyticsEventName
  ? undefined extends EventProperties<Name>
    ? never
    : Name
  : never

/** The arguments of `track` after the name: left out when the event can do without properties. */
export type PropertiesArgument<Name extends AnalyticsEventName> = [Telling<Name>] extends [never]
  ? [properties?: EventProperties<Name>]
  : [properties: EventProperties<Telling<Name>>]

/** The props by which a button names its event, with properties as `track` wants them. */
export type EventProps =
  | { eventName?: undefined; eventProperties?: undefined }
  | {
      [Name in AnalyticsEventName]: undefined extends EventProperties<Name>
        ? { eventName: Name; eventProperties?: EventProperties<Name> }
        : { eventName: Name; eventProperties: EventProperties<Name> }
    }[AnalyticsEventName]
