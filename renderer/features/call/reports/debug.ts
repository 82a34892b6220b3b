import { useMicLevel } from '#core/call/mic-level.ts'
import { resolveAudioProfile } from '../audio/profile.ts'
import { getLive } from '../engine/live.ts'
import { audioCfg, micPipeline, micTrack } from '../engine/microphone.ts'
import { nativeActive, nativeInfo } from '../screen/native.ts'
import { mediaStats } from './media-stats.ts'

/** The state of the user's microphone, for a look into a running program. */
export function debugInfo() {
  const pipeline = micPipeline()
  const track = micTrack()
  const audio = audioCfg()
  return {
    connected: getLive() !== null,
    hasPipeline: pipeline !== null,
    processor: track?.getProcessor()?.name ?? null,
    senderTrackId: track?.sender?.track?.id ?? null,
    processedTrackId: track?.getProcessor()?.processedTrack?.id ?? null,
    aiUnavailable: pipeline?.aiUnavailable ?? null,
    level: useMicLevel.getState().level,
    meters: pipeline?.meters() ?? null,
    rawTrackSettings: track?.getSourceTrackSettings() ?? null,
    settings: audio ? resolveAudioProfile(audio) : null,
  }
}

Object.assign(window, {
  __kivVoiceDebug: debugInfo,
  __kivMediaStats: mediaStats,
  __kivNativeStream: () => ({ active: nativeActive(), info: nativeInfo() }),
})
