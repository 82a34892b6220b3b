/** How well the call runs, in the terms that the connection panel shows. */
import { Track, type RemoteParticipant, type TrackPublication } from 'livekit-client'
import { useCall, type CallQuality } from '#core/call/store.ts'
import { getLive, type Connection } from '../engine/live.ts'
import { plainMicOf } from '../engine/tiles.ts'
import { screenOwnerId, userIdOf } from '../identity.ts'
import { nativeActive, nativeInfo } from '../screen/native.ts'
import { round, scaled, statsOf, type RawStats } from './media-stats.ts'

export interface VideoRow {
  source: 'screen' | 'camera'
  width: number | null
  height: number | null
  fps: number
  kbps: number | null
  lossPct: number | null
  codec: string | null
  /** Why the sent picture is smaller than it could be. */
  limit?: string | null
}
export interface PeerReport {
  identity: string
  quality: CallQuality
  receiving: VideoRow[]
  audioLossPct: number | null
}
export interface ConnectionReport {
  rttMs: number | null
  availableOutKbps: number | null
  quality: CallQuality
  sending: VideoRow[]
  peers: PeerReport[]
}

interface Sample {
  at: number
  bytes?: number
  lost?: number
  received?: number
}
/** The counters of the last report, from which this one's rates come. They end with their connection. */
const samples = new WeakMap<Connection, Map<string, Sample>>()

/** Two reports closer than this give no rate worth showing. */
const MIN_GAP_MS = 200

class Rates {
  private readonly before: Map<string, Sample>
  private readonly now = performance.now()

  constructor(connection: Connection) {
    this.before = samples.get(connection) ?? new Map()
    samples.set(connection, this.before)
  }

  private swap(key: string, sample: Omit<Sample, 'at'>): Sample | undefined {
    const before = this.before.get(key)
    this.before.set(key, { ...sample, at: this.now })
    return before
  }

  kbps(key: string, bytes: number | undefined): number | null {
    if (bytes === undefined) return null
    const before = this.swap(`bytes ${key}`, { bytes })
    const gap = this.now - (before?.at ?? this.now)
    return gap < MIN_GAP_MS ? null : Math.max(0, Math.round(((bytes - before!.bytes!) * 8) / gap))
  }

  lossPct(key: string, { packetsLost: lost, packetsReceived: received }: RawStats): number | null {
    if (lost === undefined || received === undefined) return null
    const before = this.swap(`loss ${key}`, { lost, received })
    if (!before) return null
    const newlyLost = lost - before.lost!
    const all = newlyLost + received - before.received!
    return all === 0 ? 0 : Math.max(0, round((newlyLost / all) * 100, 1))
  }
}

function pathOf(report: Map<string, RawStats>) {
  const pair = [...report.values()].find(({ type, nominated }) => type === 'candidate-pair' && nominated)
  return {
    rttMs: scaled(pair?.currentRoundTripTime, 1000),
    availableOutKbps: scaled(pair?.availableOutgoingBitrate, 0.001),
  }
}

