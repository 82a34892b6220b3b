/*
 * Keeps the state of one call: who is connected, who is merely announced, and which sent tracks go
 * to which receivers. Changes are made in the maps first and then told to clients over the
 * signalling. A link between a track and a receiver is one Downstream that is registered on both
 * sides, by track sid at the receiver and in a set at the upstream, so both must change together.
 * When receivers come and go, the sender learns after a short pause which picture layers are still
 * wanted. Data messages take another path, over the data channels of each transport.
 */
import {
  ClientConfigSetting,
  ConnectionQuality,
  DataPacket,
  DataPacket_Kind,
  DisconnectReason,
  ParticipantInfo,
  ParticipantInfo_State,
  VideoQuality,
  type SessionDescription,
} from '@livekit/protocol'
import type { Source } from '../calls/media.ts'
import { Downstream, type Upstream } from './forwarding.ts'
import { newId, type Participant } from './participant.ts'

/** The client refuses a server without a version. */
export const SERVER_INFO = { version: '1.9.0', protocol: 16 }
const CODECS = ['video/H264', 'video/H265', 'video/VP8', 'video/VP9', 'video/AV1', 'audio/opus', 'audio/red']
/**
 * Compared by number in layersChanged, where a layer is on when its value is at most the best one
 * wanted.
 */
const QUALITIES = [VideoQuality.LOW, VideoQuality.MEDIUM, VideoQuality.HIGH]
/** The client drops the word about its layers until it has registered its own publication. */
const LAYERS_SETTLE_MS = 500

export class Room {
  readonly name: string
  readonly sid = newId('RM_')
  readonly participants = new Map<string, Participant>()
  /** Those without a connection, in whose names the server itself sends data. */
  readonly announced = new Map<string, ParticipantInfo>()
  /** By identity, what they may send now, also while they are away. */
  readonly allowed = new Map<string, Source[]>()
  /** False makes clients that lost the signalling join afresh within the same call. */
  resume = true
  /**
   * Called last in remove, when the maps are already updated and the others have been told.
   */
  onGone: (identity: string) => void = () => {}

  constructor(name: string) {
    this.name = name
  }

  tell(participants: ParticipantInfo[], except?: Participant): void {
    for (const participant of this.participants.values())
      if (participant !== except) participant.say({ case: 'update', value: { participants } })
  }

  /**
   * The participant it replaces is dismissed before the others are listed, and the newcomer is
   * entered only after that, so it does not find itself among otherParticipants.
   */
  join(participant: Participant, offer?: SessionDescription): void {
    this.participants.get(participant.identity)?.dismiss(DisconnectReason.DUPLICATE_IDENTITY)
    const others = [...this.participants.values()]
    this.participants.set(participant.identity, participant)
    participant.say({
      case: 'join',
      value: {
        room: { sid: this.sid, name: this.name },
        participant: participant.info(),
        otherParticipants: [...others.map((other) => other.info()), ...this.announced.values()],
        serverVersion: SERVER_INFO.version,
        serverInfo: SERVER_INFO,
        iceServers: [],
        subscriberPrimary: false,
        pingTimeout: 15,
        pingInterval: 5,
        clientConfiguration: this.resume ? undefined : { resumeConnection: ClientConfigSetting.DISABLED },
        enabledPublishCodecs: CODECS.map((mime) => ({ mime })),
      },
    })
    // Not awaited, so the rest of the join goes on while the offer is handled; a failure is logged
    // and does not become an unhandled rejection.
    if (offer) void participant.take(offer).catch((error) => console.error('Media offer:', error))
    this.tell([participant.info()], participant)
    // The flag checked here belongs to the track, not to the room's map of the same name. Tracks
    // not yet published are skipped, and the newcomer gets them from publish later because it is
    // already in the participants.
    if (participant.subscribesAll)
      for (const { upstreams } of others)
        for (const { announced, info } of upstreams.values())
          if (announced) this.subscribe(participant, info.sid, true)
    this.quality(ConnectionQuality.EXCELLENT)
  }

  remove(participant: Participant, reason = DisconnectReason.CLIENT_INITIATED): void {
    // Compares the object and not just the identity: a connection that was replaced and ends late
    // must not throw out its successor. It also makes a second call do nothing.
    if (this.participants.get(participant.identity) !== participant) return
    this.participants.delete(participant.identity)
    for (const upstream of participant.upstreams.values()) this.drop(upstream)
    // The other direction: the tracks this participant was receiving lose a receiver, so their
    // senders may be able to stop a layer.
    for (const downstream of participant.downstreams.values()) {
      downstream.upstream.downstreams.delete(downstream)
      this.layersChanged(downstream.upstream)
    }
    const info = participant.info(ParticipantInfo_State.DISCONNECTED)
    info.disconnectReason = reason
    this.tell([info])
    participant.transport?.close()
    // Later, so that the reason still arrives.
    setTimeout(() => participant.socket.close(), 200)
    this.onGone(participant.identity)
  }

  /**
   * The flag is set first, so that from here on people who join are subscribed to the track as
   * well. The owner's own entry in the loop has no effect, since subscribe refuses one's own
   * track.
   */
  publish(upstream: Upstream): void {
    upstream.announced = true
    this.tell([upstream.owner.info()])
    for (const participant of this.participants.values())
      if (participant.subscribesAll) this.subscribe(participant, upstream.info.sid, true)
    this.layersChanged(upstream)
  }

