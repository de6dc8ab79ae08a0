import type { ParseKeys } from 'i18next'
import {
  Children,
  cloneElement,
  Fragment,
  isValidElement,
  type PropsWithChildren,
  type ReactElement,
  type ReactNode,
} from 'react'
import { useTranslation } from 'react-i18next'
import { fillPlaceholders, KEEP_PLACEHOLDERS } from 'src/i18n/texts'

interface Props {
  i18nKey: ParseKeys
  /** Placeholder values; `count` and `context` choose the variant. */
  values?: Record<string, unknown>
  context?: string | null
  /** The elements that the text's tags stand for, counted from 0. */
  children?: ReactNode
}

/**
 * A text with elements in it: "Read our <0>terms</0>" puts "terms" into the first child, and an empty
 * pair places the child as it is. Values are plain text: tags in them are shown, not followed.
 */
export default function Trans({ i18nKey, children, values, context }: Props) {
  const { t, i18n } = useTranslation()
  const options = {
    ...i18n.options.interpolation?.defaultVariables,
    ...values,
    ...(context && { context }),
  }
  const text = t(i18nKey, { ...options, [KEEP_PLACEHOLDERS]: true }) as string
  return <>{render(text, elementsOf(children), options, i18n.language)}</>
}

type Element = ReactElement<PropsWithChildren>

const elementsOf = (children: ReactNode) =>
  Children.toArray(children).filter((child): child is Element => isValidElement(child))

const tagPair = /<(\d+)>(.*?)<\/\1>/s

function render(
  text: string,
  elements: Element[],
  values: Record<string, unknown>,
  language: string
): ReactNode[] {
  const nodes: ReactNode[] = []
  let rest = text
  for (let pair = tagPair.exec(rest); pair; pair = tagPair.exec(rest)) {
    const [whole, index, inner] = pair
    const element = elements[Number(index)]
    nodes.push(fillPlaceholders(rest.slice(0, pair.index), values, language))
    if (element && inner) {
      const content = render(inner, elementsOf(element.props.children), values, language)
      nodes.push(cloneElement(element, { key: nodes.length }, ...content))
    } else {
      nodes.push(<Fragment key={nodes.length}>{element}</Fragment>)
    }
    rest = rest.slice(pair.index + whole.length)
  }
  nodes.push(fillPlaceholders(rest, values, language))
  return nodes
}
