/*
 * Tests language switching, the wording of dates and durations, and capitals. The tests share one
 * translator, so each switch leaves its language to the tests after it. The first two therefore
 * depend on their order: the second expects the English that the first one ends with.
 */
import { locales } from 'src/i18n/locales'
import { formatDistanceToNow, formatFeedSectionTitle, formattedDuration } from 'src/i18n/time'
import { initI18n, switchLanguage, translator } from 'src/i18n/translator'
import { upperCase } from 'src/i18n/upperCase'
import { ONE_DAY_IN_MILLIS } from 'src/utils/timeConstants'

beforeAll(() => initI18n('en-US', false, '0'))

test('the newest choice wins over an earlier one whose texts come later', async () => {
  // Both switches start before either is awaited, so the German texts can arrive after the newer
  // choice is made.
  await Promise.all([switchLanguage('de'), switchLanguage('en-US')])
  expect(translator.language).toBe('en-US')
})

test('texts that did not arrive are asked for again', async () => {
  // Only the first load is rejected; the second reaches the real loader, which shows that a
  // failure isn't kept.
  jest.spyOn(locales['pl-PL']!, 'strings').mockRejectedValueOnce(new Error('No connection'))
  await expect(switchLanguage('pl-PL')).rejects.toThrow('No connection')
  // The language must not change until its texts are there.
  expect(translator.language).toBe('en-US')
  await switchLanguage('pl-PL')
  expect(translator.t('cancel')).toBe('Anuluj')
})

// Each row gives the language, four durations, a month title and a distance in the past.
test.each([
  ['pt-BR', '1 dia, 3 dias, 5 dias, 21 dias', 'janeiro 2020', 'há 3 dias'],
  ['de', '1 Tag, 3 Tage, 5 Tage, 21 Tage', 'Januar 2020', 'vor 3 Tagen'],
  ['ru-RU', '1 день, 3 дня, 5 дней, 21 день', 'январь 2020', '3 дня назад'],
  ['fr-FR', '1 jour, 3 jours, 5 jours, 21 jours', 'janvier 2020', 'il y a 3 jours'],
  ['it-IT', '1 giorno, 3 giorni, 5 giorni, 21 giorni', 'gennaio 2020', '3 giorni fa'],
  ['uk-UA', '1 день, 3 дні, 5 днів, 21 день', 'січень 2020', '3 днi тому'],
  ['th-TH', '1 วัน, 3 วัน, 5 วัน, 21 วัน', 'มกราคม 2020', '3 วันที่ผ่านมา'],
  ['tr-TR', '1 gün, 3 gün, 5 gün, 21 gün', 'Ocak 2020', '3 gün önce'],
  ['pl-PL', '1 dzień, 3 dni, 5 dni, 21 dni', 'styczeń 2020', '3 dni temu'],
  ['vi-VN', '1 ngày, 3 ngày, 5 ngày, 21 ngày', 'Tháng Một 2020', '3 ngày trước'],
  ['zh-CN', '1 天, 3 天, 5 天, 21 天', '一月 2020', '3 天前'],
])('%s counts days and names dates', async (language, days, month, distance) => {
  await switchLanguage(language)
  // These counts tell plural forms apart: Russian has one form for 1 and 21, another for 3 and a
  // third for 5, while Polish uses the same form for 3, 5 and 21.
  const durations = [1, 3, 5, 21].map((count) => formattedDuration({ days: count }))
  expect([
    durations.join(', ').replace(/\s/g, ' '),
    formatFeedSectionTitle(new Date(2020, 0, 15).getTime(), translator),
    formatDistanceToNow(Date.now() - 3 * ONE_DAY_IN_MILLIS, translator, { addSuffix: true }),
  ]).toEqual([days, month, distance])
})

// Turkish turns "i" into a dotted capital; elsewhere it becomes a plain "I". The dotless "ı"
// becomes "I" in all three rows.
test.each([
  ['tr-TR', 'FAVORİLERİM IŞIK'],
  ['de', 'FAVORILERIM IŞIK'],
  [null, 'FAVORILERIM IŞIK'],
])('capitals follow the language %s', (language, capitals) => {
  expect(upperCase('Favorilerim ışık', language)).toBe(capitals)
})
