import type { CityPhase, CityPlayer, CityView } from '#shared/call-games/city-view.ts'
import { CITY_RULES, type CityRole, dealCityRoles, NOBODY_TARGET } from '#shared/call-games/city.ts'
import { shuffled } from '#shared/random.ts'
import { playerName } from '../moves.ts'
import { type CityGame, type CityRoom, living, playerOf, skipsNeeded, targetsOf } from './game.ts'

/** Lets everybody see the last vote, or change their own. */
const LAST_VOTE_MS = 3000

type Step = (room: CityRoom) => void

function goOnAfter(room: CityRoom, ms: number, next: Step): void {
  room.state.cancelTimer?.()
  room.state.cancelTimer = room.after(ms, () => next(room))
}

function beginPhase(room: CityRoom, phase: CityPhase, ms: number, next: Step): void {
  room.forgetThoughts()
  Object.assign(room.state, { phase, endsAt: room.app.clock.now() + ms })
  goOnAfter(room, ms, next)
}

export function startGame(room: CityRoom): void {
  const { players } = room.state
  const roles = shuffled(room.app.random, dealCityRoles(players.length))
  players.forEach((player, at) => (player.role = roles[at]))
  beginPhase(room, 'roles', CITY_RULES.ROLES_MS, night)
}

function night(room: CityRoom): void {
  Object.assign(room.state, { picks: new Map(), votes: new Map(), dawn: undefined, verdict: undefined })
  beginPhase(room, 'night', CITY_RULES.NIGHT_MS, dawn)
}

function dawn(room: CityRoom): void {
  const { state: game } = room
  const latestPickOf = (role: CityRole) =>
    [...game.picks].findLast(
      ([id, pick]) => playerOf(game, id)?.role === role && playerOf(game, pick)?.alive,
    )?.[1]
  const [victim, guarded] = [latestPickOf('assassino'), latestPickOf('medico')]
  game.lastProtected = guarded
  game.dawn = victim === guarded ? { saved: victim } : { died: victim, healed: guarded }
  putOut(game, game.dawn.died, 'night')
  beginPhase(room, 'dawn', CITY_RULES.DAWN_MS, () => endIfWon(room) || talk(room))
}

function talk(room: CityRoom): void {
  beginPhase(room, 'day', room.state.config.talk * 1000, vote)
}

function vote(room: CityRoom): void {
  room.state.skips.clear()
  beginPhase(room, 'vote', room.state.config.vote * 1000, verdict)
}

export function countVotes(targets: string[]): NonNullable<CityView['verdict']> {
  const votesFor = (target: string) => targets.filter((other) => other === target).length
  const most = Math.max(...targets.map(votesFor))
  const top = [...new Set(targets)].filter((target) => votesFor(target) === most)
  if (top.length > 1) return { tie: true }
  return top.length && top[0] !== NOBODY_TARGET ? { out: top[0] } : {}
}

function verdict(room: CityRoom): void {
  const { state: game } = room
  game.verdict = countVotes([...game.votes.values()])
  putOut(game, game.verdict.out, 'vote')
  beginPhase(room, 'verdict', CITY_RULES.VERDICT_MS, nextDay)
}

function nextDay(room: CityRoom): void {
  if (endIfWon(room)) return
  if (room.state.day === CITY_RULES.MAX_DAYS) return end(room, 'town')
  room.state.day++
  night(room)
}

function end(room: CityRoom, winner: CityView['winner']): void {
  room.state.cancelTimer?.()
  room.forgetThoughts()
  Object.assign(room.state, { phase: 'end', endsAt: null, winner })
}

function endIfWon(room: CityRoom): boolean {
  const alive = living(room.state)
  const killers = alive.filter(({ role }) => role === 'assassino').length
  if (killers && killers < alive.length - killers) return false
  end(room, killers ? 'killers' : 'town')
  return true
}

function putOut(game: CityGame, userId: string | undefined, cause: CityPlayer['cause']): void {
  const player = playerOf(game, userId)
  if (player) Object.assign(player, { alive: false, cause, outDay: game.day })
}

/** Cuts the phase short when it waits for nobody any more. */
export function hurry(room: CityRoom): void {
  const { state: game } = room
  const leftMs = (game.endsAt ?? 0) - room.app.clock.now()
  const hasActed = ({ id }: CityPlayer) => game.picks.has(id) || !targetsOf(room, id).length
  if (game.phase === 'night' && living(game).every(hasActed))
    goOnAfter(room, Math.max(0, leftMs - (CITY_RULES.NIGHT_MS - CITY_RULES.NIGHT_MIN_MS)), dawn)
  else if (game.phase === 'night') goOnAfter(room, leftMs, dawn)
  else if (game.phase === 'day' && game.skips.size >= skipsNeeded(game)) vote(room)
  else if (game.phase === 'vote') {
    const allVoted = living(game).every(({ id }) => game.votes.has(id))
    goOnAfter(room, allVoted ? Math.min(leftMs, LAST_VOTE_MS) : leftMs, verdict)
  }
}

/** False when the city is full. */
export function seat(game: CityGame, id: string): boolean {
  if (playerOf(game, id)) return true
  if (game.players.length >= CITY_RULES.PLAYERS_MAX) return false
  game.players.push({ id, alive: true })
  return true
}

/** During a game it is a flight. */
export function unseat(room: CityRoom, userId: string): void {
  const { state: game } = room
  if (game.phase === 'lobby') game.players = game.players.filter(({ id }) => id !== userId)
  if (game.phase === 'end' || !playerOf(game, userId)?.alive) return
  putOut(game, userId, 'left')
  game.skips.delete(userId)
  for (const choices of [game.picks, game.votes]) {
    for (const [id, target] of choices) {
      // The detective has had tonight's answer, whatever became of the suspect.
      const isSpent = choices === game.picks && playerOf(game, id)?.role === 'detetive'
      if (id === userId || (target === userId && !isSpent)) choices.delete(id)
    }
  }
  room.note(`${playerName(room.app, userId)} fugiu da cidade.`)
  if (!endIfWon(room)) hurry(room)
}
