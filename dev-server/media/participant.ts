import { randomBytes } from 'node:crypto'
import {
  LeaveRequest_Action,
  ParticipantInfo,
  ParticipantInfo_State,
  ParticipantPermission,
  SessionDescription,
  SignalResponse,
  TrackInfo,
  TrackSource,
  TrackType,
  type AddTrackRequest,
  type DisconnectReason,
  type SignalRequest,
} from '@livekit/protocol'
import type { WebSocket } from 'ws'
import type { Source } from '../calls/media.ts'
import { Upstream, type Downstream } from './forwarding.ts'
import type { Room } from './room.ts'
import { parseRtp, readFeedback } from './rtp.ts'
import { readOffer, writeAnswer, type Offer, type Section, type Use } from './sdp.ts'
import { Transport } from './transport.ts'

export type Message = NonNullable<ConstructorParameters<typeof SignalResponse>[0]>['message']

/** What a token admits somebody to. */
export interface Grant {
  identity: string
  room: string
  /** May be empty: then they may only listen. */
  sources: Source[]
}

const SOURCES: Record<Source, TrackSource[]> = {
  microphone: [TrackSource.MICROPHONE],
  camera: [TrackSource.CAMERA],
  screen_share: [TrackSource.SCREEN_SHARE, TrackSource.SCREEN_SHARE_AUDIO],
}

export const newId = (prefix: string) => prefix + randomBytes(6).toString('hex')

// An empty list of sources would allow all of them.
const permission = (sources: Source[]) =>
  new ParticipantPermission({
    canSubscribe: true,
    canPublishData: true,
    canPublish: sources.length > 0,
    canPublishSources: sources.flatMap((source) => SOURCES[source]),
  })

export class Participant {
  readonly sid = newId('PA_')
  readonly identity: string
  socket: WebSocket
  /** Receives everything without asking. */
  readonly subscribesAll: boolean
  readonly upstreams = new Map<string, Upstream>()
  /** By the track's id. */
  readonly downstreams = new Map<string, Downstream>()
  transport?: Transport
  permission: ParticipantPermission
  private readonly room: Room
  private offer?: Offer
  private readonly upstreamBySsrc = new Map<number, Upstream>()
  private readonly codecKeys = new Map<number, string>()
  private readonly payloadTypes = new Map<string, number>()
  private version = 0
  private answers = 0
  private asking = false

  constructor(room: Room, grant: Grant, socket: WebSocket, subscribesAll: boolean) {
    this.room = room
    this.identity = grant.identity
    this.socket = socket
    this.subscribesAll = subscribesAll
    this.permission = permission(grant.sources)
  }

  say(message: Message): void {
    if (this.socket.readyState === 1) this.socket.send(new SignalResponse({ message }).toBinary())
  }

  info(state = ParticipantInfo_State.ACTIVE): ParticipantInfo {
    const upstreams = [...this.upstreams.values()]
    return new ParticipantInfo({
      sid: this.sid,
      identity: this.identity,
      state,
      version: ++this.version,
      permission: this.permission,
      isPublisher: upstreams.length > 0,
      joinedAt: BigInt(Math.floor(Date.now() / 1000)),
      tracks: upstreams.filter(({ announced }) => announced).map(({ info }) => info),
    })
  }

  hear({ case: kind, value }: SignalRequest['message']): void {
    switch (kind) {
      case 'offer':
        return void this.take(value).catch((error) => console.error('Media offer:', error))
      case 'trickle': {
        const { candidate } = JSON.parse(value.candidateInit) as { candidate?: string }
        if (candidate) this.transport?.addCandidate(candidate)
        return
      }
      case 'addTrack':
        return this.addTrack(value)
      case 'mute': {
        const upstream = this.upstreams.get(value.sid)
        if (!upstream) return
        upstream.info.muted = value.muted
        return this.room.tell([this.info()])
      }
      case 'subscription': {
        const sids = [...value.trackSids, ...value.participantTracks.flatMap(({ trackSids }) => trackSids)]
        for (const sid of sids) this.room.subscribe(this, sid, value.subscribe)
        return
      }
      case 'trackSetting':
        for (const sid of value.trackSids) {
          const downstream = this.downstreams.get(sid)
          if (!downstream) continue
          downstream.enable(!value.disabled)
          downstream.quality = value.quality
          this.room.layersChanged(downstream.upstream)
        }
        return
      case 'ping':
        return this.say({ case: 'pong', value: BigInt(Date.now()) })
      case 'pingReq':
        return this.say({
          case: 'pongResp',
          value: { lastPingTimestamp: value.timestamp, timestamp: BigInt(Date.now()) },
        })
      case 'leave':
        return this.room.remove(this)
    }
  }

