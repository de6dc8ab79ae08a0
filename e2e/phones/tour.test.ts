import { test } from './test'
import { tours } from './tour'

for (const name of ['full', 'empty', 'offline'] as const) {
  test(`the screens that no other test passes are in order: ${name}`, async ({
    phone,
    startWithWallet,
    onlooker,
    services,
  }) => {
    const { stops, ...circumstances } = tours(services.urls.base)[name]
    await startWithWallet(circumstances)
    await phone.reads('#Tab/Wallet')
    phone.onStep = undefined
    for (const [index, [screen, params]] of stops.entries()) {
      await phone.command('open', screen, params)
      // A screen with screens of its own opens one of them.
      const names = [screen, (params as { screen?: string })?.screen]
      await phone.until(screen, async () => names.includes(await phone.route()))
      await onlooker.inspect(phone, `${name}-${index}`)
      await phone.command('close')
    }
  })
}
