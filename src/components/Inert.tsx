import { useEffect, useRef } from 'react'
import { Platform, View, type ViewProps } from 'react-native'

interface Props extends ViewProps {
  isInert: boolean
}

/** What is in it may be out of sight, or covered, and then neither screen readers nor a browser's keys get there. */
export default function Inert({ isInert, ...viewProps }: Props) {
  const view = useRef<View>(null)
  useEffect(() => {
    if (Platform.OS === 'web') (view.current as unknown as HTMLElement).inert = isInert
  }, [isInert])
  return <View ref={view} aria-hidden={isInert} {...viewProps} />
}