  /** Takes an offer of the client and answers it. */
  async take({ sdp, id }: SessionDescription): Promise<void> {
    const offer = readOffer(sdp)
    this.transport ??= new Transport(this.identity, offer.remote, {
      rtp: (packet) => this.receive(packet),
      rtcp: (compound) => this.receiveFeedback(compound),
      data: (label, message) => this.room.data(this, label, message),
    })
    const local = await this.transport.ready
    this.offer = offer
    for (const { payloadType, key } of offer.sections.flatMap(({ codecs }) => codecs)) {
      this.codecKeys.set(payloadType, key)
      if (!this.payloadTypes.has(key)) this.payloadTypes.set(key, payloadType)
    }
    this.placeUpstreams(offer)
    this.placeDownstreams(offer)

    const placed = [...this.downstreams.values()].filter(({ mid }) => mid)
    const answer = new SessionDescription({
      type: 'answer',
      sdp: writeAnswer(offer, local, ++this.answers, (section) => this.useOf(section)),
      id,
      midToTrackId: Object.fromEntries(placed.map(({ mid, upstream }) => [mid, upstream.info.sid])),
    })
    this.say({ case: 'answer', value: answer })
    if (placed.length < this.downstreams.size) this.renegotiate()
    for (const upstream of this.upstreams.values())
      if (upstream.mid !== undefined && !upstream.announced) this.room.publish(upstream)
  }

  /** Finds the announced tracks in the sections that send; a track without one has ended. */
  private placeUpstreams({ sections }: Offer): void {
    const sending = sections.filter(({ sends, kind }) => sends && kind !== 'application')
    for (const { mid, kind, cid } of sending) {
      const upstreams = [...this.upstreams.values()]
      const free = upstreams.filter((upstream) => upstream.mid === undefined)
      const taken = upstreams.some((upstream) => upstream.mid === mid)
      const upstream =
        free.find(({ cids }) => cids.includes(cid)) ??
        (taken ? undefined : free.find(({ video }) => video === (kind === 'video')))
      if (!upstream) continue
      upstream.mid = mid
      upstream.info.mid = mid
    }
    for (const upstream of [...this.upstreams.values()])
      if (upstream.mid !== undefined && !sending.some(({ mid }) => mid === upstream.mid))
        this.room.unpublish(upstream)
  }

  private placeDownstreams({ sections }: Offer): void {
    for (const downstream of this.downstreams.values())
      if (downstream.mid === undefined)
        downstream.mid = sections.find((section) => this.fits(section, downstream.upstream.video))?.mid
  }

  /** A section that waits for a track of this kind. */
  private fits({ kind, receives, sends, mid }: Section, video: boolean): boolean {
    return kind === (video ? 'video' : 'audio') && receives && !sends && !this.downstreamAt(mid)
  }
  private downstreamAt(mid: string): Downstream | undefined {
    return [...this.downstreams.values()].find((downstream) => downstream.mid === mid)
  }

  private useOf({ mid }: Section): Use {
    const upstream = [...this.upstreams.values()].find((candidate) => candidate.mid === mid)
    if (upstream) {
      const { disableRed, disableDtx, stereo } = upstream.info
      return { use: 'in', codec: upstream.codec, red: !disableRed, dtx: !disableDtx, stereo }
    }
    const downstream = this.downstreamAt(mid)
    if (!downstream) return { use: 'idle' }
    const { owner, info } = downstream.upstream
    return { use: 'out', stream: `${owner.sid}|${info.sid}`, track: info.sid, ssrc: downstream.ssrc }
  }

