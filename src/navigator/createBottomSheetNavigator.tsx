import { type BottomSheetBackdropProps, BottomSheetModal } from '@gorhom/bottom-sheet'
import {
  createNavigatorFactory,
  type DefaultNavigatorOptions,
  type ParamListBase,
  type StackActionHelpers,
  StackActions,
  type StackNavigationState,
  StackRouter,
  type StackRouterOptions,
  useNavigationBuilder,
} from '@react-navigation/native'
import { type PropsWithChildren, useEffect, useRef, useState } from 'react'
import { Keyboard, StyleSheet, useWindowDimensions, View } from 'react-native'
import { Backdrop, Background, Handle } from 'src/components/BottomSheetBase'
import FailedSheet from 'src/components/FailedSheet'
import { usePresentedSheet } from 'src/components/usePresentedSheet'
import { useTopLayer } from 'src/components/useTopLayer'
import Wall from 'src/components/Wall'
import { Colors } from 'src/styles/colors'

type Props = DefaultNavigatorOptions<
  ParamListBase,
  string | undefined,
  StackNavigationState<ParamListBase>,
  object,
  Record<string, { data?: unknown; canPreventDefault?: boolean }>,
  unknown
> &
  StackRouterOptions

/** A stack whose first route fills the window; every other one is a sheet over it. */
function BottomSheetNavigator(props: Props) {
  const { state, descriptors, navigation, NavigationContent } = useNavigationBuilder<
    StackNavigationState<ParamListBase>,
    StackRouterOptions,
    StackActionHelpers<ParamListBase>,
    object,
    Record<string, { data?: unknown; canPreventDefault?: boolean }>
  >(StackRouter, props)
  const [base, ...sheets] = state.routes

  return (
    <NavigationContent>
      {base && descriptors[base.key]?.render()}
      {sheets.map(({ key }) => (
        <Sheet
          key={key}
          onClosed={() =>
            navigation.dispatch({ ...StackActions.pop(), source: key, target: state.key })
          }
        >
          {descriptors[key]?.render()}
        </Sheet>
      ))}
    </NavigationContent>
  )
}

/** As high as its content. Slides away by itself when its route goes. */
function Sheet({ onClosed, children }: PropsWithChildren<{ onClosed: () => void }>) {
  const { height } = useWindowDimensions()
  const hasRoute = useRef(true)
  useEffect(
    () => () => {
      hasRoute.current = false
    },
    []
  )
  const [sheet, name] = usePresentedSheet()
  // It is drawn a moment after its route has come, and open until that goes.
  const [isOpen, setIsOpen] = useState(false)
  const focusStart = useTopLayer(isOpen, onClosed)
  // A dapp may ask while one types, and the keyboard would cover its question.
  useEffect(() => {
    if (isOpen) Keyboard.dismiss()
  }, [isOpen])

  return (
    <BottomSheetModal
      ref={sheet}
      name={name}
      stackBehavior="push"
      enableDynamicSizing
      maxDynamicContentSize={0.9 * height}
      backdropComponent={PaleBackdrop}
      backgroundComponent={Background}
      handleComponent={Handle}
      handleIndicatorStyle={styles.handle}
      accessible={false}
      accessibilityRole={null}
      accessibilityLabel={null}
      onDismiss={() => {
        if (hasRoute.current) onClosed()
      }}
    >
      <View ref={focusStart} tabIndex={-1} onLayout={() => setIsOpen(true)} />
      <Wall fallback={() => <FailedSheet onClose={onClosed} />}>{children}</Wall>
    </BottomSheetModal>
  )
}

const PaleBackdrop = (props: BottomSheetBackdropProps) => <Backdrop {...props} opacity={0.25} />

export const createBottomSheetNavigator = createNavigatorFactory(BottomSheetNavigator)

const styles = StyleSheet.create({ handle: { width: 40, backgroundColor: Colors.gray2 } })
