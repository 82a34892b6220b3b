import { act } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { dispatchGatewayEvent } from '#core/net/events.ts'
import { useSession } from '#core/session/store.ts'
import type { MusicState, MusicTrack } from '#shared/music.ts'
import { click, lockMouse, press, render, toasts, type } from '../../../../test/dom.tsx'
import { ana, server } from '../../../../test/records.ts'
import { answer, enter } from '../../../../test/signed-in.ts'
import { queueMusicFromChat } from './actions.ts'
import { MusicPlayerHost } from './music-player-host.tsx'
import { MusicMiniPlayer } from './panel/music-mini-player.tsx'
import { MusicVolume } from './panel/transport.tsx'
import { listenToPlayer, type PlayerEvent, type PlayerSync, setPlayerFrame } from './player-link.ts'
import { onPlayerEvent, setExternalPlayer } from './player.ts'
import './register.ts'
import { chosenVolume, loadMusic, openMusic, showMusicPlayer, useMusic } from './store.ts'

const VIDEO = 'varandaA-or'
const TRACK: MusicTrack = {
  id: '7',
  videoId: VIDEO,
  status: 'ready',
  title: 'Varanda',
  duration: 60,
  addedBy: ana.id,
}
/** The server's clock is an hour ahead. */
const stateOf = (more: Partial<MusicState> = {}): MusicState => ({
  channelId: '5',
  active: true,
  playing: true,
  play: 1,
  gen: 0,
  out: [],
  serverTime: Date.now() + 3_600_000,
  position: 10,
  queue: [TRACK],
  index: 0,
  shuffle: false,
  repeat: false,
  ...more,
})
const push = (more?: Partial<MusicState>) =>
  act(async () => dispatchGatewayEvent('MUSIC_STATE', stateOf(more)))
const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))
const fromPlayer = (event: object) =>
  act(async () => onPlayerEvent({ source: 'kivcall-music', id: VIDEO, ...event } as PlayerEvent))

const bridge = {
  open: vi.fn(),
  close: vi.fn(async () => {}),
  sync: vi.fn<(command: PlayerSync) => Promise<void>>(async () => {}),
  onEvent: () => () => {},
}
const told = () => bridge.sync.mock.lastCall?.[0]

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  vi.stubGlobal('talvio', { music: bridge })
  bridge.open.mockResolvedValue(true)
  enter()
  useSession.setState({ gateway: 'connected' })
  useCall.setState({ channelId: null, deafened: false })
  answer({})
  useCall.setState({ channelId: '5', status: 'connected' })
  useMusic.setState({ retrying: false })
})
afterEach(() => void vi.useRealTimers())

test("the player follows the server's clock, parks at the end, and holds when the server falls silent", async () => {
  await render(<MusicPlayerHost />)
  await push({ queue: [{ ...TRACK, status: 'loading' }] })
  expect(told()?.id).toBeNull()
  await push()
  await wait(4000)
  expect(told()).toEqual({ id: VIDEO, at: 14, play: true, volume: 0.6 })
  await act(async () => useCall.setState({ deafened: true }))
  expect(told()?.volume).toBe(0)
  await push({ position: 59.6 })
  expect(told()).toMatchObject({ at: 60, play: false })
  await fromPlayer({ type: 'time', t: 59, state: 2 })
  const asked = answer({})
  await wait(8000)
  expect([told()?.at, useMusic.getState().lost, asked]).toEqual([59, true, ['GET /music/5']])
})

test("after a silence the music has the user's own volume, also after a restart, whatever the slider passed by", async () => {
  await render(<MusicVolume />)
  const slider = document.querySelector('input')!
  const drag = async (...volumes: number[]) => {
    for (const volume of volumes) await type(slider, `${volume}`)
    await act(async () => void slider.dispatchEvent(new PointerEvent('pointerup', { bubbles: true })))
  }
  await drag(0.5, 0.3)
  await drag(0.1, 0)
  expect(chosenVolume()).toBe(0.3)
  await click('Ativar som da música')
  expect(useMusic.getState().volume).toBe(0.3)
})

test('a window that hears of a state too late stays in step with the others', async () => {
  await render(<MusicPlayerHost />)
  await push()
  await wait(10_000)
  const { serverTime } = stateOf()
  await push({ serverTime: serverTime - 1500, position: 18.5 })
  expect(told()?.at).toBe(20)
})

