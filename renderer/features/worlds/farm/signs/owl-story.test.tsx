/*
 * Plays the owl's talks against a faked server, with the pet standing at the owl and a world that
 * knows a single method. The first test follows the gift of the garden through to the goodbye,
 * counting requests and departures. The second leaves the farm while the owl's request is still
 * open.
 */
import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { useWorld } from '#features/pet/world/index.ts'
import { OWL_SPOT } from '#shared/world/farm/land/map.ts'
import { press, render } from '../../../../../test/dom.tsx'
import { testFarm } from '../../../../../test/farm.ts'
import { answer, enter } from '../../../../../test/signed-in.ts'
import { testRoom, testWalker } from '../../../../../test/world.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import { endFarmScene, useFarmScene } from '../screen/scene.ts'
import { OwlStory, talkToOwl } from './owl-story.tsx'

const owlLeave = vi.fn()
const leaveTalk = () => press('Escape', { code: 'Escape' })
const isTalking = () => document.querySelector('.fm-talk') !== null

beforeEach(() => {
  enter()
  useFarm.setState({ vis: null, ui: null })
  useWorld.setState({
    room: testRoom('fazenda', testWalker({ ...OWL_SPOT, tx: OWL_SPOT.x, ty: OWL_SPOT.y })),
  })
  // The parts under test may call nothing else on the world; another method would be undefined
  // here.
  useFarmScene.setState({ world: { owlLeave } as never, isLive: true, talk: null, place: null })
})

test('the owl gives the garden, waits for it, and says goodbye once it stands', async () => {
  // Two states of one farm: the garden as a kit still to be placed, then the same farm with it
  // built.
  const met = testFarm({ flags: { coruja: true }, kits: ['horta'] })
  const withGarden = { ...met, builds: [{ k: 'horta', x: 51, y: 19, r: 0 } as const] }
  const asked = answer({ 'POST /farm/@me/coruja': () => met, 'POST /farm/@me/coruja/bye': () => withGarden })
  farm.put(testFarm())
  await render(<OwlStory />)
  // One round: talk, leave by Escape, note which panel opened and for which kit, then close it so
  // that the next round starts without one.
  const planned = async () => {
    act(talkToOwl)
    await leaveTalk()
    const { ui, bk } = useFarm.getState()
    act(() => farm.open(null))
    return [ui, bk]
  }
  // The second call starts after the first has ended. Both open the planner, yet the list of
  // requests at the end holds a single `coruja`, so talking again must not ask again.
  expect([await planned(), await planned()]).toEqual([
    ['build', 'horta'],
    ['build', 'horta'],
  ])

  // The garden arrives while the planner is open. The goodbye has to wait until that panel closes.
  act(() => {
    farm.open('build')
    farm.put(withGarden)
  })
  expect(isTalking()).toBe(false)
  act(() => farm.open(null))
  expect(isTalking()).toBe(true)
  await leaveTalk()
  // The server hasn't noted it yet.
  act(() => farm.put({ ...withGarden, xp: 5 }))
  // A newer answer that still lacks the goodbye's flag must not start the talk again or send the
  // owl off twice.
  expect([isTalking(), owlLeave.mock.calls.length]).toEqual([false, 1])
  expect(asked.filter((what) => what.includes('coruja'))).toEqual([
    'POST /farm/@me/coruja',
    'POST /farm/@me/coruja/bye',
  ])
})

test('who leaves the farm while the owl still hands it over takes no open map along', async () => {
  // Holds the server's answer back until the test calls it, after the scene has ended.
  let hand = () => {}
  answer({ 'POST /farm/@me/coruja': () => new Promise((done) => (hand = () => done(testFarm()))) })
  farm.put(testFarm())
  await render(<OwlStory />)
  act(talkToOwl)
  await leaveTalk()
  act(endFarmScene)
  await act(async () => hand())
  // The late answer must not open the planner once the farm has been left.
  expect(useFarm.getState().ui).toBeNull()
})
