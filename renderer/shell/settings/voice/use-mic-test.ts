import { useEffect, useEffectEvent, useState } from 'react'
import { type GateLevel, useMicLevel } from '#core/call/mic-level.ts'
import { useCall } from '#core/call/store.ts'
import { createStore } from '#core/state/store.ts'
import {
  callEngine,
  micConstraints,
  microphoneInstead,
  type MicPipeline,
  type MicSettings,
  openMicPipeline,
  openUserMedia,
  resolveAudioProfile,
} from '#features/call/index.ts'
import type { AudioConfig } from '#shared/host/device-config.ts'
import { deviceFault } from './device-fault.ts'

/** Who tests shouldn't have to hold a key; and an echo canceller would take away what they want to hear. */
function testSettings(audio: AudioConfig, hearing: boolean): MicSettings {
  const settings = resolveAudioProfile(audio)
  return {
    ...settings,
    gate: settings.gate === 'ptt' ? 'auto' : settings.gate,
    echoCancellation: settings.echoCancellation && !hearing,
  }
}

/** Apart from the test's own state, so that twenty reports a second redraw the meters alone. */
const useTestLevel = createStore<{ level: GateLevel | null }>(() => ({ level: null }))

/** Something of the tested microphone's level; during a call that is the call's own. */
export function useTestedLevel<T>(select: (level: GateLevel | null) => T): T {
  const inCall = useCall(({ status }) => status === 'connected')
  const ofCall = useMicLevel((mic) => select(mic.level))
  const ofTest = useTestLevel((test) => select(test.level))
  return inCall ? ofCall : ofTest
}

interface MicTest {
  /** Why the microphone can't be heard. */
  error: string | null
  inCall: boolean
}

/** Reports the microphone's level while the caller is on screen; with `hearing` the user also hears themselves. */
export function useMicTest(audio: AudioConfig | null, hearing: boolean): MicTest {
  const inCall = useCall(({ status }) => status === 'connected')
  const callReports = useMicLevel((mic) => mic.level !== null)
  const [pipeline, setPipeline] = useState<MicPipeline | null>(null)
  const [error, setError] = useState<string | null>(null)
  const [turn, setTurn] = useState(0)
  const openAgain = () => setTurn((now) => now + 1)

  const settings = audio && testSettings(audio, hearing)
  // Only what the device itself does needs it opened anew.
  const capture =
    settings && !inCall
      ? JSON.stringify(micConstraints({ ...settings, deviceId: audio.inputDeviceId }))
      : null
  const open = useEffectEvent(async (signal: AbortSignal) => {
    const opened = await openMicPipeline(settings!)
    if (signal.aborted) return opened.close()
    signal.addEventListener('abort', () => opened.close())
    opened.onLevel = (next) => {
      if (!signal.aborted) useTestLevel.setState({ level: next })
    }
    const stream = await openUserMedia({ audio: JSON.parse(capture!) }, signal)
    const track = stream.getAudioTracks()[0]!
    track.addEventListener('ended', openAgain, { signal })
    const look = async () => {
      if (await microphoneInstead(track, audio!.inputDeviceId)) openAgain()
    }
    navigator.mediaDevices.addEventListener('devicechange', look, { signal })
    await opened.setInput(track)
    if (signal.aborted) return
    setPipeline(opened)
    setError(null)
  })
  useEffect(() => {
    if (!capture) return
    const end = new AbortController()
    const run = async () => {
      try {
        await open(end.signal)
      } catch (failure) {
        if (end.signal.aborted) return
        setError(deviceFault(failure))
        end.abort()
      }
    }
    void run()
    return () => {
      end.abort()
      setPipeline(null)
      useTestLevel.setState({ level: null })
    }
  }, [capture, turn])

  // Another program may have let go of the microphone, or it was only plugged in now.
  const [wasHearing, setWasHearing] = useState(hearing)
  if (hearing !== wasHearing) {
    setWasHearing(hearing)
    if (error !== null) openAgain()
  }
  useEffect(() => {
    if (error === null) return
    const end = new AbortController()
    navigator.mediaDevices?.addEventListener('devicechange', openAgain, { signal: end.signal })
    return () => end.abort()
  }, [error])

  const processing = JSON.stringify(settings)
  useEffect(() => {
    const changes = JSON.parse(processing) as MicSettings | null
    if (changes) void pipeline?.update(changes)
  }, [pipeline, processing])

  // The call opens its own one with the microphone, and reports levels from then on.
  const heard = inCall ? (callReports ? callEngine.micPipeline() : null) : pipeline
  const volume = audio?.outputVolume
  const sinkId = audio?.outputDeviceId
  useEffect(() => {
    if (!hearing) return
    heard
      ?.monitor(true, { volume, sinkId })
      .catch((failure: unknown) => setError(`retorno: ${deviceFault(failure)}`))
  }, [hearing, heard, volume, sinkId])
  useEffect(() => {
    if (hearing && heard) return () => void heard.monitor(false).catch(() => {})
  }, [hearing, heard])

  return { error, inCall }
}