  unpublish(upstream: Upstream): void {
    upstream.owner.forget(upstream)
    this.drop(upstream)
    this.tell([upstream.owner.info()])
  }

  /**
   * Unlinks at the receivers first and empties the set last, as the loop still reads it. Each
   * receiver renegotiates, because a section of its session no longer carries a track.
   */
  private drop(upstream: Upstream): void {
    for (const { receiver } of upstream.downstreams) {
      receiver.downstreams.delete(upstream.info.sid)
      receiver.renegotiate()
    }
    upstream.downstreams.clear()
  }

  subscribe(receiver: Participant, sid: string, on: boolean): void {
    const upstream = [...this.participants.values()].map(({ upstreams }) => upstreams.get(sid)).find(Boolean)
    const before = receiver.downstreams.get(sid)
    // Unknown tracks, one's own tracks and requests that change nothing end here, so a repeated
    // request causes no second Downstream and no needless renegotiation.
    if (!upstream || upstream.owner === receiver || Boolean(before) === on) return
    if (before) {
      receiver.downstreams.delete(sid)
      upstream.downstreams.delete(before)
    } else {
      const downstream = new Downstream(upstream, receiver)
      receiver.downstreams.set(sid, downstream)
      upstream.downstreams.add(downstream)
      // True for the first receiver, and again when one comes after all had left.
      if (upstream.downstreams.size === 1)
        upstream.owner.say({ case: 'trackSubscribed', value: { trackSid: sid } })
    }
    this.layersChanged(upstream)
    receiver.renegotiate()
  }

  /** Tells the sender of a picture in layers which of them anybody receives, so that it stops the others. */
  layersChanged(upstream: Upstream): void {
    // A pending timer absorbs further calls. Nothing is lost by that, since the receivers are read
    // when it fires and not when it is set.
    if (!upstream.video || upstream.settling) return
    upstream.settling = setTimeout(() => {
      upstream.settling = undefined
      const received = [...upstream.downstreams].filter(({ enabled }) => enabled)
      // With receivers at LOW (0) and MEDIUM (1) the best is 1, so LOW and MEDIUM stay on and HIGH
      // goes off. With no enabled receiver it is -1, which turns all three off.
      const best = Math.max(-1, ...received.map(({ quality }) => quality))
      if (best === upstream.wanted) return
      upstream.wanted = best
      const qualities = QUALITIES.map((quality) => ({ quality, enabled: quality <= best }))
      upstream.owner.say({
        case: 'subscribedQualityUpdate',
        value: {
          trackSid: upstream.info.sid,
          subscribedQualities: qualities,
          subscribedCodecs: [{ codec: upstream.codec, qualities }],
        },
      })
    }, LAYERS_SETTLE_MS)
  }

  data(from: Participant, label: string, message: Buffer): void {
    if (label !== '_reliable' && label !== '_lossy') return
    const packet = DataPacket.fromBinary(message)
    const user = packet.value.case === 'user' ? packet.value.value : undefined
    // The sender is who the connection says, whatever the message claims.
    packet.participantIdentity = from.identity
    packet.participantSid = from.sid
    if (user) {
      user.participantIdentity = from.identity
      user.participantSid = from.sid
    }
    // Recipients named in the user message win over those of the packet; if both lists are empty,
    // everybody but the sender gets it.
    const to = user?.destinationIdentities.length ? user.destinationIdentities : packet.destinationIdentities
    // Encoded once for all recipients, and only after the sender fields were overwritten above.
    const out = packet.toBinary()
    for (const participant of this.participants.values())
      if (participant !== from && (!to.length || to.includes(participant.identity)))
        participant.transport?.sendData(label, out)
  }

  announce(identity: string, isThere: boolean): void {
    const known = this.announced.get(identity)
    // Nothing happens when the state is already as asked, or while somebody with a connection
    // holds the identity.
    if (isThere === Boolean(known) || this.participants.has(identity)) return
    // A departure reuses the stored entry, so it carries the same sid as the arrival. Whoever is
    // announced again afterwards gets a new one.
    const info = known ?? new ParticipantInfo({ sid: newId('PA_'), identity })
    info.state = isThere ? ParticipantInfo_State.ACTIVE : ParticipantInfo_State.DISCONNECTED
    info.version++
    if (isThere) this.announced.set(identity, info)
    else this.announced.delete(identity)
    this.tell([info])
  }

  /**
   * Without a filter everybody receives the text. The fallback applies only when there is no
   * filter, so an answer of false still excludes.
   */
  sendAs(identity: string, topic: string, text: string, to?: (identity: string) => boolean): void {
    const sender = { participantIdentity: identity, participantSid: this.announced.get(identity)?.sid }
    const value = { ...sender, topic, payload: Buffer.from(text) }
    const packet = new DataPacket({ ...sender, kind: DataPacket_Kind.LOSSY, value: { case: 'user', value } })
    const out = packet.toBinary()
    for (const participant of this.participants.values())
      if (to?.(participant.identity) ?? true) participant.transport?.sendData('_lossy', out)
  }

  /** Reports a connection quality, of one person or of all. */
  quality(quality: ConnectionQuality, identity?: string): void {
    const everybody = [...this.participants.values()]
    // The identity limits whom the report is about, not who gets it: it goes to everybody in the
    // room.
    const updates = everybody
      .filter((participant) => !identity || participant.identity === identity)
      .map(({ sid }) => ({ participantSid: sid, quality, score: 5 }))
    for (const participant of everybody) participant.say({ case: 'connectionQuality', value: { updates } })
  }
}