test('a state that can’t be read doesn’t end the music, but the word that it is over does', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  await push()
  act(() => void dispatchGatewayEvent('MUSIC_STATE', { channelId: '5' }))
  expect(useMusic.getState().state?.queue).toEqual([TRACK])
  act(() => void dispatchGatewayEvent('MUSIC_STATE', { channelId: '5', active: false }))
  expect(useMusic.getState().state).toBeNull()
})

test('who comes back to a server sees where there is music now', async () => {
  api.token = 'token'
  dispatchGatewayEvent('MUSIC_PRESENCE', { channelId: '12', active: true })
  useEntities.getState().removeServer('9')
  answer({ 'GET /music/active': () => ({ rooms: [{ channelId: '13', active: true }] }) })
  useEntities.getState().upsertServer(server())
  await wait(0)
  api.token = null
  expect(Object.keys(useMusic.getState().channels)).toEqual(['13'])
})

test('a lost gateway pauses the music, which comes back with it', async () => {
  await render(
    <>
      <MusicPlayerHost />
      <MusicMiniPlayer />
    </>,
  )
  await push()
  await fromPlayer({ type: 'time', t: 12, state: 1 })
  await act(async () => useSession.setState({ gateway: 'reconnecting' }))
  await wait(9000)
  expect(told()).toMatchObject({ at: 12, play: false })
  expect(document.querySelector('.music-progress')?.textContent).toBe('0:121:00')
  expect(
    document.querySelector(':is(.music-transport, .music-add) :is(button, input):not([disabled])'),
  ).toBeNull()
  answer({ 'GET /music/5': () => stateOf({ position: 21 }) })
  await act(async () => useSession.setState({ gateway: 'connected' }))
  expect(told()).toMatchObject({ at: 21, play: true })
  expect(document.querySelector('.music-lost')).toBeNull()
})

test('each finding of the player is reported once for a start of the track; a restart makes the player anew', async () => {
  await render(<MusicPlayerHost />)
  await push()
  const asked = answer({})
  for (const event of [
    { type: 'ended' },
    { type: 'ended' },
    { type: 'error', code: 5 },
    { type: 'error', code: 100, id: 'another' },
  ])
    await fromPlayer(event)
  expect(asked).toEqual(['POST /music/5/report'])
  await push({ gen: 1 })
  await fromPlayer({ type: 'ended' })
  expect([asked.length, bridge.close.mock.calls.length, bridge.open.mock.calls.length]).toEqual([2, 1, 2])
})

test('a borrowed player follows its borrower, and then the music again', async () => {
  await render(<MusicPlayerHost />)
  const onEvent = vi.fn()
  await act(async () =>
    setExternalPlayer({ want: () => ({ id: 'karaoke', at: 3, play: true, volume: 1 }), onEvent }),
  )
  await push()
  await fromPlayer({ type: 'ended' })
  await wait(5000)
  expect([told()?.id, onEvent.mock.calls.length]).toEqual(['karaoke', 1])
  await act(async () => setExternalPlayer(null))
  expect(told()).toMatchObject({ id: VIDEO, at: 15 })
})

test("only the player's own frame is heard", () => {
  const heard = vi.fn()
  const stop = listenToPlayer(heard)
  const [own, foreign] = [{}, {}] as Window[]
  setPlayerFrame({ contentWindow: own } as HTMLIFrameElement)
  const send = (source: Window, data: unknown) => dispatchEvent(new MessageEvent('message', { source, data }))
  send(foreign, { source: 'kivcall-music', type: 'ended' })
  send(own, { source: 'another', type: 'ended' })
  send(own, null)
  send(own, { source: 'kivcall-music', type: 'ready' })
  stop()
  setPlayerFrame(null)
  expect(heard.mock.calls).toEqual([[{ source: 'kivcall-music', type: 'ready' }]])
})

test('a player that does not open is told once', async () => {
  bridge.open.mockResolvedValue(false)
  await render(<MusicPlayerHost />)
  await push()
  expect(toasts()).toEqual(['Não consegui abrir o player de música'])
})

