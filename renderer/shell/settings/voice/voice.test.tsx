import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { deviceRecord } from '#core/session/settings.ts'
import { useSession } from '#core/session/store.ts'
import { callEngine } from '#features/call/index.ts'
import { type AudioConfig, deviceConfigSchema } from '#shared/host/device-config.ts'
import { press, render, toasts } from '../../../../test/dom.tsx'
import { applyProcessingChange, saveAudioSettings } from './audio-settings.ts'
import { SettingsCameraPreview } from './camera-preview.tsx'
import { DeviceSelect } from './device-select.tsx'
import { PushToTalkKeyField } from './push-to-talk-key.tsx'
import { useMediaDevices } from './use-media-devices.ts'
import { useMicTest } from './use-mic-test.ts'

const pipeline = {
  setInput: vi.fn(async () => {}),
  update: vi.fn(async () => {}),
  monitor: vi.fn(async () => {}),
  close: vi.fn(),
}
vi.mock('#features/call/index.ts', async (original) => ({
  ...(await original<typeof import('#features/call/index.ts')>()),
  openMicPipeline: async () => pipeline,
}))

const track = Object.assign(new EventTarget(), { stop: vi.fn(), getSettings: () => ({}) })
const tracks = () => [track]
const getUserMedia = vi.fn(async (_wanted: MediaStreamConstraints) =>
  Object.assign(new MediaStream(), { getTracks: tracks, getAudioTracks: tracks, getVideoTracks: tracks }),
)
const media = Object.assign(new EventTarget(), { getUserMedia, enumerateDevices: async () => devices })
let devices: Partial<MediaDeviceInfo>[] = []

beforeEach(() => {
  vi.clearAllMocks()
  vi.stubGlobal('navigator', { mediaDevices: media })
  vi.stubGlobal('talvio', {
    config: { set: async (patch: object) => ({ ...useSession.getState().device!, ...patch }) },
    shortcuts: { setPaused: async () => {} },
  })
  deviceRecord.reset(deviceConfigSchema.parse({}))
})
const stored = () => useSession.getState().device!.audio

test('changing one thing of a ready-made profile makes it the user’s own, with all else as it was', async () => {
  deviceRecord.reset({ ...useSession.getState().device!, audio: { ...stored(), inputProfile: 'isolation' } })
  await applyProcessingChange({ noiseSuppressionStrength: 40 })
  expect(stored()).toMatchObject({
    inputProfile: 'custom',
    noiseSuppressionMode: 'ai',
    noiseSuppressionStrength: 40,
    echoCancellation: true,
    autoGainControl: true,
    autoSensitivity: true,
  })
})

test('what can’t be written is used all the same, as the controls show it', async () => {
  const device = { ...useSession.getState().device!, audio: { ...stored(), inputDeviceId: 'headset' } }
  vi.stubGlobal('talvio', {
    config: { set: () => Promise.reject(new Error('disco cheio')), get: async () => device },
  })
  const use = vi.spyOn(callEngine, 'switchDevice').mockResolvedValue(undefined)
  await saveAudioSettings({ inputDeviceId: 'headset' })
  expect(toasts()).toEqual(['Não foi possível salvar: disco cheio'])
  expect([stored().inputDeviceId, use.mock.calls]).toEqual(['headset', [['audioinput', 'headset']]])
})

function MicTest({ change, hearing = false }: { change: Partial<AudioConfig>; hearing?: boolean }) {
  const { error } = useMicTest({ ...stored(), echoCancellation: true, ...change }, hearing)
  return error
}

test('the microphone is opened anew only for what the device itself does', async () => {
  const steps: [Partial<AudioConfig>, boolean, number][] = [
    [{}, false, 1],
    [{ inputVolume: 2, inputSensitivityDb: -30 }, false, 1],
    [{ noiseSuppressionMode: 'ai' }, false, 2],
    [{ noiseSuppressionMode: 'ai', noiseSuppressionStrength: 10 }, false, 2],
    [{ noiseSuppressionMode: 'ai' }, true, 3],
    [{ noiseSuppressionMode: 'ai', inputDeviceId: 'headset' }, true, 4],
  ]
  const { createRoot } = await import('react-dom/client')
  const root = createRoot(document.createElement('div'))
  for (const [change, hearing, opened] of steps) {
    await act(async () => root.render(<MicTest change={change} hearing={hearing} />))
    expect(getUserMedia).toHaveBeenCalledTimes(opened)
  }
  expect(getUserMedia.mock.calls[2]![0].audio).toMatchObject({ echoCancellation: false })
  expect(pipeline.monitor).toHaveBeenLastCalledWith(true, expect.anything())
  await act(async () => root.unmount())
  expect(track.stop).toHaveBeenCalledTimes(4)
  expect(pipeline.close).toHaveBeenCalledTimes(4)
})

test('a microphone that can’t be opened leaves nothing running and says why', async () => {
  getUserMedia.mockRejectedValueOnce(new Error('em uso'))
  const host = await render(<MicTest change={{}} />)
  expect(host.textContent).toBe('em uso')
  expect(pipeline.close).toHaveBeenCalledOnce()
})

