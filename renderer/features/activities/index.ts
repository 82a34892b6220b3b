/** The call's activities as later rooms know them. Whatever draws comes when it is first shown. */
import { lazily } from '#core/ui/loading/lazily.ts'

export { StrokeDoc } from './drawing/stroke-doc.ts'
export { useArtTool } from './drawing/tools.ts'
export { type ExternalPlayer, PLAYER_STOP, setExternalPlayer } from './music/player.ts'
export { useMusic } from './music/store.ts'
export { activityClient, localDeadline } from './rooms/client.ts'
export { focusActivity } from './rooms/inside.ts'
export { registerActivity } from './rooms/table.tsx'

export const ActivityBanner = lazily(
  async () => (await import('./banners/activity-banner.tsx')).ActivityBanner,
)
export const ActivityTile = lazily(async () => (await import('./rooms/activity-tile.tsx')).ActivityTile)
export const BoardCanvas = lazily(async () => (await import('./drawing/board-canvas.tsx')).BoardCanvas)
export const BoardToolbar = lazily(async () => (await import('./drawing/board-toolbar.tsx')).BoardToolbar)
