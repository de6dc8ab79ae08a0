import type { ComponentProps, ComponentType, ElementType } from 'react'
import { useTranslation, type WithTranslation } from 'react-i18next'

type Given = Pick<WithTranslation, 't' | 'i18n'>

function giveTexts<Props>(Component: ComponentType<Props & Given>) {
  return function WithTexts(props: Props) {
    const { t, i18n } = useTranslation()
    return <Component {...props} t={t} i18n={i18n} />
  }
}

/** For components that can't use hooks: gives them `t`, and keeps what else they carry, as `navigationOptions`. */
export function withTranslation() {
  return <Inner extends Exclude<ElementType, string>>(inner: Inner) =>
    Object.assign(
      giveTexts<Omit<ComponentProps<Inner>, keyof Given>>(inner),
      inner as Pick<Inner, Exclude<keyof Inner, 'prototype'>>
    )
}
