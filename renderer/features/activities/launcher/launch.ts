import { useCall } from '#core/call/store.ts'
import { showToast } from '#core/ui/store.ts'
import { openCallChannel } from '#features/call/index.ts'
import type { RoomKind } from '#shared/call-games/activities.ts'
import { openPoolPanel } from '../call-bets/store.ts'
import { openMusic } from '../music/store.ts'
import { ACTIVITIES, focusActivity, useInside } from '../rooms/inside.ts'
import { launchSiteGame } from '../site-games/actions.ts'
import { pushRecentActivity } from './recents.ts'

/** Before the id of a game of the site, where it stands among kinds of activities. */
export const SITE_ENTRY = 'vt:'

/** The phone chain is a mode of the drawing game. */
const roomOf = (kind: string) => (kind === 'phone' ? 'art' : kind) as RoomKind

export const canLaunch = (kind: string): boolean =>
  ['music', 'pool', 'vortil'].includes(kind) || ACTIVITIES.has(roomOf(kind))

/** Shows an activity that the user is in, else starts or joins it. It goes to the front of the recent ones. */
export async function launchActivity(entry: string): Promise<void> {
  pushRecentActivity(entry)
  if (entry.startsWith(SITE_ENTRY)) return launchSiteGame(entry.slice(SITE_ENTRY.length))
  if (entry === 'music') return openMusic()
  if (entry === 'pool') return openPoolPanel(true)
  if (entry === 'city' && !useCall.getState().serverId)
    return showToast('A Cidade Dorme só vale em canal de servidor')
  const kind = roomOf(entry)
  openCallChannel()
  if (useInside.getState()[kind]) focusActivity(kind)
  else await ACTIVITIES.get(kind)?.open(entry === 'phone' ? 'fone' : undefined)
}
