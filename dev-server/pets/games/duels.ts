/*
 * Runs board games between two people, from the invite to the last move. Invites and matches live
 * in memory for as long as the server runs. An accepted invite becomes a match, and each change to
 * a match goes through `put`, which stores the new state for both players and tells them over the
 * gateway. A match ends by a winning state or by `leave`, which is also called when a player goes
 * away or their pet becomes an egg again.
 */
import { newBoard, playMove } from '#shared/pet/table-games/boards.ts'
import type { VersusGameId } from '#shared/pet/table-games/games.ts'
import type { DuelMatch } from '#shared/pet/table-games/records.ts'
import { duelInviteSchema, duelMoveSchema } from '#shared/protocol/requests/pets.ts'
import type { App } from '../../core/app.ts'
import { check, Failure, found } from '../../core/failure.ts'
import { newId } from '../../core/ids.ts'
import { publicUser } from '../../people/people.ts'
import { petHooks } from '../hooks.ts'
import { DUEL_INVITE_MS } from '../numbers.ts'
import { activePet } from '../pet.ts'
import { isPlayed, neighbourPet, tell } from '../social/neighbours.ts'

/**
 * An open challenge. Its id is the key in `invites`, and it goes when it is answered or when its
 * time is up.
 */
interface Invite {
  fromId: string
  toId: string
  game: VersusGameId
}

export function duels(app: App): void {
  const { routes, gateway, clock } = app
  const invites = new Map<string, Invite>()
  /** Each person's last. */
  const matches = new Map<string, DuelMatch>()
  /** Who was offline when their match ended, and hasn't heard of it. */
  const missed = new Set<string>()

  function nameOf(userId: string): string {
    const { displayName, username } = publicUser(app, userId)
    return displayName || username
  }

  const isPlaying = (userId: string) => matches.get(userId)?.status === 'playing'

  // Throws unless both can start a match now. The first two calls are made for the failures they
  // may throw; their results aren't used.
  function mustBeAbleToPlay(userId: string, otherId: string): void {
    activePet(app, userId)
    neighbourPet(app, userId, otherId)
    if (!gateway.online(otherId) && !isPlayed(app, otherId))
      throw new Failure(409, `${nameOf(otherId)} não está online agora`)
    if (isPlaying(userId)) throw new Failure(409, 'Termine a sua partida primeiro')
    if (isPlaying(otherId)) throw new Failure(409, `${nameOf(otherId)} está em outra partida`)
  }

  // Both players' entries point to the same match object. Changes are made on a copy that is
  // passed in here, so neither player can be left with an older state.
  function put(match: DuelMatch): DuelMatch {
    for (const [at, userId] of match.players.entries()) {
      matches.set(userId, match)
      if (match.status === 'done' && !gateway.online(userId) && !isPlayed(app, userId)) missed.add(userId)
      // With two players, `1 - at` is the other one: 0 gives 1, and 1 gives 0.
      tell(app, userId, match.players[1 - at], 'PET_PVP', { kind: 'match', match })
    }
    return match
  }

  function leave(userId: string): void {
    const match = matches.get(userId)
    // Callers needn't know whether there is a match: without one, or after its end, nothing
    // happens.
    if (match?.status !== 'playing') return
    // Winners are numbered from 1, as turns are: if `players[0]` leaves, the winner is 2.
    const winner = match.players[0] === userId ? 2 : 1
    put({ ...match, status: 'done', leftBy: userId, state: { ...match.state, winner } })
  }

  function takeInvite(id: string, userId: string): Invite {
    const invite = invites.get(id)
    // An unknown id, one that has run out and one meant for somebody else all get the same answer.
    if (invite?.toId !== userId) throw new Failure(409, 'Esse desafio já expirou')
    // Taken out at once, so an invite can't be both accepted and declined, or accepted twice.
    invites.delete(id)
    return invite
  }

  const ownMatch = (id: string, userId: string) =>
    found(matches.get(userId)?.id === id ? matches.get(userId) : undefined, 'Essa partida já terminou')

  routes.post('/pets/pvp/invite', ({ me, body }) => {
    const { targetId, game } = check(duelInviteSchema, body)
    mustBeAbleToPlay(me.id, targetId)
    const id = newId()
    invites.set(id, { fromId: me.id, toId: targetId, game })
    clock.after(DUEL_INVITE_MS, () => invites.delete(id))
    const invite = {
      id,
      fromName: nameOf(me.id),
      game,
      expiresAt: new Date(clock.now() + DUEL_INVITE_MS).toISOString(),
    }
    tell(app, targetId, me.id, 'PET_PVP', { kind: 'invite', invite })
    return invite
  })

  routes.post('/pets/pvp/invite/:invite/accept', ({ me, params }) => {
    const { fromId, game } = takeInvite(params.invite, me.id)
    // Checked anew, as either of them may have begun another match or gone offline since the
    // invite.
    mustBeAbleToPlay(me.id, fromId)
    // The order is fixed for the whole match: the challenger is player 1, the one who accepts is
    // player 2.
    const players = [fromId, me.id]
    return put({
      id: newId(),
      game,
      players,
      names: players.map(nameOf),
      status: 'playing',
      state: newBoard(game),
    })
  })

  routes.post('/pets/pvp/invite/:invite/decline', ({ me, params }) => {
    tell(app, takeInvite(params.invite, me.id).fromId, me.id, 'PET_PVP', {
      kind: 'declined',
      byName: nameOf(me.id),
    })
  })

  routes.post('/pets/pvp/:match/move', ({ me, params, body }) => {
    const { move } = check(duelMoveSchema, body)
    const match = ownMatch(params.match, me.id)
    // A move that arrives after the end gets the final board instead of an error.
    if (match.status !== 'playing') return match
    // Turns count from 1 and the array from 0: turn 2 belongs to `players[1]`.
    if (match.players[match.state.turn - 1] !== me.id) throw new Failure(409, 'Espere a sua vez')
    const state = playMove(match.game, match.state, move)
    if (!state) throw new Failure(409, 'Essa jogada não vale. Escolha um lugar livre.')
    return put({ ...match, state, status: state.winner ? 'done' : 'playing' })
  })

  routes.post('/pets/pvp/:match/leave', ({ me, params }) => {
    ownMatch(params.match, me.id)
    leave(me.id)
  })

  app.onGone.push(leave)
  // No request asks for a match, so a window that is back would wait on its old board for ever.
  petHooks(app).onLoad.push(({ userId }) => {
    // A running match is sent at each load. A finished one is sent just to somebody in `missed`,
    // and `delete` both asks and clears that, so the result is told once. While they are offline
    // the note stays.
    if (isPlaying(userId) || (gateway.online(userId) && missed.delete(userId)))
      gateway.send(userId, 'PET_PVP', { kind: 'match', match: matches.get(userId)! })
  })
  petHooks(app).onReset.push(({ userId }) => leave(userId))
}
