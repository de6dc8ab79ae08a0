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
  return <Inner extends Exclude<ElementType, string>>(inner: Inner) => {
    const outer = giveTexts<Omit<ComponentProps<Inner>, keyof Given>>(inner)
    // A class's static methods can't be enumerated. What every function has, such as a name, is its own.
    for (const [name, member] of Object.entries(Object.getOwnPropertyDescriptors(inner))) {
      if (!(name in outer)) Object.defineProperty(outer, name, member)
    }
    return outer as typeof outer & Pick<Inner, Exclude<keyof Inner, 'prototype'>>
  }
}
