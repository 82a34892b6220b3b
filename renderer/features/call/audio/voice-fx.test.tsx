import { beforeEach, expect, test, vi } from 'vitest'

const KEY = 'kiv.vfx'
/** The module as a new page loads it. */
async function open(stored?: unknown) {
  if (stored !== undefined) localStorage.setItem(KEY, JSON.stringify(stored))
  vi.resetModules()
  const fx = await import('./voice-fx.ts')
  return { ...fx, state: () => fx.useVoiceFx.getState() }
}
beforeEach(() => localStorage.clear())

test('a changed preset becomes the live effect and is there again on the next page', async () => {
  const first = await open()
  first.voiceFxActions.pick('gigante')
  expect(first.activeFxName(first.state())).toBe('Gigante')
  first.voiceFxActions.pick('nenhum')
  first.voiceFxActions.tweak({ echo: 0.5 })
  first.useVoiceFx.setState({ hearing: true })
  const expected = { pitch: -6, robot: 0, echo: 0.5, cave: 0.25, radio: 0 }

  const next = await open()
  expect(next.activeFxParams(next.state())).toEqual(expected)
  expect(next.state()).toMatchObject({ on: 'live', hearing: false })
  next.voiceFxActions.setBlock(true)
  expect([next.activeFxParams(next.state()), next.activeFxName(next.state())]).toEqual([null, null])
  next.voiceFxActions.setBlock(false)
  expect(next.activeFxName(next.state())).toBe('Personalizado')
})

test('up to three effects are saved under a name', async () => {
  const { voiceFxActions, state } = await open()
  expect(voiceFxActions.save('   ')).toBe('Dê um nome ao efeito')
  vi.useFakeTimers()
  for (const name of [' Uma voz com um nome comprido demais ', 'b', 'c']) {
    vi.advanceTimersByTime(1)
    expect(voiceFxActions.save(name)).toBeNull()
  }
  expect(state().mine[0].name).toBe('Uma voz com um nome comp')
  expect(voiceFxActions.save('d')).toBe('Você já tem 3 salvos. Apague um para salvar outro.')

  const { id } = state().mine[2]
  expect(state().on).toBe(id)
  voiceFxActions.remove(id)
  expect(state()).toMatchObject({ on: null, last: null, mine: [{}, {}] })
  voiceFxActions.toggle(true)
  expect(state().on).toBe('live')
})

test.each([
  ['text', {}],
  [
    { on: 7, draft: { pitch: 99, echo: 'x' }, mine: 'x' },
    { on: null, draft: { pitch: 12, echo: 0 } },
  ],
  [
    { mine: [null, { id: 'a', name: 'a' }, ...['b', 'c', 'd'].map((id) => ({ id, name: id }))] },
    { mine: [{ id: 'a' }, { id: 'b' }, { id: 'c' }] },
  ],
])('reads %j without trusting it', async (stored, expected) => {
  const { state } = await open(stored)
  expect(state()).toMatchObject(expected)
})
