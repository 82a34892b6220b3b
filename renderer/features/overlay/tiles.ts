import { useState } from 'react'
import { type CallTile, useCall } from '#core/call/store.ts'
import { callEngine } from '#features/call/index.ts'

/** The cameras of the call, or the screens that the user watches; of the user's own only the camera, on request. */
export const useOverlayTiles = (source: CallTile['source'], self = false): CallTile[] =>
  useCall(({ tiles }) =>
    tiles.filter((tile) =>
      tile.source !== source
        ? false
        : source === 'camera'
          ? self || !tile.local
          : tile.watching && !tile.local,
    ),
  )

interface Shown {
  speakers: string
  userId?: string
}

/** Who is shown next: somebody else who speaks goes before the one on screen, who stays while nobody does. */
export function nextSpeaker(tiles: readonly CallTile[], speakers: readonly string[], shown?: string) {
  const speaking = tiles.filter(({ identity }) => speakers.includes(identity))
  return (speaking.find(({ identity }) => identity !== shown) ?? speaking[0])?.identity ?? shown
}

/** The one tile to show while only the speaker is wanted. */
export function useSpeakerTile(tiles: readonly CallTile[]): CallTile | null {
  const speakers = useCall(({ speaking }) =>
    tiles.map(({ identity }) => identity).filter((identity) => speaking[identity]),
  )
  const key = speakers.join()
  const [shown, setShown] = useState<Shown>({ speakers: '' })
  // Only a new set of speakers changes the picture: of two who talk at once, each redraw would show the other.
  if (shown.speakers !== key) setShown({ speakers: key, userId: nextSpeaker(tiles, speakers, shown.userId) })
  return tiles.find(({ identity }) => identity === shown.userId) ?? tiles[0] ?? null
}

const REPORT_MS = 50
const shownWidths = new Map<object, { key: string; width: number }>()
let reporting: ReturnType<typeof setTimeout> | undefined

function report(): void {
  clearTimeout(reporting)
  reporting = setTimeout(() => {
    const widths = new Map<string, number>()
    for (const { key, width } of shownWidths.values()) widths.set(key, Math.max(width, widths.get(key) ?? 0))
    callEngine.setOverlayVideo(widths)
  }, REPORT_MS)
}

/** Lets the call fetch a picture that is large enough, until the result is called. */
export function reportOverlayVideoWidth(key: string, width: number): () => void {
  const mine = {}
  shownWidths.set(mine, { key, width })
  report()
  return () => {
    shownWidths.delete(mine)
    report()
  }
}
