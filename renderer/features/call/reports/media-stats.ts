/** Everything measurable about the call's pictures, for the log and for whoever looks for a fault. */
import type { RemoteTrackPublication, TrackPublication } from 'livekit-client'
import { getLive } from '../engine/live.ts'
import { userIdOf } from '../identity.ts'

/** An entry of a WebRTC statistics report. Which fields it has depends on its type and on the browser. */
export interface RawStats {
  id: string
  type: string
  [field: string]: any
}

type Entry = Omit<RawStats, 'id'>

export async function statsOf({ track }: TrackPublication): Promise<Map<string, RawStats>> {
  const source = track as { getRTCStatsReport?: () => Promise<unknown> } | undefined
  const report = await source?.getRTCStatsReport?.().catch(() => undefined)
  return (report as Map<string, RawStats> | undefined) ?? new Map()
}

export const round = (value: number, decimals = 0): number => {
  const factor = 10 ** decimals
  return Math.round(value * factor) / factor
}

/** A measure in another unit, whole; null when the browser doesn't tell it. */
export const scaled = (value: unknown, factor: number): number | null =>
  typeof value === 'number' ? Math.round(value * factor) : null

function entryOf(stats: RawStats, report: Map<string, RawStats>): Entry | undefined {
  if (stats.type === 'media-source' && stats.kind === 'video')
    return { type: 'source', fps: stats.framesPerSecond, w: stats.width, h: stats.height }
  if (stats.type === 'candidate-pair' && stats.nominated) {
    const local = report.get(stats.localCandidateId)
    const remote = report.get(stats.remoteCandidateId)
    return {
      type: 'pair',
      out: stats.availableOutgoingBitrate,
      in: stats.availableIncomingBitrate,
      rtt: stats.currentRoundTripTime,
      route: `${local?.candidateType}/${local?.protocol} → ${remote?.candidateType}/${remote?.protocol}:${remote?.port}`,
    }
  }
  if (stats.kind !== 'video' || !['outbound-rtp', 'inbound-rtp'].includes(stats.type)) return undefined
  return {
    type: stats.type,
    rid: stats.rid,
    codec: report.get(stats.codecId)?.mimeType,
    w: stats.frameWidth,
    h: stats.frameHeight,
    fps: stats.framesPerSecond,
    bytes: stats.bytesSent ?? stats.bytesReceived,
    ts: stats.timestamp,
    targetBitrate: stats.targetBitrate,
    limit: stats.qualityLimitationReason,
    limitDurations: stats.qualityLimitationDurations,
    encoder: stats.encoderImplementation,
    decoder: stats.decoderImplementation,
    powerEfficient: stats.powerEfficientEncoder ?? stats.powerEfficientDecoder,
    dropped: stats.framesDropped,
    received: stats.framesReceived,
    decoded: stats.framesDecoded,
    freezes: stats.freezeCount,
    freezeSec: stats.totalFreezesDuration,
    pauses: stats.pauseCount,
    pauseSec: stats.totalPausesDuration,
    keyframesDecoded: stats.keyFramesDecoded,
    lost: stats.packetsLost,
    nack: stats.nackCount,
    pli: stats.pliCount,
    encodeMs: stats.framesEncoded
      ? round((stats.totalEncodeTime * 1000) / stats.framesEncoded, 1)
      : undefined,
    scalability: stats.scalabilityMode,
  }
}

async function entriesOf(publication: TrackPublication): Promise<Entry[]> {
  const report = await statsOf(publication)
  return [...report.values()].flatMap((stats) => entryOf(stats, report) ?? [])
}

export interface RemoteVideoStats {
  layerWanted: unknown
  dims: unknown
  stats: Entry[]
}

/** By source for the user's own pictures, by `<user id>:<source>` for the others'. */
export async function mediaStats(): Promise<{
  local: Record<string, Entry[]>
  remote: Record<string, RemoteVideoStats>
} | null> {
  const room = getLive()?.room
  if (!room) return null
  const local: Record<string, Entry[]> = {}
  const remote: Record<string, RemoteVideoStats> = {}
  for (const publication of room.localParticipant.videoTrackPublications.values())
    local[publication.source] = await entriesOf(publication)
  for (const { identity, videoTrackPublications } of room.remoteParticipants.values())
    for (const publication of videoTrackPublications.values() as Iterable<RemoteTrackPublication>)
      remote[`${userIdOf(identity)}:${publication.source}`] = {
        layerWanted: publication.videoQuality,
        dims: publication.dimensions,
        stats: await entriesOf(publication),
      }
  return { local, remote }
}
