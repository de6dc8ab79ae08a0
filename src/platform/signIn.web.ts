/** People may have to fetch a password or a second device. */
const LONGEST_SIGN_IN_SECONDS = 15 * 60

export const signIn: typeof import('./signIn').signIn = async ({
  domain,
  clientId,
  connection,
}) => {
  // Browsers open a window only right after a tap, so it can't wait for the SDK. It has no name, for another page
  // could have taken that, and would get the user.
  const popup = window.open('', '_blank', 'popup,width=420,height=640')
  if (!popup) throw new Error('The browser has blocked the window of the sign-in')
  try {
    const { Auth0Client } = await import('@auth0/auth0-spa-js')
    const client = new Auth0Client({
      domain: domain.startsWith('localhost:') ? `http://${domain}` : domain,
      clientId,
    })
    await client.loginWithPopup(
      { authorizationParams: { scope: 'email', connection, prompt: 'login' } },
      { popup, timeoutInSeconds: LONGEST_SIGN_IN_SECONDS }
    )
    const idToken = (await client.getIdTokenClaims())?.__raw
    await client.logout({ openUrl: false })
    return { idToken }
  } catch (error) {
    if ((error as { error?: string }).error === 'cancelled') return undefined
    throw error
  } finally {
    popup.close()
  }
}
