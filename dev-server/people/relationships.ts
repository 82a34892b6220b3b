/*
 * Handles friend requests, friendships, blocks and the opening and closing of direct messages. A
 * relation is stored twice, once from each person's side, and changes go through `relate`, which
 * updates one side and tells that person. Requests and friendships must change on both sides
 * together, whereas a block belongs to the one who set it. Direct message channels are created on
 * first use and stay stored when closed; `openFor` records who has them open.
 */
import { LIMITS } from '#shared/protocol/limits.ts'
import type { RelationshipType } from '#shared/protocol/records.ts'
import { friendRequestSchema, openDmSchema } from '#shared/protocol/requests/accounts.ts'
import type { App } from '../core/app.ts'
import { entry } from '../core/data.ts'
import type { Account } from './records.ts'
import type { StoredChannel } from '../servers/records.ts'
import { check, Failure, found } from '../core/failure.ts'
import { newChannel } from '../core/make.ts'
import { notify } from './notifications.ts'
import {
  acceptsDms,
  findByName,
  introduce,
  isBlocked,
  notAccepted,
  relationOf,
  relationship,
  shareServer,
} from './people.ts'
import { channelFor } from '../servers/rights.ts'
import { channelView } from '../servers/views.ts'
import { endCall } from '../calls/voice-states.ts'

const NO_REQUEST = 'Esse pedido de amizade não existe mais'

