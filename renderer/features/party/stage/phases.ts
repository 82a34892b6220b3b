import type { PartyGame } from '#shared/party/games.ts'
import type { PartyView } from '#shared/party/views.ts'
import type { PartyCore } from '../core/party-core.ts'

/** Their rules screen takes the pointer with the click on "ready": the game's first frame has no click to ask with. */
export const LOCK_KEEP_GAMES: ReadonlySet<PartyGame | undefined> = new Set(['torre', 'batata'] as const)

export const partyModeKey = ({ phase, game }: PartyView): PartyGame | 'hub' =>
  (phase === 'play' && game) || 'hub'

export function partyTrackName(v: PartyView): PartyGame | 'festa' | 'lobby' {
  const key = partyModeKey(v)
  if (key !== 'hub') return key
  return v.phase === 'result' || v.phase === 'end' ? 'festa' : 'lobby'
}

export interface ScreenProps {
  v: PartyView
  me: string
}

/** What the screens between the games get. */
export interface PhaseProps extends ScreenProps {
  /** Null without WebGL. */
  core: PartyCore | null
}
