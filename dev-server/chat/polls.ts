/*
 * Registers the two poll routes: one posts a poll as a message, the other replaces the caller's
 * vote. Votes live inside the stored message, as a map from person to option indexes, so a poll
 * has no store of its own. Creating goes through `post` and its events; voting changes the map
 * first and then sends counts taken from it to the channel's viewers.
 */
import { createPollSchema, votePollSchema } from '#shared/protocol/requests/messages.ts'
import type { App } from '../core/app.ts'
import { check, Failure, found } from '../core/failure.ts'
import { alreadySent, messageIn, post, writableChannel } from './posting.ts'
import { channelFor, may, rightsInChannel, viewers } from '../servers/rights.ts'
import { messageView, pollView } from '../servers/views.ts'

export function polls(app: App): void {
  const { routes } = app

  routes.post('/channels/:channel/polls', ({ me, params, body }) => {
    const channel = writableChannel(app, params.channel, me)
    const { nonce, ...poll } = check(createPollSchema, body)
    const message =
      alreadySent(channel, me.id, nonce) ??
      post(app, channel, me.id, { nonce, poll: { ...poll, votes: new Map() } })
    return messageView(app, channel, message, me.id)
  })

  routes.put('/channels/:channel/messages/:message/poll', ({ me, params, body }) => {
    const channel = channelFor(app, params.channel, me.id)
    const rights = rightsInChannel(app, channel, me.id)
    if (!may(rights, 'ADD_REACTIONS') && !may(rights, 'SEND_MESSAGES')) {
      throw new Failure(403, 'Você não pode votar neste canal')
    }
    const message = messageIn(channel, params.message)
    const poll = found(message.poll, 'Essa mensagem não é uma enquete')
    // The list is the whole new vote, not an addition: [2, 2] becomes [2], which a single-choice
    // poll accepts, and [] withdraws the vote.
    const vote = [...new Set(check(votePollSchema, body).optionIds)]
    // Option ids are indexes from 0, so with three options an id of 3 is refused.
    if (vote.some((id) => id >= poll.options.length) || (vote.length > 1 && !poll.multiple)) {
      throw new Failure(400, 'Esse voto não vale nesta enquete')
    }
    if (vote.length > 0) poll.votes.set(me.id, vote)
    else poll.votes.delete(me.id)
    const { voters, options } = pollView(poll, me.id)
    app.gateway.send(viewers(app, channel), 'POLL_UPDATE', {
      channelId: channel.id,
      messageId: message.id,
      voters,
      options: options.map(({ id, votes }) => ({ id, votes })),
      userId: me.id,
      userVotes: vote,
    })
  })
}
