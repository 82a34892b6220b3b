import { Room, setLogLevel, VideoPreset, type RoomOptions } from 'livekit-client'
import { playOnChosenOutput } from '#core/sound/chosen-output.ts'
import { SCREEN_QUALITY } from '../screen/presets.ts'
import { chosenVideoCodec } from './codec.ts'
import { audioCfg, captureOptions } from './microphone.ts'

const { bitrate, fps } = SCREEN_QUALITY['1080p30']

/** What the others are heard through. */
export function openOutput(): AudioContext {
  const context = new AudioContext({ latencyHint: 'interactive' })
  void playOnChosenOutput(context)
  return context
}

// Otherwise it tells the console of every step.
setLogLevel('warn')

export function createRoom(audioContext: AudioContext): Room {
  const audio = audioCfg()
  const options: RoomOptions = {
    // Which pictures are received, and how large, the engine decides alone.
    adaptiveStream: false,
    dynacast: true,
    disconnectOnPageLeave: true,
    // Clips alone come this way, and each stream stays in memory until its end comes.
    dataStream: { maxOpenStreamsPerParticipant: 1 },
    webAudioMix: { audioContext },
    audioCaptureDefaults: captureOptions(),
    videoCaptureDefaults: {
      deviceId: audio?.videoDeviceId ?? undefined,
      resolution: { width: 1920, height: 1080, frameRate: 30 },
    },
    audioOutput: { deviceId: audio?.outputDeviceId ?? undefined },
    publishDefaults: {
      simulcast: true,
      dtx: true,
      red: true,
      videoCodec: chosenVideoCodec,
      videoEncoding: { maxBitrate: 3_000_000, maxFramerate: 30, priority: 'high' },
      // The browser takes the priority of the whole picture from its smallest layer.
      videoSimulcastLayers: [new VideoPreset(640, 360, 450_000, 24, 'high')],
      screenShareEncoding: { maxBitrate: bitrate, maxFramerate: fps, priority: 'high' },
      degradationPreference: 'balanced',
    },
  }
  // The others then pack nothing that they send: a few packed bytes may swell to fill the memory.
  return Object.assign(new Room(options), { getClientInfoCapabilities: () => [] })
}

/** What ends a new room for good, however far it has come by then. */
export function closerOf(room: Room): () => Promise<void> {
  const { engine } = room as unknown as { engine: { pcManager?: { close: () => Promise<void> } } }
  return async () => {
    await room.disconnect(true).catch(() => {})
    // Until the media server has answered, the client leaves it open, and the browser keeps it as long as the page.
    await engine.pcManager?.close()
  }
}
