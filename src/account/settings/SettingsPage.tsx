import type { ReactNode } from 'react'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import BackButton from 'src/navigator/headers/BackButton'
import CustomHeader from 'src/navigator/headers/CustomHeader'
import { styles as headerStyles } from 'src/navigator/headers/styles'

interface Props {
  title: string
  /** The title's. */
  testID?: string
  children?: ReactNode
}

/** One page of the settings. */
export default function SettingsPage({ title, testID, children }: Props) {
  return (
    <ScreenLayout
      header={
        <CustomHeader
          left={<BackButton />}
          title={
            <Text
              style={[headerStyles.headerTitle, headerStyles.screenHeader]}
              accessibilityRole="header"
              numberOfLines={2}
              allowFontScaling={false}
              testID={testID}
            >
              {title}
            </Text>
          }
        />
      }
    >
      {children}
    </ScreenLayout>
  )
}
