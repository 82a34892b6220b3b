/*
 * Drives the call's views in a test DOM through clicks, keys and store changes, then reads the
 * outcome from the DOM or the call store. Before each test, the user '1' and a second person '2'
 * sit in voice channel 'c', and the call store says that the user is connected there. The
 * functions that `grid` returns query the DOM anew at each call, so they can be asked again after
 * every step.
 */
import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
import { useSession } from '#core/session/store.ts'
import { openModal, useUi } from '#core/ui/store.ts'
import type { User, VoiceState } from '#shared/protocol/records.ts'
import { clickOn, render } from '../../../../test/dom.tsx'
import { setBackground } from '../background.ts'
import { setCallActivity } from './activities.ts'
import { CallGrid } from './call-grid.tsx'
import { VideoTrackView } from './video-track-view.tsx'
import { VoiceChannelView } from './voice-channel-view.tsx'

const call = useCall.getState
const join = (channelId: string) => call().set({ channelId, serverId: 's', status: 'connected' })

beforeEach(() => {
  vi.stubGlobal('talvio', {})
  useSession.setState({ user: { id: '1' } as User })
  const { upsertUsers } = useEntities.getState()
  // `toggleFocus` compares the channel in a person's voice state with that of the user's call.
  // Without `channelId: 'c'` here, a click would make nobody large.
  for (const id of ['1', '2']) {
    upsertUsers([{ id, username: `pessoa${id}` } as User])
    useEntities.setState(({ voiceStates }) => ({
      voiceStates: { ...voiceStates, [id]: { userId: id, channelId: 'c', serverId: 's' } as VoiceState },
    }))
  }
  join('c')
})

async function grid() {
  const host = await render(<CallGrid channelId="c" serverId="s" />)
  return {
    names: () => [...host.querySelectorAll('.tile')].map((tile) => tile.getAttribute('aria-label')),
    focused: () => host.querySelector('.tile[data-focused]')?.getAttribute('aria-label'),
    click: (name: string, detail = 1) => clickOn(host.querySelector(`[aria-label="${name}"]`)!, detail),
    // The grid tells the first press from the second by `detail`, so a test of double clicks has
    // to send it along.
    press: (name: string, type: string, detail: number) =>
      act(async () => {
        host
          .querySelector(`[aria-label="${name}"]`)!
          .dispatchEvent(new MouseEvent(type, { detail, bubbles: true }))
      }),
    // Sent from a textarea, the key bubbles to the listener on `window` with the textarea as its
    // target, which is what the focus rules look at.
    escape: (from: EventTarget = window) =>
      act(async () => {
        from.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }))
      }),
  }
}

test('a click shows somebody large, Escape leads back; the second click of two does neither', async () => {
  const { focused, click, escape } = await grid()
  await click('pessoa2')
  // With `detail` 2 the tile ignores the click, so 'pessoa2' stays large.
  await click('pessoa1', 2)
  expect(focused()).toBe('pessoa2')
  // While a modal is open, Escape belongs to it and the grid's listener returns early.
  const dialog = await act(async () => openModal({ kind: 'clip' }))
  await escape()
  expect(focused()).toBe('pessoa2')
  useUi.getState().closeModal(dialog)
  const composer = document.body.appendChild(document.createElement('textarea'))
  // Written text keeps Escape for itself. Once the field is empty, the same key ends the large
  // view, as a person is no game.
  composer.value = 'Oi'
  await escape(composer)
  expect(focused()).toBe('pessoa2')
  composer.value = ''
  await escape(composer)
  composer.remove()
  expect(focused()).toBeUndefined()
})

test('a double click fills the screen with a tile and leaves who is large as it was', async () => {
  const { focused, click, press } = await grid()
  await click('pessoa2')
  const filled: unknown[] = []
  // Only notes who was asked. `document.fullscreenElement` is not set by it, so the second double
  // click asks again instead of ending full screen.
  Element.prototype.requestFullscreen = async function (this: Element) {
    filled.push(this.getAttribute('aria-label'))
  }
  // For 'pessoa2' the click takes the focus away, for 'pessoa1' it moves it there. In both cases
  // the double click restores what the first press had noted.
  for (const name of ['pessoa2', 'pessoa1']) {
    await press(name, 'mousedown', 1)
    await click(name)
    await press(name, 'dblclick', 2)
    expect(focused()).toBe('pessoa2')
  }
  expect(filled).toEqual(['pessoa2', 'pessoa1'])
})

test('an activity begins with the whole place; what has gone holds no focus', async () => {
  const { names, focused, escape } = await grid()
  await act(async () => setCallActivity('board', () => 'quadro'))
  // An activity's tile has no `aria-label`, hence the null.
  expect(names()).toEqual([null, 'pessoa1', 'pessoa2'])
  await act(async () => call().set({ focusKey: 'board' }))
  const composer = document.body.appendChild(document.createElement('textarea'))
  await escape(composer)
  composer.remove()
  expect(names()).toEqual([null])
  // The store still holds the key 'board', but no entry matches it any more, so nothing is focused
  // and `focusWide` falls back to false.
  await act(async () => setCallActivity('board', null))
  expect(names()).toEqual(['pessoa1', 'pessoa2'])
  expect([focused(), call().focusWide]).toEqual([undefined, false])
})

test('people of a call that the user is not in change nothing in the one they are in', async () => {
  // The grid shows 'c' while the user's call is in 'other', so the click must leave the focus of
  // that call alone.
  join('other')
  call().set({ focusKey: '9:camera' })
  const { click } = await grid()
  await click('pessoa2')
  expect(call().focusKey).toBe('9:camera')
})

test('joining needs the permission and a media server', async () => {
  call().set({ channelId: null })
  const host = await render(<VoiceChannelView channelId="c" serverId="s" title="Sala" />)
  expect(host.textContent).toContain('2 pessoas na chamada')
  expect(host.textContent).toContain('O servidor de mídia não está configurado')
  expect(host.querySelector<HTMLButtonElement>('.call-lobby button')!.disabled).toBe(true)
})

test('a picture plays only while somebody may see it', async () => {
  const host = await render(<VideoTrackView identity="2" source="camera" />)
  const video = host.querySelector('video')!
  // Playing first makes sure that the pause below comes from going to the background.
  await video.play()
  await act(async () => setBackground(true))
  expect(video.paused).toBe(true)
  await act(async () => setBackground(false))
  expect(video.paused).toBe(false)
})
