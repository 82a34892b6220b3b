import type { CallTile } from '#core/call/store.ts'

/** The video that is worth most: a stream the user watches, else the camera of who spoke last. */
export function chooseVideo(
  tiles: readonly CallTile[],
  focusKey: string | null,
  lastSpeaker: string | null,
): CallTile | undefined {
  const screens = tiles.filter(({ source, watching }) => source === 'screen' && watching)
  const list = screens.length ? screens : tiles.filter(({ source }) => source === 'camera')
  return (
    list.find(({ key }) => key === focusKey) ??
    list.find(({ source, identity }) => source === 'camera' && identity === lastSpeaker) ??
    list.find(({ local }) => !local) ??
    list[0]
  )
}

/** Whose camera shows somebody who speaks, preferably not the user's own. */
export function speakerOf(tiles: readonly CallTile[], speaking: Record<string, boolean>): string | null {
  const heard = tiles.filter(({ source, identity }) => source === 'camera' && speaking[identity])
  return (heard.find(({ local }) => !local) ?? heard[0])?.identity ?? null
}