export function relationships(app: App): void {
  const { routes, data } = app

  routes.post('/relationships/requests', ({ me, body }) => {
    const { target } = check(friendRequestSchema, body)
    // The target may be an ID or a username; the ID is tried first.
    const other = found(
      data.accounts.get(target) ?? findByName(app, target),
      'Não encontramos ninguém com esse nome',
    )
    if (other.id === me.id) throw new Failure(400, 'Você já é seu melhor amigo')
    const relation = relationOf(app, me.id, other.id)
    if (relation === 'friend') throw new Failure(409, 'Vocês já são amigos')
    if (relation === 'blocked') throw new Failure(409, 'Desbloqueie essa pessoa antes de adicionar')
    // Asking twice is no error and sends no second notification.
    if (relation === 'outgoing') return { status: 'pending' }
    // Both have now asked each other, so the request counts as an acceptance.
    if (relation === 'incoming') {
      befriend(me, other)
      return { status: 'accepted' }
    }
    if (!acceptsRequests(other, me)) throw new Failure(403, 'Essa pessoa não aceita pedidos de amizade')
    // Limits what the sender has waiting, not how many requests the other person receives.
    if (count(me.id, 'outgoing') >= LIMITS.PENDING_REQUESTS_MAX) {
      throw new Failure(409, 'Você já tem pedidos demais esperando resposta')
    }
    relate(app, me.id, other.id, 'outgoing')
    relate(app, other.id, me.id, 'incoming')
    notify(app, other.id, 'friend_request', { userId: me.id })
    return { status: 'pending' }
  })

  routes.post('/relationships/requests/:user/accept', ({ me, params }) => {
    if (relationOf(app, me.id, params.user) !== 'incoming') throw new Failure(404, NO_REQUEST)
    // The account must exist: closing one keeps it in the map and removes its relations.
    befriend(me, data.accounts.get(params.user)!)
  })

  routes.delete('/relationships/requests/:user', ({ me, params }) => {
    // Serves both sides: the receiver declines and the sender withdraws by the same route.
    if (!['incoming', 'outgoing'].includes(relationOf(app, me.id, params.user) ?? '')) {
      throw new Failure(404, NO_REQUEST)
    }
    part(app, me.id, params.user)
  })

  routes.delete('/relationships/friends/:user', ({ me, params }) => {
    if (relationOf(app, me.id, params.user) !== 'friend') throw new Failure(404, 'Vocês não são mais amigos')
    part(app, me.id, params.user)
  })

  routes.put('/relationships/blocks/:user', ({ me, params }) => {
    const { id } = found(data.accounts.get(params.user), 'Usuário não encontrado')
    if (id === me.id) throw new Failure(400, 'Você não pode se bloquear')
    // Takes away a friendship or request on the other side, but leaves their own block standing.
    // Otherwise blocking somebody would undo the block they had set.
    if (relationOf(app, id, me.id) !== 'blocked') relate(app, id, me.id, undefined)
    relate(app, me.id, id, 'blocked')
  })

  routes.delete('/relationships/blocks/:user', ({ me, params }) => {
    if (relationOf(app, me.id, params.user) !== 'blocked')
      throw new Failure(404, 'Essa pessoa não está bloqueada')
    // Clears the caller's side alone. `part` would also lift a block the other person has set.
    relate(app, me.id, params.user, undefined)
  })

  routes.post('/dms', ({ me, body }) => {
    const { userId } = check(openDmSchema, body)
    const other = found(data.accounts.get(userId), 'Usuário não encontrado')
    if (other.id === me.id) throw new Failure(400, 'Para falar sozinho, um caderno funciona melhor')
    let channel = [...data.channels.values()].find(
      ({ people }) => people?.includes(me.id) && people.includes(userId),
    )
    // The checks apply to a new conversation. An existing one can be reopened even if the other
    // person has left or no longer accepts messages, so its history stays within reach.
    if (!channel) {
      if (other.deleted || !acceptsDms(app, other.id, me.id)) throw notAccepted()
      // Starts open for nobody; `open` below then adds the caller alone.
      channel = newChannel({ type: 'dm', name: '', people: [me.id, userId], openFor: new Set() })
      data.channels.set(channel.id, channel)
    }
    return open(channel, me)
  })

  routes.delete('/dms/:channel', ({ me, params }) => {
    const channel = channelFor(app, params.channel, me.id)
    if (!channel.openFor?.has(me.id)) throw new Failure(404, 'Essa conversa já está fechada')
    // The client hangs up without a word. First, or the notice of a missed call would open the conversation again.
    if (data.voice.get(me.id)?.channelId === channel.id) endCall(app, me.id)
    // Closes it for this person only. The channel and its messages stay, and POST /dms finds them
    // again.
    channel.openFor.delete(me.id)
    app.gateway.send(me.id, 'CHANNEL_DELETE', { id: channel.id })
  })

  function open(channel: StoredChannel, me: Account) {
    const view = channelView(app, channel, me.id)
    // Opening twice sends no second event, but the caller gets the view either way.
    if (!channel.openFor!.has(me.id)) {
      channel.openFor!.add(me.id)
      app.gateway.send(me.id, 'DM_CREATE', view)
      introduce(app, me.id, channel.people!)
    }
    return view
  }

  function befriend(me: Account, asker: Account): void {
    // Checked before the first change, so a full list leaves the request as it was on both sides.
    if (count(me.id, 'friend') >= LIMITS.FRIENDS_MAX) throw new Failure(409, 'Sua lista de amigos está cheia')
    relate(app, me.id, asker.id, 'friend')
    relate(app, asker.id, me.id, 'friend')
    introduce(app, me.id, [asker.id])
    notify(app, asker.id, 'friend_accept', { userId: me.id })
  }

  const count = (userId: string, type: RelationshipType) =>
    [...(data.relations.get(userId)?.values() ?? [])].filter((held) => held === type).length

  function acceptsRequests(other: Account, me: Account): boolean {
    const { allowFriendRequestsFrom: from } = other.settings.privacy
    // A deleted account, a block on either side or the setting 'nobody' refuses outright.
    // Otherwise 'everyone' accepts, and the remaining case needs a shared server.
    if (other.deleted || isBlocked(app, me.id, other.id) || from === 'nobody') return false
    return from === 'everyone' || shareServer(app, me.id, other.id)
  }
}

/** Sets what `other` is to the user, and tells the user. Clients keep each type apart, so the old one has to go. */
function relate(app: App, userId: string, other: string, type: RelationshipType | undefined): void {
  const relations = entry(app.data.relations, userId, () => new Map())
  const before = relations.get(other)
  // The removal goes out before the addition: from 'incoming' to 'friend', the client first drops
  // the request and then adds the friend. Without an earlier relation nothing is sent.
  if (before) app.gateway.send(userId, 'RELATIONSHIP_REMOVE', { id: other, type: before })
  relations.delete(other)
  if (!type) return
  relations.set(other, type)
  app.gateway.send(userId, 'RELATIONSHIP_ADD', relationship(app, other, type))
}

/** Ends whatever there is between two people. */
export function part(app: App, one: string, other: string): void {
  relate(app, one, other, undefined)
  relate(app, other, one, undefined)
}
