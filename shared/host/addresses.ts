/** Addresses that belong to a release. Whoever runs their own platform changes them here. */

/** The server a new installation talks to, until the user chooses another one. */
export const DEFAULT_API_URL = 'https://api.bramblo.example'
/** The games site that the call shows in a frame. */
export const GAMES_ORIGIN = 'https://jogos.vortil.example'

/**
 * A server on this computer stands in for the games site, under the computer's other name: on its own origin its other
 * frames would count as pages of the site.
 */
export function gamesOrigin(apiUrl: string | null | undefined): string {
  const local = /^(https?:\/\/)(localhost|127\.0\.0\.1|\[::1\])(:\d+)?(\/|$)/.exec(apiUrl ?? '')
  if (!local) return GAMES_ORIGIN
  const [, scheme, name, port = ''] = local
  return `${scheme}${name === 'localhost' ? '127.0.0.1' : 'localhost'}${port}`
}

/** Outside hosts whose pictures the pages may show. */
export const IMAGE_HOSTS = [
  'https://i.ytimg.com',
  'https://i.scdn.co',
  'https://media.api-sports.io',
  'https://*.giphy.com',
]
