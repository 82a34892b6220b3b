import { LocalAudioTrack, Track } from 'livekit-client'
import { useCall } from '#core/call/store.ts'
import type { MicPipeline } from '../audio/mic-pipeline.ts'
import { activeFxParams, useVoiceFx } from '../audio/voice-fx.ts'
import { FX } from '../identity.ts'
import { deviceLane, isSteady } from './live.ts'

let source: MicPipeline | null = null

/** Publishes the voice with its effect beside the plain one, as long as an effect is on. */
const settle = deviceLane(async (connection) => {
  if (!isSteady(connection)) return
  const { localParticipant } = connection.room
  const published = localParticipant.getTrackPublicationByName(FX)?.track
  const effect = activeFxParams(useVoiceFx.getState()) ? source?.fxTrack() : null
  const wanted = effect && useCall.getState().canPublish.includes('microphone')
  try {
    if (wanted && !published) {
      const track = new LocalAudioTrack(effect.clone(), undefined, true)
      // The client would fill it with the bare microphone whenever the input device changes.
      track.setDeviceId = async () => true
      connection.signal.addEventListener('abort', () => track.stop())
      await localParticipant.publishTrack(track, { source: Track.Source.Microphone, name: FX })
    } else if (!wanted && published) {
      await localParticipant.unpublishTrack(published)
    }
  } catch (error) {
    console.warn('Voz com efeito:', error)
  }
})

export function syncFxTrack(pipeline: MicPipeline | null): Promise<void> {
  source = pipeline
  return settle()
}
