import { expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { wallTime } from '#core/graphics/frames.ts'
import { testParty } from '../../../test/party.tsx'
import {
  applyPartyView,
  configParty,
  onParty,
  partyNow,
  partyToLocal,
  startParty,
  useParty,
} from './client.ts'
import { loadPartySettings } from './core/settings.ts'
import { formatBombSeconds } from './hud/formats.ts'
import { crimeMove, sendTowerPos, throwPotato } from './moves.ts'

test('the clock believes an early view at once, a late one a little, and an older one not at all', async () => {
  const { view, hands } = await testParty()
  const ahead = () => Math.round(partyNow() - wallTime())
  await view({ serverTime: wallTime() + 1000 })
  expect(ahead()).toBe(1000)
  hands.skip(500)
  await view({ serverTime: wallTime() + 800 })
  expect(ahead()).toBe(990)
  await view({ serverTime: wallTime(), phase: 'end' })
  expect([ahead(), useParty.getState().v?.phase]).toEqual([990, 'lobby'])
  applyPartyView(null)
  await view({ serverTime: wallTime() - 70 })
  expect(ahead()).toBe(-70)
})

test('party time stands in a pause and goes on from there', async () => {
  const { view, hands } = await testParty()
  const at = partyNow()
  await view({ pause: { at, ask: null, go: null, picks: {} } })
  hands.skip(9000)
  expect([partyNow(), partyToLocal(at + 5000)]).toEqual([at, wallTime() + 5000])
  await view({ pause: undefined, lag: 9000 })
  expect([partyNow(), partyToLocal(at + 5000)]).toEqual([at, wallTime() + 5000])
})

test('quick changes of the rules build on one another, are all in when the party starts, and go back when refused', async () => {
  const { answers, sentTo, view } = await testParty()
  const config = () => useParty.getState().v!.config
  const more = () => configParty({ ...config(), count: config().count + 1 })
  const settle: (() => void)[] = []
  answers['/config'] = () => new Promise((done) => settle.push(() => done({})))
  answers['/start'] = () => ({})
  void more()
  void more()
  const last = more()
  void startParty()
  await view({ config: { ...config(), count: 4 } })
  expect(config().count).toBe(6)
  await view({ config: config() })
  for (const count of [1, 2, 3]) {
    await expect.poll(() => settle).toHaveLength(count)
    expect(sentTo('/start')).toEqual([])
    settle[count - 1]!()
  }
  await last
  await expect.poll(() => sentTo('/start')).toHaveLength(1)
  expect(sentTo('/config')).toMatchObject([{ count: 4 }, { count: 5 }, { count: 6 }])

  answers['/config'] = () => Promise.reject(new Error('Só o anfitrião'))
  await more()
  expect(config().count).toBe(6)
})

test('rules that are still on their way reach no party of another call', async () => {
  const { answers, sentTo, view } = await testParty()
  const settle: (() => void)[] = []
  answers['/config'] = () => new Promise((done) => settle.push(() => done({})))
  const change = (count: number) => configParty({ ...useParty.getState().v!.config, count })
  void change(4)
  const last = change(5)
  void startParty()
  await expect.poll(() => settle).toHaveLength(1)
  useCall.setState({ channelId: '6' })
  await view({ channelId: '6', config: { count: 9, games: ['torre'] } })
  expect(useParty.getState().v?.config.count).toBe(9)
  settle[0]()
  await last
  await vi.dynamicImportSettled()
  expect(sentTo('/config')).toHaveLength(1)
  expect([sentTo('/party/6/config'), sentTo('/start')]).toEqual([[], []])
})

test('while the line stands still no more places are sent, but the goal is', async () => {
  const { answers, sentTo } = await testParty()
  const settle: (() => void)[] = []
  answers['/tower/me'] = () => new Promise((done) => settle.push(() => done({})))
  const climb = (y: number, top = false) => void sendTowerPos({ x: 0, y, z: 0, top })
  const heights = () => sentTo('/tower/me').map((body) => (body as { y: number }).y)
  for (let y = 1; y <= 6; y++) climb(y)
  climb(7, true)
  await expect.poll(heights).toEqual([1, 2, 3, 4, 7])
  for (const answered of settle) answered()
  await vi.waitFor(() => (climb(8), expect(heights()).toContain(8)))
})

test('moves tell a refusal and an empty answer as text', async () => {
  const { answers } = await testParty()
  expect(await crimeMove(0, 1)).toBe('Sem conexão')
  answers['/pot'] = () => Promise.reject(new Error('Longe demais'))
  expect(await throwPotato('2', 20)).toBe('Longe demais')
})

test('stored settings that are no numbers take their defaults', () => {
  localStorage.setItem('kiv.pt.cfg', '{"mv":0,"sv":"alto","sens":null,"cam":"drone"}')
  expect(loadPartySettings()).toEqual({ mv: 0, sv: 0.8, sens: 1, cam: 'drone', mute: false, gfx: 'hi' })
  localStorage.clear()
})

test('the bomb’s seconds lose their trailing zeros', () => {
  expect([0, 1050, 1500, 10_000].map(formatBombSeconds)).toEqual(['0', '1,05', '1,5', '10'])
})

test('a party that is over is left, whatever the server calls that news', async () => {
  await testParty()
  onParty({ channelId: useCall.getState().channelId!, t: 'fx', fx: {} } as never)
  expect(useParty.getState().v).not.toBeNull()
  onParty({ channelId: useCall.getState().channelId!, t: 'over', view: null })
  expect(useParty.getState().v).toBeNull()
})
