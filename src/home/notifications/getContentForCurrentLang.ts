import type { RemoteNotification } from 'src/home/types'

// The console in which the texts are written takes no line breaks.
const withLineBreaks = (text: string) => text.replaceAll('\\n', '\n')

export function getContentForCurrentLang(
  content: RemoteNotification['content'],
  language: string | undefined
) {
  const code = language?.toLowerCase() ?? 'en'
  const texts = content[code] ?? content[code.slice(0, 2)] ?? content.en
  return (
    texts && {
      body: withLineBreaks(texts.body),
      cta: withLineBreaks(texts.cta),
      dismiss: withLineBreaks(texts.dismiss),
    }
  )
}
