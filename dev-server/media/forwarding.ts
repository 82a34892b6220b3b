/** The way of a track: one Upstream per published track, one Downstream per person who receives it. */
import { TrackType, VideoQuality, type TrackInfo } from '@livekit/protocol'
import type { Participant } from './participant.ts'
import { askForKeyFrame, forwardedReport, startsKeyFrame, writeRtp, type Received, type Rtp } from './rtp.ts'

/** From the smallest picture to the largest, as the client names them. */
const LAYERS = ['q', 'h', 'f']
const LAYER_ALIVE_MS = 1_500
const KEY_FRAME_EVERY_MS = 300
const KEPT_PACKETS = 512

interface Stream extends Received {
  layer: string
  seenAt: number
  askedAt: number
}

export class Upstream {
  readonly owner: Participant
  readonly info: TrackInfo
  /** The client's ids of this track. */
  readonly cids: string[]
  readonly codec: string
  /** The section of the owner's connection that it comes through. */
  mid?: string
  /** The others know of it. */
  announced = false
  /** The best quality that the owner was told to send. */
  wanted = -2
  settling?: NodeJS.Timeout
  readonly downstreams = new Set<Downstream>()
  readonly streams = new Map<number, Stream>()

  constructor(owner: Participant, info: TrackInfo, cids: string[], codec: string) {
    this.owner = owner
    this.info = info
    this.cids = cids
    this.codec = codec
  }

  get video(): boolean {
    return this.info.type === TrackType.VIDEO
  }

  /** The layer for somebody who asks for a quality: the best one alive that is not above it. */
  layerFor(quality: VideoQuality): string {
    const now = Date.now()
    const streams = [...this.streams.values()]
    const alive = LAYERS.filter((layer) =>
      streams.some((stream) => stream.layer === layer && now - stream.seenAt < LAYER_ALIVE_MS),
    )
    return alive.filter((layer) => LAYERS.indexOf(layer) <= quality).pop() ?? alive[0] ?? ''
  }

  askForKeyFrame(layer: string): void {
    if (!this.video) return
    for (const stream of this.streams.values()) {
      if (stream.layer !== layer || Date.now() - stream.askedAt < KEY_FRAME_EVERY_MS) continue
      stream.askedAt = Date.now()
      this.owner.transport?.send(askForKeyFrame(stream.ssrc))
    }
  }

  open(ssrc: number, layer: string, seq: number): void {
    this.streams.set(ssrc, { ssrc, layer, highest: seq, reported: 0, reportedAt: 0, seenAt: 0, askedAt: 0 })
  }

  forward(packet: Rtp): void {
    const stream = this.streams.get(packet.ssrc)
    if (!stream) return
    stream.seenAt = Date.now()
    if (((packet.seq - stream.highest) & 0xffff) < 0x8000) {
      const wrapped = packet.seq < (stream.highest & 0xffff) ? 0x10000 : 0
      stream.highest = ((stream.highest & 0xffff0000) >>> 0) + wrapped + packet.seq
    }
    for (const downstream of this.downstreams) downstream.push(packet, stream.layer)
  }

  report(ssrc: number, report: Buffer): void {
    const stream = this.streams.get(ssrc)
    if (!stream) return
    stream.reported = report.readUInt32BE(10)
    stream.reportedAt = Date.now()
    for (const { layer, receiver, ssrc: to, timestampOffset } of this.downstreams)
      if (layer === stream.layer) receiver.transport?.send(forwardedReport(report, to, timestampOffset))
  }
}

export class Downstream {
  readonly upstream: Upstream
  readonly receiver: Participant
  readonly ssrc = 1 + Math.floor(Math.random() * 0xfffffffe)
  /** The section of the receiver's connection that it goes through. */
  mid?: string
  enabled = true
  quality = VideoQuality.HIGH
  /** The layer that flows now; none before the first packet and while disabled. */
  layer?: string
  timestampOffset = 0
  private seqOffset = 0
  private last?: { seq: number; timestamp: number; at: number }
  private readonly sent: Buffer[] = []

  constructor(upstream: Upstream, receiver: Participant) {
    this.upstream = upstream
    this.receiver = receiver
  }

  push(packet: Rtp, layer: string): void {
    if (!this.mid || !this.enabled) return
    if (layer !== this.layer && !this.changeTo(layer, packet)) return
    const payloadType = this.receiver.payloadTypeOf(this.upstream.owner, packet.payloadType)
    if (payloadType === undefined) return
    const seq = (packet.seq + this.seqOffset) & 0xffff
    const timestamp = (packet.timestamp + this.timestampOffset) >>> 0
    const out = writeRtp(packet, { payloadType, ssrc: this.ssrc, seq, timestamp })
    this.last = { seq, timestamp, at: Date.now() }
    if (this.upstream.video) this.sent[seq % KEPT_PACKETS] = out
    this.receiver.transport?.send(out)
  }

  /** Goes on with another layer as if it were the same stream; false while it can't yet. */
  private changeTo(layer: string, packet: Rtp): boolean {
    const { video, codec } = this.upstream
    if (layer !== this.upstream.layerFor(this.quality)) return false
    if (video && !startsKeyFrame(codec, packet)) {
      this.upstream.askForKeyFrame(layer)
      return false
    }
    this.layer = layer
    if (this.last) {
      const passed = Math.max(1, Date.now() - this.last.at) * (video ? 90 : 48)
      this.seqOffset = this.last.seq + 1 - packet.seq
      this.timestampOffset = this.last.timestamp + passed - packet.timestamp
    }
    return true
  }

  resend(seq: number): void {
    const packet = this.sent[seq % KEPT_PACKETS]
    if (packet?.readUInt16BE(2) === seq) this.receiver.transport?.send(packet)
  }

  enable(on: boolean): void {
    if (on === this.enabled) return
    this.enabled = on
    this.layer = undefined
  }
}
