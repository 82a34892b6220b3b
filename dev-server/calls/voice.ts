/*
 * Runs voice calls: who is in which, with which flags, and what they may publish. Joining stores
 * one state per person in the shared voice data, announces it to those who see the channel and
 * hands out a media token; the other routes change or read that state. Leaving, being disconnected
 * and staying away too long end in the same helper, whose listeners clear what hangs on the call,
 * and switching channels runs those listeners too. Pictures, move tickets, reaction times and the
 * last joining session are kept in memory beside it.
 */
import * as z from 'zod'
import { idSchema, plain } from '#shared/protocol/fields.ts'
import { CALL_REACTION_LIMITS } from '#shared/protocol/limits.ts'
import type { VoiceState } from '#shared/protocol/records.ts'
import {
  joinVoiceSchema,
  serverMuteSchema,
  streamReactionSchema,
  voiceStateSchema,
} from '#shared/protocol/requests/voice.ts'
import type { App } from '../core/app.ts'
import type { StoredChannel } from '../servers/records.ts'
import { check, Failure, found } from '../core/failure.ts'
import type { Session } from '../people/records.ts'
import type { Media } from './media.ts'
import { record } from '../servers/membership.ts'
import { isBlocked, partnerIn, refuseUnwelcome, publicUser, setActivity } from '../people/people.ts'
import { createRinging } from './ringing.ts'
import { channelFor, may, refuseHigherRank, rightsInChannel, sees, viewers } from '../servers/rights.ts'
import { sourcesOf } from './sources.ts'
import { callers, endCall, leftCall, tellVoice } from './voice-states.ts'

/** How long somebody whose connections are gone still counts as in the call. */
const GONE_MS = 60_000
/** A moved person may join where they otherwise couldn't, for this long. */
const MOVE_MS = 30_000
/**
 * Counts the characters of the data URL. Base64 spends four on three bytes, so the JPEG itself can
 * have about 675,000 bytes.
 */
const PICTURE_MAX = 900_000

const pictureSchema = z.object({ image: plain(1, PICTURE_MAX).startsWith('data:image/jpeg;base64,') })