  /** Only the client offers, so a changed subscription asks it to, with the sections that are missing. */
  renegotiate(): void {
    if (this.asking) return
    this.asking = true
    setTimeout(() => {
      this.asking = false
      const missing = (video: boolean) => {
        const free = this.offer?.sections.filter((section) => this.fits(section, video)).length ?? 0
        const waiting = [...this.downstreams.values()].filter(
          ({ mid, upstream }) => mid === undefined && upstream.video === video,
        )
        return Math.max(0, waiting.length - free)
      }
      this.say({
        case: 'mediaSectionsRequirement',
        value: { numAudios: missing(false), numVideos: missing(true) },
      })
    }, 10)
  }

  private may(source: TrackSource): boolean {
    return this.permission.canPublish && this.permission.canPublishSources.includes(source)
  }

  /** Changes what this person may publish; what is no longer allowed is taken down. */
  permit(sources: Source[]): void {
    this.permission = permission(sources)
    for (const upstream of [...this.upstreams.values()]) {
      if (this.may(upstream.info.source)) continue
      this.say({ case: 'trackUnpublished', value: { trackSid: upstream.info.sid } })
      this.room.unpublish(upstream)
    }
    this.room.tell([this.info()])
  }

  private addTrack(request: AddTrackRequest): void {
    // The client looks at its permissions itself before it asks.
    if (!this.may(request.source)) return
    const { cid, type, name, muted, width, height, source, layers, simulcastCodecs } = request
    const { disableDtx, disableRed, stereo, stream } = request
    const video = type === TrackType.VIDEO
    const codec = (simulcastCodecs[0]?.codec || 'vp8').toLowerCase()
    const mimeType = video ? `video/${codec.toUpperCase()}` : disableRed ? 'audio/opus' : 'audio/red'
    const info = new TrackInfo({
      sid: newId('TR_'),
      type,
      name,
      muted,
      width,
      height,
      source,
      layers,
      simulcast: layers.length > 1,
      disableDtx,
      disableRed,
      stereo,
      stream,
      mimeType,
      codecs: video ? [{ mimeType, cid, layers }] : [],
    })
    const cids = [cid, ...simulcastCodecs.map((entry) => entry.cid)]
    this.upstreams.set(info.sid, new Upstream(this, info, cids, codec))
    this.say({ case: 'trackPublished', value: { cid, track: info } })
  }

  forget(upstream: Upstream): void {
    this.upstreams.delete(upstream.info.sid)
    for (const ssrc of upstream.streams.keys()) this.upstreamBySsrc.delete(ssrc)
  }

  /** My number of the codec that another participant sends under theirs. */
  payloadTypeOf(sender: Participant, payloadType: number): number | undefined {
    const key = sender.codecKeys.get(payloadType)
    return key === undefined ? undefined : this.payloadTypes.get(key)
  }

  private receive(bytes: Buffer): void {
    const packet = parseRtp(bytes)
    if (!packet || !this.offer) return
    const { ssrc, extensions, seq } = packet
    let upstream = this.upstreamBySsrc.get(ssrc)
    if (!upstream) {
      // Only the first packets of a stream name their section.
      const mid = extensions.get(this.offer.midExtension)?.toString()
      upstream = [...this.upstreams.values()].find((entry) => entry.mid !== undefined && entry.mid === mid)
      if (!upstream) return
      upstream.open(ssrc, extensions.get(this.offer.layerExtension)?.toString() ?? '', seq)
      this.upstreamBySsrc.set(ssrc, upstream)
    }
    upstream.forward(packet)
  }

  private receiveFeedback(compound: Buffer): void {
    for (const feedback of readFeedback(compound)) {
      if (feedback.kind === 'senderReport') {
        this.upstreamBySsrc.get(feedback.ssrc)?.report(feedback.ssrc, feedback.bytes)
        continue
      }
      const downstream = [...this.downstreams.values()].find(({ ssrc }) => ssrc === feedback.ssrc)
      if (feedback.kind === 'lost') for (const seq of feedback.seqs) downstream?.resend(seq)
      else if (downstream?.layer !== undefined) downstream.upstream.askForKeyFrame(downstream.layer)
    }
  }

  /** Puts the person out, or with another action makes the client join afresh. */
  dismiss(reason: DisconnectReason, action = LeaveRequest_Action.DISCONNECT): void {
    this.say({ case: 'leave', value: { reason, action } })
    this.room.remove(this, reason)
  }
}
