import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
import { useSession } from '#core/session/store.ts'
import { registerDialog } from '#core/ui/dialogs/dialogs.ts'
import { ModalHost } from '#core/ui/dialogs/modal-host.tsx'
import { type MenuSliderProps, useUi } from '#core/ui/store.ts'
import { deviceConfigSchema } from '#shared/host/device-config.ts'
import type { User } from '#shared/protocol/records.ts'
import { click, render } from '../../../../test/dom.tsx'
import { callEngine } from '../door.ts'
import { startCall } from '../start-call.ts'
import { CameraPreview } from './camera-preview.tsx'
import { openCameraMenu } from './camera-menu.ts'
import { toggleCamera } from './camera.ts'
import { useOwnSilence } from '../preferences.ts'
import { openScreenMenu } from './screen.ts'
import { streamMenuItems } from './stream-menu.ts'

const kinds = () => useUi.getState().modals.map(({ kind }) => kind)
const menu = () =>
  useUi
    .getState()
    .contextMenu!.items.map((item) =>
      'label' in item ? ('checked' in item && item.checked ? `✓ ${item.label}` : item.label) : '—',
    )

beforeEach(() => {
  const set = async (change: object) => ({ ...useSession.getState().device, ...change })
  vi.stubGlobal('talvio', { config: { set } })
  useSession.setState({ user: { id: '1' } as User, device: deviceConfigSchema.parse({}) })
  useCall.setState({ channelId: 'c', cameraOn: false, screenOn: false })
  useUi.getState().closeAllModals()
})

test('the camera shows itself to its owner first, unless they want it otherwise', () => {
  const setCamera = vi.spyOn(callEngine, 'setCamera').mockResolvedValue(undefined)
  toggleCamera()
  expect(kinds()).toEqual(['cameraPreview'])
  useUi.getState().closeAllModals()
  // A video call with whom one talks already adds the picture.
  useCall.setState({ status: 'connected' })
  void startCall('c', true)
  expect(kinds()).toEqual(['cameraPreview'])
  localStorage.setItem('kiv.cameraPreview', 'off')
  toggleCamera()
  localStorage.clear()
  useCall.setState({ cameraOn: true })
  toggleCamera()
  expect(setCamera.mock.calls).toEqual([[true], [false]])
  expect(kinds()).toEqual(['cameraPreview'])
})

test('the preview gives the camera back before the call opens it', async () => {
  vi.useFakeTimers()
  const track = Object.assign(new EventTarget(), { stop: vi.fn() })
  const getUserMedia = vi.fn(async ({ video }: MediaStreamConstraints) => {
    // The chosen camera was unplugged.
    if ((video as MediaTrackConstraints).deviceId) throw new DOMException('', 'OverconstrainedError')
    return Object.assign(new MediaStream(), { getTracks: () => [track], getVideoTracks: () => [track] })
  })
  vi.stubGlobal('navigator', { mediaDevices: { getUserMedia } })
  const { device } = useSession.getState()
  useSession.setState({ device: { ...device!, audio: { ...device!.audio, videoDeviceId: 'gone' } } })
  const setCamera = vi.spyOn(callEngine, 'setCamera').mockResolvedValue(undefined)

  function Shown() {
    return useUi((ui) => ui.modals.length > 0) && <CameraPreview />
  }
  toggleCamera()
  await render(<Shown />)
  expect(getUserMedia).toHaveBeenCalledTimes(2)
  const [box] = document.querySelectorAll<HTMLInputElement>('.modal input')
  await act(async () => box!.click())
  await act(async () => document.querySelector<HTMLButtonElement>('.modal [type=submit]')!.click())
  expect(track.stop).toHaveBeenCalled()
  expect(setCamera).not.toHaveBeenCalled()
  vi.advanceTimersByTime(150)
  expect(setCamera).toHaveBeenCalledWith(true)
  expect(localStorage.getItem('kiv.cameraPreview')).toBe('off')
})

