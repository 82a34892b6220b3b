/*
 * Lists, adds and removes emoji reactions on a message. A reaction is kept on the message as an
 * emoji with the ids of the people who chose it, and it is dropped when the last of them leaves.
 * Adding twice or removing what isn't there returns before any change or event. Adding asks for
 * ADD_REACTIONS; listing and removing call `channelFor` without it.
 */
import { emoji as emojiSchema } from '#shared/protocol/fields.ts'
import { LIMITS } from '#shared/protocol/limits.ts'
import type { App } from '../core/app.ts'
import { check, Failure } from '../core/failure.ts'
import { publicUser } from '../people/people.ts'
import { messageIn } from './posting.ts'
import { channelFor, viewers } from '../servers/rights.ts'

const PATH = '/channels/:channel/messages/:message/reactions/:emoji'

/** Events go out only for real changes: clients add and subtract. */
export function reactions(app: App): void {
  const { routes } = app

  routes.get(PATH, ({ me, params }) => {
    const message = messageIn(channelFor(app, params.channel, me.id), params.message)
    const reaction = message.reactions.find(({ emoji }) => emoji === params.emoji)
    return (reaction?.userIds ?? []).map((id) => publicUser(app, id))
  })

  routes.put(PATH, ({ me, params }) => {
    const channel = channelFor(app, params.channel, me.id, 'ADD_REACTIONS')
    const message = messageIn(channel, params.message)
    // Checked here because the emoji may be stored; the other two routes only compare it with
    // stored ones.
    const emoji = check(emojiSchema, params.emoji)
    let reaction = message.reactions.find((candidate) => candidate.emoji === emoji)
    if (reaction?.userIds.includes(me.id)) return
    if (!reaction) {
      // The limit counts different emoji, so people can still join an existing reaction on a full
      // message.
      if (message.reactions.length >= LIMITS.REACTIONS_PER_MESSAGE) {
        throw new Failure(
          409,
          `Uma mensagem tem no máximo ${LIMITS.REACTIONS_PER_MESSAGE} reações diferentes`,
        )
      }
      reaction = { emoji, userIds: [] }
      message.reactions.push(reaction)
    }
    reaction.userIds.push(me.id)
    const event = { channelId: channel.id, messageId: message.id, emoji, userId: me.id }
    app.gateway.send(viewers(app, channel), 'REACTION_ADD', event)
  })

  routes.delete(PATH, ({ me, params }) => {
    const channel = channelFor(app, params.channel, me.id)
    const message = messageIn(channel, params.message)
    const { emoji } = params
    const reaction = message.reactions.find((candidate) => candidate.emoji === emoji)
    if (!reaction?.userIds.includes(me.id)) return
    // The check above guarantees an index: `indexOf` would otherwise give -1, and `splice` would
    // take out the last person instead.
    reaction.userIds.splice(reaction.userIds.indexOf(me.id), 1)
    // An emptied reaction would still use up a place under the limit.
    message.reactions = message.reactions.filter(({ userIds }) => userIds.length > 0)
    const event = { channelId: channel.id, messageId: message.id, emoji, userId: me.id }
    app.gateway.send(viewers(app, channel), 'REACTION_REMOVE', event)
  })
}
