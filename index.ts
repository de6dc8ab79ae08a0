import 'src/platform/runtime'
import { whenOnlyInstance } from 'src/platform/onlyInstance'

whenOnlyInstance(
  () => require('src/start'),
  async () => (await import('src/root/openInAnotherTab')).openInAnotherTab()
)
