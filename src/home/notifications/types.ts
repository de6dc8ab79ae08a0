import type { ReactElement } from 'react'
import type { ImageSourcePropType } from 'react-native'
import type { NotificationType } from 'src/home/types'

export interface CallToAction {
  /** An element is drawn as it is, and answers presses by itself. */
  text: string | ReactElement
  isSecondary?: boolean
  /** @param position the card's place in the notification centre; empty elsewhere */
  onPress: (position: { index?: number }) => void
}

export interface SimpleAction {
  id: string
  type: NotificationType
  text: string
  icon?: ImageSourcePropType | ReactElement
  /** Higher comes first. */
  priority: number
  showOnHomeScreen?: boolean
  testID?: string
  callToActions: CallToAction[]
}

/** A card of a list: one of the above, or a message of the inbox. */
export interface NotificationListItem
  extends Pick<SimpleAction, 'id' | 'type' | 'priority' | 'showOnHomeScreen'> {
  /** Draws the card, which tells its buttons the position. */
  renderElement: (position: { index?: number }) => ReactElement
  /** Runs when the card is first seen in the centre. */
  onView?: () => void
}
