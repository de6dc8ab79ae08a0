import InLineNotification, { NotificationVariant } from 'src/components/InLineNotification'

export default function Warning(texts: { title: string; description: string }) {
  return <InLineNotification variant={NotificationVariant.Warning} {...texts} />
}
