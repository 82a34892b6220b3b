/*
 * Opens and settles games against the computer or, on a visit, against another person's pet.
 * Starting puts the game in `open` with its owner and start time; finishing takes it out and turns
 * the reported result into XP, changed needs and perhaps a found accessory. XP is held down twice:
 * a game that was too short earns none, and `earnings` caps what a person gets within a sliding
 * span of time. On a visit the other pet is settled as well.
 */
import {
  PET_TABLE_GAMES,
  TABLE_GAME_LEVELS,
  TABLE_GAME_XP,
  type TableGameResult,
} from '#shared/pet/table-games/games.ts'
import type { TableGameReward, TableGameSession } from '#shared/pet/table-games/records.ts'
import {
  finishTableGameSchema,
  startTableGameSchema,
  startVersusSchema,
} from '#shared/protocol/requests/pets.ts'
import type { App } from '../../core/app.ts'
import { check, Failure } from '../../core/failure.ts'
import { newId } from '../../core/ids.ts'
import { maybeOfferBoost } from '../care.ts'
import { countForMissions, roomChanged } from '../hooks.ts'
import { SECOND, TABLE_GAME } from '../numbers.ts'
import { activePet, changeNeeds, countsToday, findActivePet, grantXp, levelOf, mustBeFree } from '../pet.ts'
import { findAnAccessory } from '../pieces.ts'
import type { StoredPet } from '../records.ts'
import { doTo } from '../social/relations.ts'
import { roommate } from '../social/visits.ts'
import { actionResult, syncPet } from '../views.ts'

type Choice = Omit<TableGameSession, 'id'>

/**
 * What the server remembers of a running game; the client is sent its id and the choice alone.
 */
interface OpenGame extends Choice {
  userId: string
  startedAt: number
  /** The owner of the other pet, on a visit. */
  opponentId?: string
}

function xpFor({ game, difficulty }: Choice, result: TableGameResult): number {
  const [least, most] = TABLE_GAME_XP[game]
  // Difficulty 1 gives the least, 3 the most and 2 the middle: with a range of 10 to 20,
  // difficulty 2 comes to 10 + 10 × 1 / 2 = 15. The result's share is applied before rounding.
  return Math.round((least + ((most - least) * (difficulty - 1)) / 2) * TABLE_GAME.share[result])
}

/** Gives the XP that the other pet has won. */
function settleWith(app: App, opponent: StoredPet, hasWon: boolean): number {
  const counts = countsToday(app, opponent)
  const wins = counts.visitWins ?? 0
  // Wins beyond the daily number bring no XP, yet the game still changes the pet's needs below.
  const isRewarded = hasWon && wins < TABLE_GAME.opponent.perDay
  if (isRewarded) counts.visitWins = wins + 1
  const { xpGained } = grantXp(opponent, isRewarded ? TABLE_GAME.opponent.xp : 0)
  changeNeeds(opponent, TABLE_GAME.needs)
  syncPet(app, opponent)
  return xpGained
}

export function tableGames(app: App): void {
  const { routes, clock } = app
  const open = new Map<string, OpenGame>()
  let earnings: { userId: string; at: number; xp: number }[] = []

  // Returns the caller's pet if it may play now: it must be active, free and of the level that the
  // difficulty asks for. Difficulties count from 1, the list from 0.
  function player(userId: string, { difficulty }: Choice): StoredPet {
    const pet = activePet(app, userId)
    const { name, level } = TABLE_GAME_LEVELS[difficulty - 1]
    mustBeFree(app, pet)
    if (levelOf(pet) < level) throw new Failure(409, `A dificuldade ${name} libera no nível ${level}`)
    return pet
  }

  function start(userId: string, choice: Choice, opponentId?: string): TableGameSession {
    const id = newId()
    open.set(id, { ...choice, userId, startedAt: clock.now(), opponentId })
    return { id, ...choice }
  }

  // What the person may still earn. Entries older than the span are dropped for everybody on the
  // way, which keeps the list short. As `finish` never pays more than this, it doesn't fall below
  // 0.
  function xpLeft(userId: string): number {
    earnings = earnings.filter(({ at }) => at > clock.now() - TABLE_GAME.cap.ms)
    return earnings.reduce(
      (left, earning) => left - (earning.userId === userId ? earning.xp : 0),
      TABLE_GAME.cap.xp,
    )
  }

  routes.post('/pets/@me/games', ({ me, body }) => {
    const choice = check(startTableGameSchema, body)
    player(me.id, choice)
    return start(me.id, choice)
  })

  routes.post('/pets/rooms/:host/versus', ({ me, params, body }) => {
    const { targetId, ...choice } = check(startVersusSchema, body)
    const pet = player(me.id, choice)
    // The other pet is checked before `doTo` and `start`, so a refused visit leaves no open game
    // behind.
    const other = roommate(app, params.host, me.id, targetId)
    if (other.sleeping) throw new Failure(409, `${other.name} está dormindo`)
    doTo(app, pet, other, 'jogar')
    roomChanged(app, pet)
    return start(me.id, choice, targetId)
  })

  routes.post('/pets/@me/games/:game/finish', ({ me, params, body }): TableGameReward => {
    const { result } = check(finishTableGameSchema, body)
    const pet = activePet(app, me.id)
    const game = open.get(params.game)
    // Also the answer for an unknown id, or for a game that has been settled before.
    if (game?.userId !== me.id) throw new Failure(409, 'Essa partida já terminou')
    // Removed before anything is paid, so a repeated request can't earn twice.
    open.delete(params.game)
    const { minSeconds } = PET_TABLE_GAMES.find(({ id }) => id === game.game)!
    // A game that ended sooner than its kind can be played gives no XP, mission win or accessory,
    // but still changes the needs.
    const counts = clock.now() - game.startedAt >= minSeconds * SECOND
    const isWin = counts && result === 'win'
    const earned = counts ? xpFor(game, result) : 0
    // With 20 left under the cap, a game worth 30 pays 20 and is reported as `xpCapped`.
    const xp = Math.min(earned, xpLeft(me.id))
    earnings.push({ userId: me.id, at: clock.now(), xp })
    const growth = grantXp(pet, xp)
    changeNeeds(pet, TABLE_GAME.needs)
    maybeOfferBoost(app, pet)
    if (growth.evolved) roomChanged(app, pet)
    if (isWin) countForMissions(app, me.id, 'minigame_wins')
    // Chance is asked after a win that counts, and not otherwise.
    const found = isWin && app.random() < TABLE_GAME.findChance ? findAnAccessory(app, pet) : undefined
    // Looked up again at the end, since the other pet may no longer be active; then it is simply
    // not settled.
    const opponent = game.opponentId ? findActivePet(app, game.opponentId) : undefined
    // The player's loss is the other pet's win; a draw is not.
    const opponentXp = opponent && settleWith(app, opponent, result === 'loss')
    return { ...actionResult(app, pet, { ...growth, found }), xpCapped: xp < earned, opponentXp }
  })
}
