/** Addresses that belong to a release. Whoever runs their own platform changes them here. */

/** The server a new installation talks to, until the user chooses another one. */
export const DEFAULT_API_URL = 'https://api.bramblo.example'
/** The games site that the call shows in a frame. */
export const GAMES_ORIGIN = 'https://jogos.vortil.example'
/** Outside hosts whose pictures the pages may show. */
export const IMAGE_HOSTS = [
  'https://i.ytimg.com',
  'https://i.scdn.co',
  'https://media.api-sports.io',
  'https://*.giphy.com',
]
