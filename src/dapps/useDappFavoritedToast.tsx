import { type RefObject, useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import type { SectionList } from 'react-native'
import { NotificationVariant } from 'src/components/InLineNotification'
import Toast from 'src/components/Toast'
import type { Dapp } from 'src/dapps/types'

const SHOWN_FOR_MS = 5000

/** Tells of a new favourite, and leads to the top of the list, where it has gone. */
export function useDappFavoritedToast(
  list: RefObject<Pick<SectionList, 'getScrollResponder'> | null>
) {
  const { t } = useTranslation()
  // The name outlasts the showing: the toast takes a moment to leave.
  const [toast, setToast] = useState({ name: '', isShown: false })

  useEffect(() => {
    if (!toast.isShown) return
    const timer = setTimeout(() => setToast({ ...toast, isShown: false }), SHOWN_FOR_MS)
    return () => clearTimeout(timer)
  }, [toast])

  const onPressToast = () => {
    setToast({ ...toast, isShown: false })
    list.current?.getScrollResponder()?.scrollTo({ y: 0, animated: true })
  }

  return {
    onFavoriteDapp: ({ name }: Dapp) => setToast({ name, isShown: true }),
    DappFavoritedToast: (
      <Toast
        showToast={toast.isShown}
        variant={NotificationVariant.Info}
        hideIcon
        title={toast.name}
        description={t('dappsScreen.favoritedDappToast.message')}
        ctaLabel={t('dappsScreen.favoritedDappToast.labelCTA')}
        onPressCta={onPressToast}
        testID="DappFavoritedToast"
      />
    ),
  }
}