test('an answer that was overtaken, or asked for in the call before, changes nothing', async () => {
  const older = stateOf()
  await wait(10)
  await push({ active: false })
  answer({ 'GET /music/5': () => older })
  await loadMusic('5')
  expect(useMusic.getState()).toMatchObject({ state: null, channels: {} })

  answer({
    'POST /music/5/start': () => {
      useCall.setState({ channelId: '6' })
      useCall.setState({ channelId: '5' })
      return stateOf()
    },
  })
  await openMusic()
  expect(useMusic.getState().state).toBeNull()
})

test('a song from the chat brings back who had left the music', async () => {
  await push({ out: [ana.id] })
  const asked = answer({
    'POST /music/5/start': () => stateOf(),
    'POST /music/5/queue': () => ({ added: 2, skipped: 3 }),
  })
  await queueMusicFromChat('lista')
  await openMusic()
  expect(asked).toEqual(['POST /music/5/start', 'POST /music/5/queue'])
  expect(toasts()).toEqual(['2 músicas adicionadas ao Bramblo Music (a fila encheu: 3 ficaram de fora)'])
})

test('the panel asks about a song inside a playlist, and keeps its question open while the music closes', async () => {
  await push({ index: 1, playing: false })
  const page = await render(<MusicMiniPlayer />)
  expect(page.querySelector('h3')?.textContent).toBe('Fim da fila')
  const queue = vi.fn((_body: object) => ({ added: 1, skipped: 0 }))
  answer({ 'POST /music/5/queue': (body) => queue(body) })
  await type('.music-add input', 'https://youtube.com/watch?v=abc&list=PL0123456789')
  // Who looks at another channel finds it again.
  const back = await render(<MusicMiniPlayer />)
  expect(back.querySelector<HTMLInputElement>('.music-add input')?.value).toContain('v=abc')
  await click('Adicionar à fila')
  await click('Só esta música')
  expect(queue.mock.calls).toEqual([[{ input: 'https://www.youtube.com/watch?v=abc' }]])
  expect(page.querySelector<HTMLInputElement>('.music-add input')?.value).toBe('')

  await click('Fechar para todos')
  await click('Fechar para todos', 1)
  await press('Escape')
  expect(document.querySelector('.music-ask')).not.toBeNull()
})

test('a double click queues the favourites once', async () => {
  await push({ favs: 2 })
  await render(<MusicMiniPlayer />)
  const asked = answer({ 'POST /music/5/favs/play': () => ({ added: 2, skipped: 0 }) })
  for (const detail of [1, 2]) await click('Favoritas do canal', 0, detail)
  expect(asked).toEqual(['POST /music/5/favs/play'])
})

test('songs that are taken out at once are those that were clicked', async () => {
  let queue = ['Um', 'Dois', 'Três', 'Quatro'].map((title) => ({ ...TRACK, id: title, title }))
  answer({
    'POST /music/5/control': async ({ index, trackId }: { index: number; trackId: string }) => {
      expect(queue[index]!.id).toBe(trackId)
      queue = queue.toSpliced(index, 1)
      await new Promise((done) => setTimeout(done, 250))
      return stateOf({ queue, serverTime: stateOf().serverTime! + 1 })
    },
  })
  await push({ queue })
  await render(<MusicMiniPlayer />)
  await click('Tirar Dois da fila')
  await click('Tirar Três da fila')
  await wait(1_000)
  expect(queue.map(({ title }) => title)).toEqual(['Um', 'Quatro'])
})

test('music that somebody starts takes no room from a game that has the mouse', async () => {
  lockMouse()
  await push()
  expect(useMusic.getState()).toMatchObject({ mini: true, state: { active: true } })
  await act(async () => showMusicPlayer())
  await push()
  expect(useMusic.getState().mini).toBe(false)
})

test('a place sought in a song that has ended meanwhile is not sought in the next one', async () => {
  await push()
  await render(<MusicMiniPlayer />)
  const asked = answer({})
  const slider = document.querySelector('.music-progress input')!
  await type(slider, '50')
  await push({ queue: [{ ...TRACK, id: '8' }], play: 2, position: 0 })
  expect(document.querySelector('.music-progress')?.textContent).toBe('0:001:00')
  await act(async () => slider.dispatchEvent(new PointerEvent('pointerup', { bubbles: true })))
  expect(asked).toEqual([])
})