export function voice(app: App): void {
  const { routes, data, gateway } = app
  const ringing = createRinging(app)
  // One ticket per person: a second move replaces the first.
  const moved = new Map<string, { channelId: string; until: number }>()
  const pictures = new Map<string, { image: string; at: string }>()
  const reactions = new Map<string, number[]>()
  /** At which of their computers somebody joined last: what others of theirs say of a call is old. */
  const joinedAt = new Map<string, string>()
  /** Who may have left the call without a word, until the wait for them is over. */
  const absences = new Map<string, NodeJS.Timeout>()

  routes.post('/voice/join', ({ me, session, body }) => {
    const { channelId, video, returning, ...flags } = check(joinVoiceSchema, body)
    // Only a page that reconnects by itself is refused. A plain join from another computer takes
    // the call over.
    if (returning) refuseElsewhere(session)
    const channel = channelFor(app, channelId, me.id)
    // Asked for before anything is changed, so that a server without calls answers 503 and leaves
    // no state behind.
    const media = mediaServer()
    const before = data.voice.get(me.id)
    // Somebody already in this channel isn't admitted again, so a reconnect can't fail because the
    // channel is full or a right is gone.
    if (before?.channelId !== channelId) admit(channel, me.id)

    // Leaves out the person joining, whose own state is already in there on a reconnect and would
    // look like somebody to talk to.
    const others = callers(app, channelId).filter((id) => id !== me.id)
    const state: VoiceState =
      before?.channelId === channelId
        ? { ...before, ...flags }
        : {
            userId: me.id,
            channelId,
            serverId: channel.serverId ?? null,
            selfMute: before?.selfMute ?? false,
            selfDeaf: before?.selfDeaf ?? false,
            selfVideo: false,
            selfStream: false,
            serverMute: serverOf(channel)?.members.get(me.id)?.muted ?? false,
            watching: null,
            joinedAt: Date.now(),
            pending: true,
            ...flags,
          }
    if (before && before.channelId !== channelId) {
      // Who sees only the old channel learns it from this; the others take it as part of the move.
      const old = data.channels.get(before.channelId)
      // Whoever sees both channels gets no removal, as the update sent below already names the new
      // channel.
      const lost = old ? viewers(app, old).filter((id) => !sees(app, channelId, id)) : []
      gateway.send(lost, 'VOICE_STATE_REMOVE', { userId: me.id, channelId: before.channelId })
      // A switch doesn't pass through endCall, so the log entry and the listeners for the old call
      // are set off here.
      leftCall(app, before)
    }
    // Keyed by person, so this replaces the state of the old call: nobody can be in two.
    data.voice.set(me.id, state)
    joinedAt.set(me.id, session.id)
    // Who comes back slowly would be taken for gone while still connecting.
    clearTimeout(absences.get(me.id))
    tellVoice(app, state)

    const partner = partnerIn(channel, me.id)
    // Joining a conversation where the other one already waits answers the ring. Joining an empty
    // one starts it, but not on a reconnect, which would ring the partner again.
    if (partner && others.length > 0) ringing.end(channelId, 'answered')
    else if (partner && before?.channelId !== channelId) ringing.start(channel, me.id, partner, video)

    // Needs the finished state, since a mute by a moderator takes the microphone out of the
    // sources.
    const canPublishSources = sourcesOf(app, channel, state)
    return {
      url: media.url,
      token: media.token(me.id, channelId, canPublishSources),
      iceServers: [],
      canPublishSources,
    }
  })

  routes.post('/voice/leave', ({ me, session }) => {
    // From a computer that has lost the call to another this does nothing, or an old page closing
    // would end the call at the new one.
    if (!isElsewhere(session)) endCall(app, me.id)
  })

  routes.patch('/voice/state', ({ me, session, body }) => {
    refuseElsewhere(session)
    const { watching, ...flags } = check(voiceStateSchema, body)
    const state = stateOf(me.id)
    // Clients say how they are as soon as their media is connected.
    delete state.pending
    Object.assign(state, flags)
    if (watching !== undefined) {
      // One can only watch somebody in the same call; anyone else becomes null. A request without
      // the field leaves the present choice alone.
      const sharing = watching !== null && data.voice.get(watching)?.channelId === state.channelId
      state.watching = sharing ? watching : null
    }
    // The picture belongs to the shared screen and goes as soon as sharing is off.
    if (!state.selfStream) pictures.delete(me.id)
    tellVoice(app, state)
  })

  routes.post('/voice/ring/decline', ({ me, body }) => {
    const { channelId } = check(z.object({ channelId: idSchema }), body)
    channelFor(app, channelId, me.id)
    ringing.end(channelId, 'declined')
  })

  routes.post('/voice/:channel/members/:user/mute', ({ me, params, body }) => {
    const { mute } = check(serverMuteSchema, body)
    const { server, state, channel } = guest(params, me.id, 'MUTE_MEMBERS')
    refuseHigherRank(server, me.id, state.userId)
    const member = server.members.get(state.userId)
    // Written twice: the member record carries the mute into later calls, the state makes it count
    // in this one.
    if (member) member.muted = mute
    state.serverMute = mute
    // Comes after the state is changed, because the sources are worked out from it.
    app.media?.permit(state.userId, channel.id, sourcesOf(app, channel, state))
    tellVoice(app, state)
    record(server, me.id, 'member.voice_mute', named(state.userId))
  })

  routes.post('/voice/:channel/members/:user/disconnect', ({ me, params }) => {
    const { server, state, channel } = guest(params, me.id, 'MOVE_MEMBERS')
    refuseHigherRank(server, me.id, state.userId)
    // Asked for outright, as endCall does so only for somebody whose gateway is offline and
    // otherwise relies on the page to leave.
    app.media?.remove(state.userId, channel.id)
    endCall(app, state.userId)
    record(server, me.id, 'member.voice_disconnect', named(state.userId))
  })

  routes.post('/voice/:channel/members/:user/move', ({ me, params, body }) => {
    const { channelId } = check(z.object({ channelId: idSchema }), body)
    const { server, state, channel } = guest(params, me.id, 'MOVE_MEMBERS')
    // The moderator must be able to reach the target as well, not only the person moved.
    const target = channelFor(app, channelId, me.id)
    if (target.type !== 'voice' || target.serverId !== server.id)
      throw new Failure(400, 'Escolha um canal de voz')
    // Seeing the channel is required, but the right to connect is not: the ticket below stands in
    // for that.
    if (!may(rightsInChannel(app, target, state.userId), 'VIEW_CHANNEL')) {
      throw new Failure(403, 'Essa pessoa não tem acesso a esse canal')
    }
    // Nothing is moved yet. The page joins the new channel itself when it hears of this, and the
    // ticket lets it past the right to connect and the user limit.
    moved.set(state.userId, { channelId, until: Date.now() + MOVE_MS })
    gateway.send(state.userId, 'VOICE_MOVE', {
      fromChannelId: channel.id,
      channelId,
      serverId: server.id,
      byUserId: me.id,
    })
    record(server, me.id, 'member.voice_move', named(state.userId))
  })

  routes.post('/voice/stream-token', ({ me }) => {
    const state = stateOf(me.id)
    const media = mediaServer()
    const rights = rightsInChannel(app, data.channels.get(state.channelId)!, me.id)
    if (!may(rights, 'SCREEN_SHARE')) throw new Failure(403, 'Você não pode compartilhar a tela neste canal')
    // The screen joins the room as a participant of its own, with a suffix to the person's id, and
    // may publish nothing else.
    return {
      url: media.url,
      token: media.token(`${me.id}~tela`, state.channelId, ['screen_share']),
      iceServers: [],
    }
  })

  routes.put('/voice/stream-preview', ({ me, body }) => {
    // Called only for its refusal: who is in no call gets a 409.
    stateOf(me.id)
    pictures.set(me.id, { image: check(pictureSchema, body).image, at: new Date().toISOString() })
  })

  routes.get('/voice/streams/:user/preview', ({ me, params }) => {
    const { channelId } = streamOf(params.user, me.id)
    // Without a picture yet, the spread adds nothing and only the channel is returned.
    return { ...pictures.get(params.user), channelId }
  })

  routes.post('/voice/streams/:user/react', ({ me, params, body }) => {
    const reaction = check(streamReactionSchema, body)
    const { channelId } = streamOf(params.user, me.id)
    if (data.voice.get(me.id)?.channelId !== channelId) throw new Failure(403, 'Entre na chamada para reagir')
    const { MAX, WINDOW_MS } = CALL_REACTION_LIMITS
    // A sliding window: with five in 5,000 ms, sent at 0, 1, 2, 3 and 4 seconds, a sixth is
    // refused at 4.5 but passes at 5, when the first has dropped out. Refused attempts aren't
    // recorded and don't prolong the wait.
    const recent = (reactions.get(me.id) ?? []).filter((at) => Date.now() - at < WINDOW_MS)
    if (recent.length >= MAX) throw new Failure(429, 'Calma! No máximo 5 reações a cada 5 segundos.')
    reactions.set(me.id, [...recent, Date.now()])
    const event = { streamerId: params.user, userId: me.id, channelId, ...reaction }
    gateway.send(callers(app, channelId), 'SCREEN_REACT', event)
  })

  routes.post('/voice/stream-diag', () => undefined)

  // Runs for every call left, a switch of channels included. An activity is cleared only if it
  // names the channel that was left.
  app.onLeftCall.push((userId, channelId) => {
    pictures.delete(userId)
    ringing.callerLeft(channelId, userId)
    const account = data.accounts.get(userId)
    if (account?.activity?.channelId === channelId) setActivity(app, account, null)
  })

  // A call belongs to its media connection: losing the gateway alone ends nothing.
  const isThere = (userId: string, channelId: string) =>
    app.media?.room(channelId).participants.has(userId) ?? gateway.online(userId)
  // Called when either connection is lost. After the wait it checks again, so a person who is back
  // or has changed channel keeps their call.
  const endIfGone = (userId: string) => {
    // The wait for an earlier loss would end the call while its owner is just coming back from this one.
    clearTimeout(absences.get(userId))
    const channelId = data.voice.get(userId)?.channelId
    if (!channelId || data.accounts.get(userId)?.lively) return
    const waiting = setTimeout(() => {
      if (data.voice.get(userId)?.channelId === channelId && !isThere(userId, channelId)) endCall(app, userId)
    }, GONE_MS)
    // Unref keeps a pending wait from holding the process open at shutdown.
    absences.set(userId, waiting.unref())
  }
  app.onOffline.push(endIfGone)
  app.media?.onGone((participant) => endIfGone(participant))

  // These constants stand below the routes that use them, which works because handlers run only
  // after this function has finished.
  const named = (id: string) => ({ id, name: publicUser(app, id).username })
  const serverOf = (channel: StoredChannel) =>
    channel.serverId ? data.servers.get(channel.serverId) : undefined

  // With no join on record the session is compared with itself and counts as here.
  const isElsewhere = ({ userId, id }: Session) => (joinedAt.get(userId) ?? id) !== id
  function refuseElsewhere(session: Session): void {
    if (isElsewhere(session)) throw new Failure(409, 'Você entrou em uma chamada com outro aparelho')
  }

  function mediaServer(): Media {
    if (!app.media) throw new Failure(503, 'as chamadas estão desligadas neste servidor')
    return app.media
  }

  function stateOf(userId: string): VoiceState {
    const state = data.voice.get(userId)
    if (!state) throw new Failure(409, 'Você não está em uma chamada')
    return state
  }

  function admit(channel: StoredChannel, userId: string): void {
    if (channel.type !== 'voice' && channel.type !== 'dm')
      throw new Failure(400, 'Este canal não tem chamada')
    const partner = partnerIn(channel, userId)
    if (partner && isBlocked(app, userId, partner)) throw new Failure(403, 'vocês não podem conversar')
    // Who is called may always answer.
    if (!callers(app, channel.id).length) refuseUnwelcome(app, channel, userId)
    const ticket = moved.get(userId)
    // Used up by this attempt, even if the ticket was for another channel or has run out.
    moved.delete(userId)
    if (ticket?.channelId === channel.id && ticket.until > Date.now()) return
    const rights = rightsInChannel(app, channel, userId)
    if (!may(rights, 'CONNECT')) throw new Failure(403, 'você não pode entrar neste canal de voz')
    // A limit of zero or none means no limit. With a limit of 2, the third person is refused
    // unless they may move members.
    const full = channel.userLimit && callers(app, channel.id).length >= channel.userLimit
    if (full && !may(rights, 'MOVE_MEMBERS')) throw new Failure(409, 'o canal está cheio')
  }

  /** Somebody in a server's call, for whoever may do that to them. */
  function guest(params: Record<string, string>, userId: string, right: 'MUTE_MEMBERS' | 'MOVE_MEMBERS') {
    // The right is asked for in the channel the person is being called in, not on the server at
    // large.
    const channel = channelFor(app, params.channel, userId, right)
    const server = found(serverOf(channel), 'Isso só existe em servidores')
    const state = data.voice.get(params.user)
    // Somebody who has meanwhile gone to another channel counts as gone too, so a late click can't
    // hit them there.
    if (state?.channelId !== channel.id) throw new Failure(404, 'Essa pessoa já saiu da chamada')
    return { channel, server, state }
  }

  // Asks that the viewer can reach the channel, not that they are in the call: previews are open
  // to both, and reacting checks the rest itself.
  function streamOf(streamerId: string, userId: string): VoiceState {
    const state = data.voice.get(streamerId)
    if (!state?.selfStream) throw new Failure(404, 'A transmissão acabou.')
    channelFor(app, state.channelId, userId)
    return state
  }
}
