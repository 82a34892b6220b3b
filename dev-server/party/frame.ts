// From the lobby through rules, game and result to the podium.
import { fitsPlayerCap, gameRounds, type PartyGame } from '#shared/party/games.ts'
import { PARTY_RULES } from '#shared/party/rules.ts'
import type { PartyPhase } from '#shared/party/views.ts'
import { shuffled } from '#shared/random.ts'
import { GAME_RULES } from './games/index.ts'
import { byPlayer, refuse } from './games/rules.ts'
import { venueOf } from './guests.ts'
import { RunningMatch } from './match.ts'
import { type Party, type PartyRoom, partyTime, present, seatWaiting } from './party.ts'

const { PLAYERS_MIN, POINTS, POINTS_BIG, POINTS_BIG_FROM } = PARTY_RULES
const MOST_TIE_BREAKS = 2

/** How long a screen stays, and how long when everybody is ready. */
const SCREENS: Partial<Record<PartyPhase, { ms: number; leastMs: number }>> = {
  intro: { ms: PARTY_RULES.INTRO_MS, leastMs: PARTY_RULES.INTRO_MIN_MS },
  result: { ms: PARTY_RULES.RESULT_MS, leastMs: PARTY_RULES.RESULT_MIN_MS },
}

/** Whose "ready" the screen waits for. */
export const awaited = (party: Party): string[] =>
  SCREENS[party.phase] ? (party.cast ?? present(party)) : []

export function screenEndsAt(party: Party): number | null {
  const screen = SCREENS[party.phase]
  if (!screen) return null
  const areReady = awaited(party).every((id) => party.ready.includes(id))
  return party.since + (areReady ? screen.leastMs : screen.ms)
}

function show(room: PartyRoom, phase: PartyPhase, changes: Partial<Party> = {}): void {
  const party = room.state
  Object.assign(party, { phase, since: partyTime(room), match: undefined, cast: undefined }, changes)
  party.ready = awaited(party).filter((id) => room.housePlayers.includes(id))
}

function drawGame({ app, state: party }: PartyRoom, players: number): PartyGame | undefined {
  const fits = (game: PartyGame) => fitsPlayerCap(game, players)
  party.bag = party.bag.filter(fits)
  if (!party.bag.length) {
    party.bag = shuffled(app.random, party.config.games.filter(fits))
    // Not the same one twice in a row, where there is a choice.
    if (party.bag[0] === party.game) party.bag.reverse()
  }
  return party.bag.shift()
}

export function endParty(room: PartyRoom): void {
  show(room, 'end', { game: undefined, roster: undefined })
}

/** The rules of the next game, or of `again`; the podium when nothing can be played. */
export function beginIntro(room: PartyRoom, again?: PartyGame): void {
  const party = room.state
  seatWaiting(party)
  const cast = present(party).filter((id) => party.roster?.includes(id) ?? true)
  const game = again && fitsPlayerCap(again, cast.length) ? again : drawGame(room, cast.length)
  if (game && cast.length >= PLAYERS_MIN) show(room, 'intro', { game, cast })
  else endParty(room)
}

export function startParty(room: PartyRoom): void {
  const party = room.state
  if (party.players.length < PLAYERS_MIN) refuse(`A festa precisa de pelo menos ${PLAYERS_MIN} jogadores`)
  party.bag = []
  beginIntro(
    room,
    drawGame(room, party.players.length) ?? refuse('Nenhum dos jogos escolhidos aceita tantos jogadores'),
  )
}

export function backToLobby(room: PartyRoom): void {
  const party = room.state
  const players = party.players
    .filter(({ id }) => !party.away.includes(id))
    .map((player) => ({ ...player, score: 0, firsts: 0 }))
  show(room, 'lobby', { players, away: [], idx: 0, last: undefined })
  seatWaiting(party)
}

function beginPlay(room: PartyRoom): void {
  const { game, cast, config } = room.state
  const match = new RunningMatch(GAME_RULES[game!], venueOf(room), cast!, gameRounds(config, game!))
  Object.assign(room.state, { phase: 'play', match, ready: [] })
}

/** Hands out the points of a game that is over. */
export function showResult(room: PartyRoom, match: RunningMatch): void {
  const party = room.state
  const groups = match.placing()
  const zero = match.scoreless()
  const tiebreak = Boolean(party.roster)
  const usual: readonly number[] = match.players.length >= POINTS_BIG_FROM ? POINTS_BIG : POINTS
  const points = tiebreak ? [groups[0].length === 1 ? 1 : 0] : usual
  const gained: Record<string, number> = {}
  for (const player of party.players) {
    const at = groups.findIndex((group) => group.includes(player.id))
    const gain = at < 0 || zero.includes(player.id) ? 0 : points[groups.slice(0, at).flat().length]
    if (!gain) continue
    player.score += gained[player.id] = gain
    if (at === 0) player.firsts++
  }
  const stat = byPlayer(
    match.players,
    (id) => `${match.wins[id]} ${match.wins[id] === 1 ? 'rodada' : 'rodadas'}`,
  )
  show(room, 'result', { last: { game: party.game!, tiebreak, groups, gained, stat, zero } })
}

function tiedLeaders({ players }: Party): string[] {
  const [top] = players.toSorted((a, b) => b.score - a.score || b.firsts - a.firsts)
  return players
    .filter(({ score, firsts }) => score > 0 && score === top.score && firsts === top.firsts)
    .map(({ id }) => id)
}

function afterResult(room: PartyRoom): void {
  const party = room.state
  const beyond = party.idx + 1 - party.config.count
  if (beyond >= MOST_TIE_BREAKS) return endParty(room)
  // A roster of fewer than two ends the party.
  if (beyond >= 0) party.roster = tiedLeaders(party).filter((id) => !party.away.includes(id))
  party.idx++
  beginIntro(room)
}

/** When `moveOn` has something to do, in party time. */
export const nextStepAt = (party: Party): number | null => party.match?.nextTickAt ?? screenEndsAt(party)

export function moveOn(room: PartyRoom): void {
  const { match, phase } = room.state
  if (match) match.tick()
  else if (phase === 'intro') beginPlay(room)
  else afterResult(room)
}