test('a microphone that could not be opened is tried again: at the next test, and when one is plugged in', async () => {
  const { createRoot } = await import('react-dom/client')
  const host = document.createElement('div')
  const root = createRoot(host)
  // The test asks nothing else of the device, so the same request has to go out again.
  const show = (hearing: boolean) =>
    act(async () => root.render(<MicTest change={{ echoCancellation: false }} hearing={hearing} />))
  getUserMedia.mockRejectedValueOnce(new Error('em uso')).mockRejectedValueOnce(new Error('sem nenhum'))
  await show(false)
  await show(true)
  expect(host.textContent).toBe('sem nenhum')
  await act(async () => media.dispatchEvent(new Event('devicechange')))
  await act(async () => media.dispatchEvent(new Event('devicechange')))
  expect([host.textContent, getUserMedia.mock.calls.length]).toEqual(['', 3])
  await act(async () => track.dispatchEvent(new Event('ended')))
  expect(getUserMedia).toHaveBeenCalledTimes(4)
  // What the list names is what is heard.
  devices = [{ kind: 'audioinput', deviceId: 'default' }]
  await act(async () => media.dispatchEvent(new Event('devicechange')))
  expect(getUserMedia).toHaveBeenCalledTimes(5)
  await act(async () => root.unmount())
})

function Microphones() {
  const found = useMediaDevices()
  return <DeviceSelect kind="audioinput" value="velho" onChange={() => {}} devices={found.devices} />
}

test('the preview opens the chosen camera, not just any, and leaves it alone while a call uses it', async () => {
  const inSight = vi.fn(function (tell: (entries: object[]) => void) {
    return { observe: () => tell([{ isIntersecting: true }]), disconnect: () => {} }
  })
  vi.stubGlobal('IntersectionObserver', inSight)
  await render(<SettingsCameraPreview deviceId="desk" />)
  expect(getUserMedia.mock.lastCall![0].video).toMatchObject({ deviceId: { exact: 'desk' } })
  await act(async () => useCall.setState({ cameraOn: true }))
  expect([getUserMedia.mock.calls.length, track.stop.mock.calls.length]).toEqual([1, 1])
})

test('nameless devices are asked for once; stand-ins are no devices, and a missing one is named', async () => {
  devices = [
    { kind: 'audioinput', deviceId: 'default', label: '' },
    { kind: 'audioinput', deviceId: 'a', label: '' },
    { kind: 'videoinput', deviceId: 'c', label: '' },
  ]
  const host = await render(<Microphones />)
  devices = [...devices, { kind: 'audioinput', deviceId: 'b', label: 'Fone' }]
  await act(async () => media.dispatchEvent(new Event('devicechange')))
  expect(getUserMedia.mock.calls).toEqual([[{ audio: true }], [{ video: true }]])
  expect([...host.querySelectorAll('option')].map((option) => option.textContent)).toEqual([
    'Padrão do Windows',
    'Dispositivo sem nome',
    'Fone',
    'Dispositivo desconectado',
  ])
})

test('the key chosen for talking goes to the user’s own shortcut, which would go before it, and does nothing else', async () => {
  const own = { id: 'a', action: 'ptt', enabled: true, vk: 5, label: 'MOUSE4' } as const
  const mute = { id: 'b', action: 'toggleMute', enabled: true, vk: 71, label: 'G' } as const
  const device = useSession.getState().device!
  const customList = [{ ...own, modifiers: { ctrl: true } }, mute]
  deviceRecord.reset({ ...device, shortcuts: { ...device.shortcuts, customList } })
  const field = (await render(<PushToTalkKeyField />)).querySelector('input')!
  expect(field.value).toBe('MOUSE4')
  await act(async () => field.focus())
  await press('g', { code: 'KeyG' })
  expect(field.value).toBe('G')
  expect(useSession.getState().device!.shortcuts.customList).toEqual([
    { ...own, vk: 71, label: 'G' },
    { ...mute, enabled: false },
  ])
  expect(toasts().at(-1)).toBe('O atalho "Ativar/desativar microfone" usava essa tecla e foi desligado')
})

test.each([
  ['Alt Gr', ['keydown ControlLeft', 'keydown AltRight', 'keyup ControlLeft', 'keyup AltRight']],
  ['Ctrl esquerdo', ['keydown ControlLeft', 'keyup ControlLeft']],
])('%s opens the microphone, as Windows sends it', async (label, events) => {
  const field = (await render(<PushToTalkKeyField />)).querySelector('input')!
  await act(async () => field.focus())
  for (const [type, code] of events.map((event) => event.split(' '))) {
    await act(async () => {
      document.activeElement!.dispatchEvent(new KeyboardEvent(type!, { code, bubbles: true }))
    })
  }
  expect(useSession.getState().device!.shortcuts.pushToTalk?.label).toBe(label)
})
