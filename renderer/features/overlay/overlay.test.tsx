import { expect, test, vi } from 'vitest'
import { type CallTile, useCall } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
import { OVERLAY_DEFAULTS, patchOverlayPiece, useOverlaySettings } from './settings.ts'
import { useSession } from '#core/session/store.ts'
import type { User, VoiceState } from '#shared/protocol/records.ts'
import { click, render } from '../../../test/dom.tsx'
import { anchorToPoint, overlayPieceBox } from './geometry.ts'
import { OverlayEditorBar } from './editor/editor-bar.tsx'
import { OverlayVoiceList } from './pieces.tsx'
import { useOverlayRuntime } from './runtime.ts'
import { nextSpeaker } from './tiles.ts'
import { OverlayHost } from './windows/overlay-host.tsx'

vi.stubGlobal('talvio', {})

test('pieces take the room of what they usually show, inside the monitor’s margins', () => {
  const settings = { ...OVERLAY_DEFAULTS, cams: { ...OVERLAY_DEFAULTS.cams, dir: 'row' as const } }
  expect(overlayPieceBox('voice', settings)).toEqual({ w: 182, h: 156 })
  expect(overlayPieceBox('cams', settings)).toEqual({ w: 420, h: 124.5 })
  const area = { x: 1920, y: 0, width: 1000, height: 100 }
  expect(anchorToPoint(area, 176, 156, 1, 1)).toEqual({ x: 1920 + 812, y: 12 })
})

test('the picture goes to somebody new who speaks, and stays when nobody does', () => {
  const tiles = ['a', 'b', 'c'].map((identity) => ({ identity }) as CallTile)
  const seen = [['b'], ['b', 'c'], [], ['c']].reduce<(string | undefined)[]>(
    (shown, speakers) => [...shown, nextSpeaker(tiles, speakers, shown.at(-1))],
    [],
  )
  expect(seen).toEqual(['b', 'c', 'c', 'c'])
})

test('the list shows who is in the call as they came, and of those on their way only the user', async () => {
  const user = (id: string) => ({ id, username: id, displayName: null, avatarUrl: null }) as User
  const state = (userId: string, joinedAt: number, more: Partial<VoiceState> = {}) =>
    ({ userId, channelId: '7', joinedAt, ...more }) as VoiceState
  useSession.setState({ user: user('eu') })
  useCall.setState({ channelId: '7', muted: true, speaking: { bia: true } })
  useEntities.setState({
    users: { eu: user('eu'), bia: user('bia'), leo: user('leo') },
    voiceStates: {
      eu: state('eu', 3, { pending: true }),
      bia: state('bia', 1),
      leo: state('leo', 2, { pending: true }),
    },
  })
  const list = await render(<OverlayVoiceList cfg={{ self: true, only: 'all', names: true }} />)
  expect([...list.querySelectorAll('.ov-name')].map((name) => name.textContent)).toEqual(['bia', 'eu'])
  expect(list.querySelectorAll('[data-muted]')).toHaveLength(1)
  const speaking = await render(<OverlayVoiceList cfg={{ self: true, only: 'speaking', names: true }} />)
  expect(speaking.querySelectorAll('li')).toHaveLength(1)
})

test('a double click only asks whether the layout shall be lost', async () => {
  await render(<OverlayEditorBar />)
  patchOverlayPiece('voice', { ax: 0.5 })
  const place = () => useOverlaySettings.getState().voice.ax
  await click('Restaurar', 0, 1)
  await click('Confirmar?', 0, 2)
  expect(place()).toBe(0.5)
  await click('Confirmar?', 0, 1)
  expect(place()).toBe(OVERLAY_DEFAULTS.voice.ax)
})

test('notes that another program came to the front while a game in a frame had the keyboard', async () => {
  vi.useFakeTimers()
  vi.stubGlobal('talvio', { overlay: { displays: async () => [], onDisplays: () => () => {} } })
  const hasFocus = vi.spyOn(document, 'hasFocus').mockReturnValue(true)
  await render(<OverlayHost />)
  expect(useOverlayRuntime.getState().front).toBe(true)
  hasFocus.mockReturnValue(false)
  await vi.advanceTimersByTimeAsync(1000)
  expect(useOverlayRuntime.getState().front).toBe(false)
})
