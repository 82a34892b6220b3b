import { useCall } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
import { myId } from '#core/session/store.ts'
import type { RoomKind } from '#shared/call-games/activities.ts'
import { useCallActs } from '../call-acts/store.ts'
import { useMusic } from '../music/store.ts'
import { useInside } from '../rooms/inside.ts'
import type { ActivityKind } from './cards.ts'

/** For a user who is in it, and after the number of the others who are. */
const LIVE_TEXTS: Record<RoomKind, [inside: string, others: string]> = {
  party: ['Você está nela', 'na festa'],
  karaoke: ['Você está nele', 'cantando'],
  art: ['Você está nele', 'jogando'],
  city: ['Você está nela', 'na cidade'],
  word: ['Você está nele', 'jogando'],
  board: ['Você está nele', 'rabiscando'],
}

export const useMusicIsOn = (): boolean => useMusic(({ state }) => Boolean(state?.active))

/** By user, the game of the site that the others of the call play. */
export function useSitePlayers(): Record<string, string> {
  const channelId = useCall((call) => call.channelId)
  return useEntities(({ voiceStates, presences }) => {
    const others = Object.values(voiceStates).filter(
      (state) => state.channelId === channelId && state.userId !== myId(),
    )
    return Object.fromEntries(
      others.flatMap(({ userId }) => {
        const game = presences[userId]?.activity?.game
        return game ? [[userId, game]] : []
      }),
    )
  })
}

/** A few words for each activity that goes on in the user's call. */
export function useLiveLines(): Partial<Record<ActivityKind, string>> {
  const channelId = useCall((call) => call.channelId)
  const acts = useCallActs(({ m }) => m[channelId ?? ''])
  const inside = useInside()
  const sitePlayers = Object.keys(useSitePlayers()).length
  const lines: Partial<Record<ActivityKind, string>> = {}
  if (useMusicIsOn()) lines.music = 'Tocando agora'
  if (sitePlayers) lines.vortil = `${sitePlayers} jogando`
  for (const kind of Object.keys(LIVE_TEXTS) as RoomKind[]) {
    const [mine, theirs] = LIVE_TEXTS[kind]
    const count = acts?.[kind]?.length
    if (inside[kind] || count) lines[kind] = inside[kind] ? mine : `${count} ${theirs}`
  }
  return lines
}