test('a camera that was busy can be tried again, and another one chosen: its picture is shown', async () => {
  const track = new EventTarget()
  const stream = Object.assign(new MediaStream(), { getTracks: () => [], getVideoTracks: () => [track] })
  const busy = new DOMException('', 'NotReadableError')
  const getUserMedia = vi.fn().mockRejectedValueOnce(busy).mockRejectedValueOnce(busy)
  vi.stubGlobal('navigator', { mediaDevices: { getUserMedia: getUserMedia.mockResolvedValue(stream) } })
  await render(<CameraPreview />)
  await click('Tentar novamente')
  expect(getUserMedia).toHaveBeenCalledTimes(2)
  expect(document.querySelector('.modal [role=alert]')?.textContent).toBe(
    'Não deu para abrir a câmera: provavelmente está em uso por outro aplicativo. Feche-o e tente de novo.',
  )
  const { device } = useSession.getState()
  await act(async () =>
    useSession.setState({ device: { ...device!, audio: { ...device!.audio, videoDeviceId: 'b' } } }),
  )
  expect(document.querySelector('video')!.srcObject).toBe(stream)
  getUserMedia.mockRejectedValueOnce(busy)
  await act(async () => track.dispatchEvent(new Event('ended')))
  expect(document.querySelector('.modal [role=alert]')).not.toBeNull()
})

test.each([null, 'other'])('the preview goes with the call, also into another one: %s', async (channelId) => {
  vi.stubGlobal('navigator', { mediaDevices: { getUserMedia: () => new Promise(() => {}) } })
  registerDialog('cameraPreview', CameraPreview)
  toggleCamera()
  await render(<ModalHost />)
  expect(kinds()).toEqual(['cameraPreview'])
  await act(async () => useCall.setState({ channelId }))
  expect(kinds()).toEqual([])
})

test('the menus mark what is chosen', async () => {
  const button = document.createElement('button')
  const cameras = vi.spyOn(callEngine, 'listCameras')
  cameras.mockResolvedValueOnce([
    { deviceId: 'a', label: 'Frontal' },
    { deviceId: 'b', label: 'Mesa' },
  ])
  await openCameraMenu(button)
  const always = 'Sempre mostrar antes de ligar'
  expect(menu()).toEqual(['✓ Frontal', 'Mesa', '—', 'Ligar câmera', `✓ ${always}`])
  const last = useUi.getState().contextMenu!.items.at(-1)
  if (last && 'onClick' in last) last.onClick()
  cameras.mockRejectedValueOnce(new Error())
  await openCameraMenu(button)
  expect(menu()).toEqual(['Nenhuma câmera encontrada', '—', 'Ligar câmera', always])

  useCall.setState({ screenOn: true })
  openScreenMenu(button)
  expect(menu().slice(0, 5)).toEqual([
    'Trocar tela ou janela…',
    'Parar compartilhamento',
    '—',
    '1080p · 60 fps',
    '✓ 1080p · 30 fps',
  ])
})

test('cameras that are found late open no menu over a dialog', async () => {
  vi.spyOn(callEngine, 'listCameras').mockResolvedValueOnce([{ deviceId: 'a', label: 'Frontal' }])
  const opening = openCameraMenu(document.createElement('button'))
  useUi.getState().openModal({ kind: 'settings' })
  await opening
  expect(useUi.getState().contextMenu).toBeNull()
})

test('what can be done with somebody depends on who they are to the user', () => {
  const names = (id: string, isScreen = false) =>
    streamMenuItems(id, null, isScreen).flatMap((item) => ('label' in item ? item.label : []))
  const relate = (type: string, id: string) =>
    useEntities.setState({ relationships: { [`${type}:${id}`]: { id, type, user: { id } } as never } })
  expect(names('1')).toEqual([])
  const isWatching = vi.spyOn(callEngine, 'isWatching').mockReturnValue(true)
  expect(names('2', true)).toEqual([
    'Silenciar',
    'Volume da transmissão',
    'Sair da transmissão',
    'Desativar vídeo',
    'Adicionar como amigo',
    'Perfil',
  ])
  isWatching.mockReturnValue(false)
  expect(names('2', true)).toContain('Ativar vídeo')
  relate('incoming', '2')
  expect(names('2')).toContain('Pedido de amizade pendente')
  relate('blocked', '2')
  expect(names('2').slice(2)).toEqual(['Desativar vídeo', 'Perfil'])
})

test('who is silent for the user alone is marked, until their volume is moved', async () => {
  function Marks() {
    return useOwnSilence('2').isSilent ? 'mudo' : 'som'
  }
  await render(<Marks />)
  const [silence, volume] = streamMenuItems('2', null, false) as unknown as [
    { onClick(): void },
    { slider: MenuSliderProps },
  ]
  await act(async () => silence.onClick())
  expect(document.body.textContent).toContain('mudo')
  await act(async () => volume.slider.onChange(0.5))
  expect(document.body.textContent).toContain('som')
  await act(async () => volume.slider.onChange(0))
  expect(document.body.textContent).toContain('mudo')
})
