import type { LeaveEvent } from 'src/keylessBackup/events'
import { leave } from 'src/keylessBackup/leave'
import type { KeylessBackupFlow, KeylessBackupOrigin } from 'src/keylessBackup/types'
import CancelButton from 'src/navigator/headers/CancelButton'

interface Props {
  flow: KeylessBackupFlow
  origin: KeylessBackupOrigin
  eventName: LeaveEvent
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
