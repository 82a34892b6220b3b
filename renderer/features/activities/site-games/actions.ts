import { useCall } from '#core/call/store.ts'
import { api } from '#core/net/api.ts'
import { createStore } from '#core/state/store.ts'
import { openCallChannel } from '#features/call/index.ts'
import { gameIdFromUrl } from '#shared/games-site.ts'
import { gamesOrigin } from '#shared/host/addresses.ts'
import { focusActivity, unfocusActivity } from '../rooms/inside.ts'
import { siteGameById } from './site-activity.ts'

interface SiteFrame {
  /** Grows whenever the frame is to load the activity's address. The address alone can't tell: one moves on inside. */
  loads: number
  /** The place in the call's grid that the frame lies over. */
  slot: HTMLElement | null
}
export const useSiteFrame = createStore<SiteFrame>(() => ({ loads: 0, slot: null }))

/** Tells the others what the user plays. */
export function putSiteActivity(game: string | null): void {
  const { channelId } = useCall.getState()
  const activity = game ? ({ type: 'vortil', game, channelId } as const) : null
  api.put('/users/@me/activity', { activity }).catch(() => {})
}

export function launchSiteGame(id: string): void {
  const { channelId, activity } = useCall.getState()
  if (!channelId) return
  const { id: game, path } = siteGameById(id)
  if (activity?.game !== game) {
    useCall.setState({ activity: { game, url: gamesOrigin(api.baseUrl) + path } })
    useSiteFrame.setState(({ loads }) => ({ loads: loads + 1 }))
  }
  focusActivity('activity')
  putSiteActivity(game)
  openCallChannel()
}

export function endSiteGame(): void {
  if (!useCall.getState().activity) return
  useCall.setState({ activity: null })
  unfocusActivity('activity')
  putSiteActivity(null)
}

/** The user has moved to this address inside the frame. */
export function followSiteGame(address: string): void {
  const game = gameIdFromUrl(address, gamesOrigin(api.baseUrl))
  const { activity } = useCall.getState()
  if (!game || !activity || activity.game === game) return
  useCall.setState({ activity: { ...activity, game } })
  putSiteActivity(game)
}
