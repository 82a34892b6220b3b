import { nameInCall } from '#core/call/person-in-call.ts'
import { gameRounds } from '#shared/party/games.ts'
import type { PartyView } from '#shared/party/views.ts'
import { playerColor } from '../robot/looks.ts'

export const displayNameOf = nameInCall

export const isPlayer = (v: PartyView, id: string): boolean => v.players.some((player) => player.id === id)

/** Plays the current game. */
export const isInGame = (v: PartyView, id: string): boolean =>
  (v.cast ?? v.roster)?.includes(id) ?? isPlayer(v, id)

/** A player who has not left. */
export const isPresent = (v: PartyView, id: string): boolean => isPlayer(v, id) && !v.away.includes(id)

export const isUnderWay = (v: PartyView): boolean => v.phase !== 'lobby' && v.phase !== 'end'

export const canPauseForAll = (v: PartyView, id: string): boolean =>
  !v.pause && isUnderWay(v) && isPresent(v, id)

export const playerColorCss = (v: PartyView, id: string): string => playerColor(v, id).css

/** Of the current game, with those added for a tie. */
export const roundCount = (v: PartyView): number => v.rnd?.of ?? (v.game ? gameRounds(v.config, v.game) : 1)

/** The order of the podium. */
export const ranking = ({ players }: PartyView) =>
  players.toSorted((a, b) => b.score - a.score || b.firsts - a.firsts)
