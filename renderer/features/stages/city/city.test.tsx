import { act } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { useUi } from '#core/ui/store.ts'
import type { CityView } from '#shared/call-games/city-view.ts'
import { click, render } from '../../../../test/dom.tsx'
import { ana, bruno, caio } from '../../../../test/records.ts'
import { answer, enter } from '../../../../test/signed-in.ts'
import { CityStage } from './city-stage.tsx'
import { onCity } from './client.ts'
import { buildSkyline } from './scene/skyline.ts'
import { CITY_CUES } from './sounds/cues.ts'
import { cityPhaseCues } from './sounds/phase-cues.ts'
import * as looks from './square/looks.ts'

vi.mock('#core/sound/play-cue.ts')

const NIGHT: CityView = {
  channelId: '5',
  serverTime: 0,
  endsAt: 35_000,
  phase: 'night',
  day: 1,
  players: [
    { id: ana.id, alive: true, role: 'medico' },
    ...[bruno, caio].map(({ id }) => ({ id, alive: true })),
  ],
  hostId: ana.id,
  config: { talk: 60, vote: 20 },
  role: 'medico',
  night: { kind: 'save', blocked: bruno.id },
  gagged: true,
}

const hear = (view: CityView | null) => act(async () => onCity({ channelId: '5', ...{ t: 'view', view } }))
const show = (more: Partial<CityView> = {}) => hear({ ...NIGHT, ...more })
const text = (selector: string) => document.querySelector(selector)?.textContent
const person = (at: number) => document.querySelectorAll<HTMLElement>('.city-person')[at]
/** In slices, so that each redraw can set its next timer. */
async function pass(ms: number): Promise<void> {
  for (; ms > 0; ms -= 100) await act(() => vi.advanceTimersByTimeAsync(100))
}

beforeEach(async () => {
  vi.useFakeTimers()
  enter()
  answer({})
  useCall.setState({ channelId: '5' })
  await render(<CityStage />)
})
afterEach(async () => {
  await act(async () => useCall.setState({ channelId: null }))
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test('a night pick is sent only by the button, and never for who was protected last night', async () => {
  const sent: unknown[] = []
  answer({ 'POST /city/5/night': (body) => sent.push(body) })
  await show()
  await act(async () => person(1).click())
  expect(text('.city-dock p')).toBe('Toque em um mascote para proteger. (não pode repetir bruno)')
  await act(async () => person(0).click())
  expect([text('.city-dock p'), sent]).toEqual(['Proteger ana?', []])
  await act(async () => document.querySelector<HTMLElement>('.city-dock button')!.click())
  expect(sent).toEqual([{ target: ana.id }])
})

test('nothing gives a death or its role away before the narrator', async () => {
  const players = NIGHT.players.with(1, { id: bruno.id, alive: false, role: 'detetive' })
  await show({ phase: 'dawn', players, dawn: { died: bruno.id } })
  const told = () => [
    text('.narrator b'),
    text('.play-head .play-chip'),
    person(1).querySelectorAll('.role-dot').length,
  ]
  await pass(1600)
  expect(told()).toEqual(['BANG!', 'Dia 1 · 3 vivos', 0])
  await pass(800)
  expect(told()).toEqual(['bruno foi encontrado sem vida.', 'Dia 1 · 2 vivos', 1])
  expect(text('.narrator')).toContain('Era Detetive.')
})

test('only who would die of it is asked before they leave', async () => {
  const leave = vi.fn()
  answer({ 'DELETE /city/5': leave })
  await show()
  await click('Sair')
  expect(useUi.getState().modals).toMatchObject([{ kind: 'confirm', title: 'Fugir da cidade?' }])
  expect(leave).not.toHaveBeenCalled()
  useUi.setState({ modals: [] })
  await show({ players: NIGHT.players.with(0, { id: ana.id, alive: false }) })
  await click('Sair')
  expect(leave).toHaveBeenCalledOnce()
})

test('an idle night with twelve redraws no player, a voice only its own, and the clock ticks five times', async () => {
  const players = Array.from({ length: 12 }, (_, at) => ({ id: `${at + 1}`, alive: true }))
  await show({ players, endsAt: 7000 })
  const [drawn, tick] = [vi.spyOn(looks, 'personLook'), vi.spyOn(CITY_CUES, 'tick')]
  await pass(8000)
  expect([drawn.mock.calls.length, tick.mock.calls.length]).toEqual([0, 5])
  await show({ players, phase: 'day' })
  drawn.mockClear()
  await act(async () => useCall.setState({ speaking: { [bruno.id]: true } }))
  expect(drawn).toHaveBeenCalledOnce()
})

test('the night takes the focus, though not of who just came; leaving takes gag and pending sounds along', async () => {
  await show()
  expect(useCall.getState()).toMatchObject({
    focusKey: null,
    mayGag: true,
    gag: 'A cidade está dormindo: ninguém fala à noite.',
  })
  await show({ phase: 'vote' })
  expect(useCall.getState().focusKey).toBe('city')
  await show({ phase: 'verdict', verdict: { out: ana.id } })
  await hear(null)
  await pass(100)
  expect(useCall.getState()).toMatchObject({ gag: null, mayGag: false, focusKey: null })
  expect(vi.getTimerCount()).toBe(0)
})

test.each<[Partial<CityView>, string]>([
  [{ phase: 'dawn', dawn: { died: '2', healed: '3' } }, 'day,0,shot,1500,death,2300,heal,4400'],
  [{ phase: 'dawn', dawn: { healed: '3' } }, 'day,0,heal,1800'],
  [{ phase: 'dawn', dawn: { saved: '3' } }, 'day,0,shot,1500,revive,3300'],
  [{ phase: 'end', winner: 'killers' }, 'killersWin,0,death,2600'],
  [{ phase: 'end', winner: 'town' }, 'townWin,0'],
])('%j sounds as %s', (more, cues) =>
  expect(cityPhaseCues(NIGHT, { ...NIGHT, ...more }, ana.id).join()).toBe(cues),
)

test('of equals the first voted is on top, and nobody never is', () => {
  const votes = { a: 'ninguem', b: 'ninguem', c: 'ninguem', d: 'y', e: 'x', f: 'x', g: 'y' }
  expect(looks.topVotedIn({ ...NIGHT, votes })).toBe('y')
})

test('every screen builds the same town', () => {
  const windows = buildSkyline(11, 700, 110, 300, 0.45).flatMap((building) => building.windows)
  expect(windows.filter(({ on }) => on)).toHaveLength(134)
})