function rowOf(publication: TrackPublication, stats: RawStats, report: Map<string, RawStats>): VideoRow {
  const mimeType: string | undefined = report.get(stats.codecId)?.mimeType
  return {
    source: publication.source === Track.Source.ScreenShare ? 'screen' : 'camera',
    width: stats.frameWidth ?? null,
    height: stats.frameHeight ?? null,
    fps: Math.round(stats.framesPerSecond ?? 0),
    kbps: null,
    lossPct: null,
    codec: mimeType?.replace(/^video\//, '') ?? null,
  }
}

async function sent(publication: TrackPublication, rates: Rates) {
  const report = await statsOf(publication)
  const rows = [...report.values()]
    .filter(({ type, kind }) => type === 'outbound-rtp' && kind === 'video')
    .map((stats) => ({
      ...rowOf(publication, stats, report),
      kbps: rates.kbps(`out ${stats.id}`, stats.bytesSent),
      limit: (stats.qualityLimitationReason as string | undefined) ?? null,
    }))
  // Of the layers of one picture only the widest counts.
  const widest = rows.reduce<VideoRow | undefined>(
    (best, row) => (!best || (row.width ?? 0) > (best.width ?? 0) ? row : best),
    undefined,
  )
  return { row: widest, ...pathOf(report) }
}

/** The screen that the host's stream engine sends. */
function nativeRow(): VideoRow | undefined {
  const { stats, backend } = nativeInfo() ?? {}
  if (!nativeActive() || !stats) return undefined
  const extra = stats as unknown as { width?: number; height?: number; encodedKbps?: number }
  const rtc = (stats.rtc ?? {}) as { sentFps?: number; sentKbps?: number; limit?: string }
  const limit = rtc.limit?.toLowerCase() ?? 'none'
  return {
    source: 'screen',
    width: extra.width ?? null,
    height: extra.height ?? null,
    fps: Math.round(rtc.sentFps ?? stats.encodedFps ?? 0),
    kbps: Math.round(rtc.sentKbps ?? extra.encodedKbps ?? 0),
    lossPct: null,
    codec: `H264 · ${backend || 'motor nativo'}`,
    limit: limit === 'none' ? null : limit,
  }
}

async function received({ trackPublications }: RemoteParticipant, rates: Rates) {
  const receiving: VideoRow[] = []
  let audioLossPct: number | null = null
  let rttMs: number | null = null
  for (const publication of trackPublications.values()) {
    const report = await statsOf(publication)
    rttMs ??= pathOf(report).rttMs
    for (const stats of report.values()) {
      if (stats.type !== 'inbound-rtp') continue
      const key = `in ${stats.id}`
      const lossPct = rates.lossPct(key, stats)
      const kbps = rates.kbps(key, stats.bytesReceived)
      if (stats.kind === 'video') receiving.push({ ...rowOf(publication, stats, report), kbps, lossPct })
      else if (publication.source === Track.Source.Microphone) audioLossPct = lossPct
    }
  }
  return { receiving, audioLossPct, rttMs }
}

export async function connectionReport(): Promise<ConnectionReport | null> {
  const connection = getLive()
  if (!connection) return null
  const { localParticipant, remoteParticipants } = connection.room
  const { quality, peerQuality } = useCall.getState()
  const rates = new Rates(connection)
  const result: ConnectionReport = { rttMs: null, availableOutKbps: null, quality, sending: [], peers: [] }

  for (const publication of localParticipant.videoTrackPublications.values()) {
    if (publication.isMuted) continue
    const { row, rttMs, availableOutKbps } = await sent(publication, rates)
    if (row) result.sending.push(row)
    result.rttMs ??= rttMs
    result.availableOutKbps ??= availableOutKbps
  }
  const native = nativeRow()
  if (native) result.sending.push(native)

  const peers = new Map<string, PeerReport>()
  // People first, so that the screen of a second connection joins the rows of its owner.
  const participants = [...remoteParticipants.values()]
  const people = participants.filter(({ identity }) => !screenOwnerId(identity))
  const companions = participants.filter(({ identity }) => screenOwnerId(identity))
  for (const participant of [...people, ...companions]) {
    const { receiving, audioLossPct, rttMs } = await received(participant, rates)
    result.rttMs ??= rttMs
    const identity = userIdOf(participant.identity)
    // The user's own second connection is no other person.
    if (identity === localParticipant.identity) continue
    const owner = peers.get(identity)
    if (owner) owner.receiving.push(...receiving)
    else
      peers.set(identity, {
        identity,
        quality: peerQuality[identity] ?? (participant.connectionQuality as CallQuality),
        receiving,
        audioLossPct,
      })
  }
  result.peers = [...peers.values()]

  const microphone = plainMicOf(localParticipant)
  if (result.rttMs === null && microphone) Object.assign(result, pathOf(await statsOf(microphone)))
  return result
}
