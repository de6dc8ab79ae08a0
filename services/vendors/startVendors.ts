import { assemble } from '../assemble'
import { Keeper } from '../keeper'
import { crowdinService } from './crowdin'
import { firebaseService } from './firebase'
import { firebaseAuth } from './firebaseAuth'
import { firebaseInstallations } from './firebaseInstallations'
import { segmentService } from './segment'
import { sentryService } from './sentry'
import { statsigService } from './statsig'

/**
 * Only the stand-ins of analytics, experiments, remote configuration, texts and error reports: for tests that need
 * no chains. `settings` are the build settings that lead the app to them.
 */
export async function startVendors() {
  const { server } = assemble(new Keeper(), {}, [
    segmentService,
    statsigService,
    sentryService,
    crowdinService,
    firebaseService,
    firebaseAuth,
    firebaseInstallations,
  ])
  const port = await server.listen(0)
  const url = `http://localhost:${port}`
  return {
    settings: {
      SEGMENT_API_URL: `${url}/segment/v1`,
      STATSIG_API_URL: `${url}/statsig/v1`,
      FIREBASE_API_URL: `${url}/firebase`,
      FIREBASE_DATABASE_URL: `${url}/firebase/database`,
      CROWDIN_DISTRIBUTION_URL: `${url}/crowdin`,
      ALFAJORES_SENTRY_CLIENT_URL: `http://0123456789abcdef0123456789abcdef@localhost:${port}/1`,
    },
    server,
    read: async (path: string) => (await fetch(`${url}${path}`)).json(),
    post: async (path: string, body: object) => {
      await fetch(`${url}${path}`, { method: 'POST', body: JSON.stringify(body) })
    },
    stop: () => server.close(),
  }
}
