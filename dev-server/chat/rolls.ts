/*
 * Runs the chat's random commands and the game of jokenpo. `draw` turns a checked request into the
 * message's text and a structured `roll`, and `post` stores both in one message. A draw is final
 * at once, except jokenpo, which starts without players: the second route adds them one by one,
 * and `outcome` replaces the text when the second has picked. Chance comes from `app.random`,
 * through `below` or `shuffled`.
 */
import { jokenpoPickSchema, rollSchema, type RollRequest } from '#shared/protocol/requests/rolls.ts'
import { shuffled } from '#shared/random.ts'
import { EIGHT_BALL_ANSWERS, rpsResult } from '#shared/rolls.ts'
import type { App } from '../core/app.ts'
import type { StoredChannel } from '../servers/records.ts'
import type { StoredMessage } from './records.ts'
import { check, Failure } from '../core/failure.ts'
import { publicUser } from '../people/people.ts'
import { alreadySent, messageChanged, messageIn, post, writableChannel } from './posting.ts'
import { viewers } from '../servers/rights.ts'
import { messageView } from '../servers/views.ts'

/** The card shows every face of a draw. */
const POOL_MAX = 24
/**
 * A player's `pick` is an index into this list, so 2 reads as "tesoura". `rpsResult` gets the same
 * numbers, so the order can't change here alone.
 */
const PICKS = ['pedra', 'papel', 'tesoura']

interface Player {
  id: string
  pick: number
}

/** The chat's random commands: the server draws, so that nobody can choose their luck. */
export function rolls(app: App): void {
  const { routes } = app
  /** A whole number below `end`. */
  const below = (end: number) => Math.floor(app.random() * end)
  const nameOf = (id: string) => {
    const { displayName, username } = publicUser(app, id)
    return displayName ?? username
  }

  routes.post('/channels/:channel/roll', ({ me, params, body }) => {
    const channel = writableChannel(app, params.channel, me)
    const { nonce, ...request } = check(rollSchema, body)
    // `draw` runs only if the nonce is new, so sending again returns the first result instead of
    // another try.
    const message =
      alreadySent(channel, me.id, nonce) ?? post(app, channel, me.id, { nonce, ...draw(channel, request) })
    return messageView(app, channel, message, me.id)
  })

  routes.post('/channels/:channel/messages/:message/jokenpo', ({ me, params, body }) => {
    const channel = writableChannel(app, params.channel, me)
    const message = messageIn(channel, params.message)
    const { pick } = check(jokenpoPickSchema, body)
    if (message.roll?.k !== 'jokenpo') throw new Failure(404, 'Essa mensagem não é um jokenpô')
    const players = message.roll.players as Player[]
    // Comes before the check for a full game, so a player who picks again is told so even when the
    // game is over.
    if (players.some(({ id }) => id === me.id)) throw new Failure(409, 'Você já escolheu')
    if (players.length === 2) throw new Failure(409, 'Duas pessoas já jogaram')
    const both = [...players, { id: me.id, pick }]
    // The first pick leaves `done` false and the text as it was; the second sets it and lets
    // `outcome` run, which needs both players.
    message.roll = { ...message.roll, players: both, done: both.length === 2 }
    if (message.roll.done) message.content = outcome(both)
    messageChanged(app, channel, message)
  })

  function outcome([first, second]: Player[]): string {
    const both = `${nameOf(first.id)} (${PICKS[first.pick]}) e ${nameOf(second.id)} (${PICKS[second.pick]})`
    const result = rpsResult(first.pick, second.pick)
    if (result === 0) return `${both}: **empate**`
    return `${both}: **${nameOf(result > 0 ? first.id : second.id)}** venceu`
  }

  function draw(channel: StoredChannel, request: RollRequest): Pick<StoredMessage, 'content' | 'roll'> {
    switch (request.k) {
      case 'dado': {
        const sides = request.sides ?? 6
        // With six sides, a chance of 0.5 gives below(6) = 3 and so a 4; without the + 1 the die
        // would run from 0 to 5.
        const v = below(sides) + 1
        return { content: `d${sides} tirou **${v}**`, roll: { k: 'dado', sides, v } }
      }
      case 'moeda': {
        const v = below(2) ? 'cara' : 'coroa'
        return { content: `Deu **${v}**`, roll: { k: 'moeda', v } }
      }
      case 'escolher': {
        // `v` is the index of the chosen option, not its text.
        const v = below(request.options.length)
        return { content: `Escolhido: **${request.options[v]}**`, roll: { ...request, v } }
      }
      case '8ball': {
        const v = below(EIGHT_BALL_ANSWERS.length)
        return { content: `${request.question} **${EIGHT_BALL_ANSWERS[v]}**`, roll: { ...request, v } }
      }
      case 'jokenpo':
        return { content: 'Pedra, papel e tesoura!', roll: { k: 'jokenpo', players: [], done: false } }
      case 'numero': {
        // Sorted because the bounds may come reversed, also through a default: a `min` of 200
        // alone gives 100 to 200. The + 1 below makes `max` reachable.
        const [min, max] = [request.min ?? 1, request.max ?? 100].sort((a, b) => a - b)
        const v = min + below(max - min + 1)
        return { content: `De ${min} a ${max}: **${v}**`, roll: { k: 'numero', min, max, v } }
      }
      case 'sortear': {
        // The winner is the first of all shuffled viewers, and so is among the first 24 that form
        // the pool. The pool is shuffled again, or the winner would stand first in it.
        const everybody = shuffled(app.random, viewers(app, channel))
        const v = everybody[0]
        const pool = shuffled(app.random, everybody.slice(0, POOL_MAX))
        return { content: `Sorteado: **${nameOf(v)}**`, roll: { k: 'sortear', pool, v } }
      }
      case 'ship': {
        // 101 values, so both 0% and 100% can come up.
        const v = below(101)
        return { content: `${nameOf(request.a)} + ${nameOf(request.b)}: **${v}%**`, roll: { ...request, v } }
      }
    }
  }
}
