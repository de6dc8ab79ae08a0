import type { KeylessBackupEvents } from 'src/analytics/Events'
import { leave } from 'src/keylessBackup/leave'
import type { KeylessBackupFlow, KeylessBackupOrigin } from 'src/keylessBackup/types'
import CancelButton from 'src/navigator/headers/CancelButton'

interface Props {
  flow: KeylessBackupFlow
  origin: KeylessBackupOrigin
  eventName: KeylessBackupEvents
}

export default function KeylessBackupCancelButton({ flow, origin, eventName }: Props) {
  return (
    <CancelButton
      eventName={eventName}
      eventProperties={{ keylessBackupFlow: flow, origin }}
      onCancel={() => leave(flow)}
    />
  )
}
