export type Connection = 'google-oauth2' | 'apple'

interface SignInOptions {
  domain: string
  clientId: string
  connection: Connection
}

/**
 * Runs Auth0's hosted sign-in, and gives nothing when the user leaves it. No credentials are kept and
 * no earlier session is taken up, so the token is always of who has just signed in.
 */
export async function signIn({
  domain,
  clientId,
  connection,
}: SignInOptions): Promise<{ idToken?: string } | undefined> {
  const { default: Auth0, WebAuthError, WebAuthErrorCodes } = await import('react-native-auth0')
  try {
    const { webAuth } = new Auth0({ domain, clientId, useDPoP: false })
    const additionalParameters = { prompt: 'login' }
    return await webAuth.authorize({ scope: 'email', connection, additionalParameters })
  } catch (error) {
    if (error instanceof WebAuthError && error.type === WebAuthErrorCodes.USER_CANCELLED) return
    throw error
  }
}
