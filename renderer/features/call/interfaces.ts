/**
 * What the call's engine asks of the rooms beside it. Each of them is one module that exports these names:
 *
 * - `audio/mic-pipeline.ts`: `MicPipeline`, `resolveAudioProfile`, `micConstraints`
 * - `audio/voice-fx.ts`: `useVoiceFx`, `activeFxParams` (light: panels outside a call use it too)
 * - `audio/speaking-monitor.ts`: `SpeakingMonitor`; `audio/echo-probe.ts`: `EchoProbe`
 * - `clips/index.ts`: the functions of `Clips`
 * - `reports/diag-log.ts`: `diagLog`
 */
import type { Room } from 'livekit-client'
import type { MicLevel } from '#core/call/mic-level.ts'
import type { AudioConfig } from '#shared/host/device-config.ts'

export interface MicSettings {
  /** Gain, 0 to 2. */
  inputVolume: number
  noise: 'ai' | 'standard' | 'off'
  /** 0 to 100, for `ai`. */
  noiseStrength: number
  echoCancellation: boolean
  autoGainControl: boolean
  gate: 'open' | 'auto' | 'manual' | 'ptt'
  /** dBFS, for the gate `manual`. */
  thresholdDb: number
}

export interface MicPipeline {
  /** Rejects when the gate can't be loaded. */
  readonly ready: Promise<void>
  /** The processed voice. */
  readonly track: MediaStreamTrack
  /** The denoiser could not be loaded. */
  readonly aiUnavailable: boolean
  /** Receives every report of the gate. */
  onLevel: (level: MicLevel) => void
  onTrouble: (event: string, detail: string) => void
  setInput(track: MediaStreamTrack): Promise<void>
  /** The voice with its effect; none when effects could not be built. */
  fxTrack(): MediaStreamTrack | null
  update(settings: Partial<MicSettings>): Promise<void>
  /** Opens or closes both outputs at once, without touching what is published. */
  setSending(on: boolean): void
  setPtt(held: boolean): void
  monitor(on: boolean, options?: { volume?: number; sinkId?: string | null }): Promise<void>
  meters(): Record<string, number>
  close(): void
}
export type MicPipelineClass = new (settings: MicSettings) => MicPipeline

export type ResolveAudioProfile = (audio: AudioConfig) => MicSettings
export type MicConstraints = (settings: MicSettings & { deviceId?: string | null }) => MediaTrackConstraints

export interface SpeakingMonitor {
  add(identity: string, track: MediaStreamTrack): void
  remove(identity: string): void
  close(): void
}
export type SpeakingMonitorClass = new (
  onChange: (identity: string, speaking: boolean) => void,
) => SpeakingMonitor

export interface EchoPair {
  via: 'tela' | 'microfone'
  from: string
  voice: string
  corr: number
  lagMs: number
}
export interface EchoProbe {
  /** Keys are `tela:<user id>` and `voz:<participant identity>`. */
  sync(tracks: Map<string, MediaStreamTrack>): void
  check(me: string): EchoPair[]
  close(): void
}
export type EchoProbeClass = new () => EchoProbe

/** The clip recorder and the clips that travel through a call. None of these load the call's library. */
export interface Clips {
  /** Starts the recorder, once; one that runs is left alone. */
  startClips(): Promise<void>
  /**
   * The call's room once it is connected, null when the call has ended. A recorder of the application window goes on
   * without a room, one of the call alone stops; the clips that others send are received from here on.
   */
  setClipRoom(room: Room | null): void
  /** The window is in the background, so it shows nothing worth recording. */
  setClipsHidden(hidden: boolean): void
  /** A recorder runs. */
  recording(): boolean
  setClipsEnabled(on: boolean): void
  clipBufferedSeconds(): number
  makeClip(): Promise<{ blob: Blob; seconds: number; mime: string }>
  mixIntoClip(track: MediaStreamTrack): void
  shareClip(blob: Blob, name: string, seconds: number): Promise<void>
}

/** Keeps one technical record; never fails. */
export type DiagLog = (record: { t: string } & Record<string, unknown>) => void
