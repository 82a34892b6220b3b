import type { LocalTrack } from 'livekit-client'
import { diagLog } from '../reports/diag-log.ts'
import { round, scaled } from '../reports/media-stats.ts'

const EVERY_MS = 2_000

type Sample = RTCOutboundRtpStreamStats & { encoderImplementation?: string; powerEfficientEncoder?: boolean }

function sending(now: Sample, before: Sample | undefined): Record<string, unknown> {
  const facts = {
    encoder: now.encoderImplementation,
    hardware: now.powerEfficientEncoder,
    width: now.frameWidth,
    height: now.frameHeight,
    fps: now.framesPerSecond,
    limit: now.qualityLimitationReason,
    targetKbps: now.targetBitrate === undefined ? undefined : Math.round(now.targetBitrate / 1000),
    keyframesTotal: now.keyFramesEncoded,
    pli: now.pliCount,
    nack: now.nackCount,
    codec: now.codecId,
  }
  if (!before) return facts
  const since = (field: 'bytesSent' | 'framesEncoded' | 'totalEncodeTime' | 'keyFramesEncoded') =>
    (now[field] ?? 0) - (before[field] ?? 0)
  const seconds = Math.max(0.001, (now.timestamp - before.timestamp) / 1000)
  const frames = since('framesEncoded')
  return {
    ...facts,
    sentKbps: Math.round((since('bytesSent') * 8) / seconds / 1000),
    encodedFps: round(frames / seconds, 1),
    encodeMs: frames ? round((since('totalEncodeTime') * 1000) / frames, 1) : 0,
    keyframes: since('keyFramesEncoded'),
  }
}

/** Notes every two seconds how well the page sends the screen, for whoever looks into a bad share later. */
export function startBasicStats(track: LocalTrack, signal: AbortSignal): void {
  let before: Sample | undefined
  const timer = setInterval(async () => {
    const report = await track.getRTCStatsReport().catch(() => undefined)
    if (signal.aborted) return
    let record: Record<string, unknown> = {}
    for (const entry of (report as Map<string, { type: string }> | undefined)?.values() ?? []) {
      if (entry.type === 'outbound-rtp') {
        const now = entry as Sample
        record = { ...record, ...sending(now, before) }
        before = now
      }
      const pair = entry as RTCIceCandidatePairStats
      if (entry.type === 'candidate-pair' && pair.nominated)
        record = {
          ...record,
          rttMs: scaled(pair.currentRoundTripTime, 1000),
          availableOutKbps: scaled(pair.availableOutgoingBitrate, 0.001),
        }
    }
    if (Object.keys(record).length) diagLog({ t: 'basic_stats', ...record })
  }, EVERY_MS)
  signal.addEventListener('abort', () => clearInterval(timer))
}
