import { beforeEach, expect, test, vi } from 'vitest'
import { api } from '#core/net/api.ts'
import { ApiError, networkError } from '#core/net/errors.ts'
import { runReadySteps } from '#core/session/steps.ts'
import { FLAT_AREAS } from '#shared/world/flat-areas.ts'
import type { WorldRoom } from '#shared/world/room.ts'
import { walkerPosition } from '#shared/world/walking.ts'
import { toasts } from '../../../../../test/dom.tsx'
import { enter } from '../../../../../test/signed-in.ts'
import { AHEAD_MS, testRoom, testWalker } from '../../../../../test/world.ts'
import { addPetArea, petAreas } from '../../state/later-rooms.ts'
import { setScene, useMarketNav } from '../../state/scene.ts'
import { enterArea, goToArea, isLedHere, leaveArea, onWorldRoom, stopWalking, walkTo } from './actions.ts'
import { mergeWalkers, myWalker, smoothOffset, useWorld, walkTime } from './store.ts'

const START = 1_000_000

/** Each request waits until the test answers it. */
function holdRequests() {
  const asked: {
    what: string
    body: unknown
    answer: (room: WorldRoom | null) => Promise<void>
    fail: (error?: Error) => Promise<void>
  }[] = []
  vi.spyOn(api, 'request').mockImplementation(
    (method, path, body) =>
      new Promise((resolve, reject) => {
        const settled = () => vi.advanceTimersByTimeAsync(0).then(() => {})
        asked.push({
          what: path,
          body,
          answer: (room) => (resolve(room as never), settled()),
          fail: (error = new Error('Sem caminho')) => (reject(error), settled()),
        })
      }),
  )
  return asked
}

beforeEach(async () => {
  vi.useFakeTimers({ now: START })
  enter()
  addPetArea('campo', async () => ({ Screen: () => null, map: () => FLAT_AREAS.campo }))
  await petAreas.get('campo')!.load()
})

test('the pet sets out at once, and only the newest answer corrects it', async () => {
  const asked = holdRequests()
  void enterArea('campo')
  await asked[0].answer(testRoom('campo', testWalker(), testWalker({ userId: '2' })))
  const looks = myWalker()!.appearance

  walkTo({ x: 300, y: 0 })
  expect(myWalker()).toMatchObject({ x: 240, y: 278, tx: 300, ty: 198, since: START + AHEAD_MS })
  walkTo({ x: 100, y: 278 })
  expect(asked[2].body).toEqual({ x: 100, y: 278, from: { x: 240, y: 278 } })

  // Others move meanwhile, one can't be drawn, and the server knows nothing yet of the second step.
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const unreadable = testWalker({ userId: '3', appearance: null! })
  onWorldRoom(
    testRoom('campo', testWalker({ tx: 300, ty: 198 }), unreadable, testWalker({ userId: '2', tx: 50 })),
  )
  expect(useWorld.getState().room!.walkers.map(({ tx }) => tx)).toEqual([100, 50])
  await asked[1].answer(testRoom('campo', testWalker({ tx: 300, ty: 198 })))
  expect(myWalker()!.tx).toBe(100)
  // It was stopped by something that the page didn't know of.
  await asked[2].answer(testRoom('campo', testWalker({ x: 200, tx: 200 })))
  expect(myWalker()!.tx).toBe(200)
  expect(myWalker()!.appearance).toBe(looks)

  stopWalking()
  expect(asked[3].body).toEqual({ x: 200, y: 278, from: { x: 200, y: 278 }, stop: true })
  await asked[3].fail()
  expect(toasts()).toEqual(['Sem caminho'])

  // Over a slow line the server lets it set out later, which throws nobody back.
  walkTo({ x: 100, y: 278 })
  const { since } = myWalker()!
  await vi.advanceTimersByTimeAsync(700)
  await asked[4].answer(testRoom('campo', testWalker({ x: 200, tx: 100, since: since + 350 })))
  expect(myWalker()).toMatchObject({ x: 200, tx: 100, since })
  // Older than that answer.
  onWorldRoom({ ...testRoom('campo', testWalker()), now: since })
  expect(myWalker()).toMatchObject({ tx: 100 })

  // An answer that the line has held up doesn't turn the clock back, nor the pet.
  walkTo({ x: 500, y: 278 })
  const heldUp = testRoom('campo', myWalker()!)
  const at = () => walkerPosition(myWalker()!, walkTime()).x
  await vi.advanceTimersByTimeAsync(2500)
  const before = at()
  await asked[5].answer(heldUp)
  expect(at()).toBeCloseTo(before, -1)

  // Nor does it send away a friend who has come since it was made.
  walkTo({ x: 100, y: 278 })
  const older = testRoom('campo', myWalker()!)
  await vi.advanceTimersByTimeAsync(100)
  onWorldRoom(testRoom('campo', myWalker()!, testWalker({ userId: '2' })))
  await asked[6].answer(older)
  expect(useWorld.getState().room!.walkers).toHaveLength(2)

  // A heartbeat may be answered after a step that was made since.
  await vi.advanceTimersByTimeAsync(25_000)
  const standing = testRoom('campo', myWalker()!)
  walkTo({ x: 300, y: 278 })
  await asked[8].answer(testRoom('campo', myWalker()!))
  await asked[7].answer(standing)
  expect(myWalker()!.tx).toBe(300)
})

test('another pet whose turn is heard of late glides onto its new way', () => {
  const friend = testWalker({ userId: '2', x: 200, tx: 600 })
  // At the first second the page hears that it turned back half a second ago.
  const turned = { ...friend, x: 240, tx: 100, since: 500 }
  const [seen] = mergeWalkers([turned], [friend], { time: 1_000, isMoving: false })
  const at = (time: number) => walkerPosition(seen!, time).x
  expect([at(1_000), at(1_300)]).toEqual([280, 176])
})

test('no late answer brings back a place that was left', async () => {
  const asked = holdRequests()
  const paths = () => asked.splice(0).map(({ what }) => what)
  void enterArea('campo')
  const [late] = asked
  leaveArea()
  await vi.advanceTimersByTimeAsync(400)
  await late.answer(testRoom('campo', testWalker()))
  expect(useWorld.getState().room).toBeNull()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(paths()).toEqual(['/world/enter', '/world/leave'])

  void enterArea('campo')
  await asked[0].answer(testRoom('campo', testWalker()))
  // From one screen to the next.
  leaveArea()
  void enterArea('campo')
  await asked[1].answer(testRoom('campo', testWalker()))
  await vi.advanceTimersByTimeAsync(25_000)
  const [, , heartbeat] = asked
  expect(paths()).toEqual(['/world/enter', '/world/enter', '/world/enter'])

  const gone = goToArea('feira')
  // A step from here would lead it astray there.
  walkTo({ x: 100, y: 278 })
  await vi.advanceTimersByTimeAsync(25_000)
  const [going] = asked
  expect(paths()).toEqual(['/world/go'])
  await going.answer(testRoom('feira', testWalker({ y: 124 })))
  expect(await gone).toBe(true)
  await heartbeat.answer(testRoom('campo', testWalker()))
  onWorldRoom(testRoom('campo', testWalker()))
  expect(useWorld.getState().room!.area).toBe('feira')

  // No heartbeat is due while it leaves.
  await vi.advanceTimersByTimeAsync(24_800)
  leaveArea()
  // A slow computer needs long for the next screen.
  await vi.advanceTimersByTimeAsync(5000)
  expect(paths()).toEqual([])
  await vi.advanceTimersByTimeAsync(5000)
  expect(paths()).toEqual(['/world/leave'])

  // Nor does an exit that isn't answered hold the pet elsewhere.
  void enterArea('campo')
  await asked[0].answer(testRoom('campo', testWalker()))
  void goToArea('feira')
  void enterArea('campo')
  await asked[2].answer(testRoom('campo', testWalker()))
  walkTo({ x: 100, y: 278 })
  expect(asked[3].what).toBe('/world/move')
  for (const at of [1, 3]) await asked[at].fail()
})

test('a pet that an overtaken entry takes back to where it was before returns', async () => {
  const asked = holdRequests()
  void enterArea('feira')
  const isGone = goToArea('campo')
  await asked[1].answer(testRoom('campo', testWalker()))
  expect(await isGone).toBe(true)
  leaveArea()
  void enterArea('campo')
  await asked[2].answer(testRoom('campo', testWalker()))

  await vi.advanceTimersByTimeAsync(100)
  walkTo({ x: 100, y: 278 })
  await asked[3].answer(testRoom('feira', testWalker()))
  expect(useWorld.getState().room!.area).toBe('campo')
  await asked[0].answer(testRoom('feira', testWalker()))
  onWorldRoom(testRoom('feira', testWalker()))
  expect(asked[4]).toMatchObject({ what: '/world/enter', body: { area: 'campo' } })
  await asked[4].answer(testRoom('campo', testWalker()))
  expect(useWorld.getState().room!.area).toBe('campo')
})

test('a pet whose entry or way back was lost comes in all the same, and whoever left meanwhile is not brought back', async () => {
  const asked = holdRequests()
  const isIn = enterArea('campo')
  await asked[0].fail(networkError())
  await vi.advanceTimersByTimeAsync(3000)
  await asked[1].fail(networkError())
  await vi.advanceTimersByTimeAsync(3000)
  await asked[2].answer(testRoom('campo', testWalker()))
  expect(await isIn).toBe(true)
  expect(toasts()).toHaveLength(1)

  // The server has it at the fair by now.
  const gone = goToArea('feira')
  await asked[3].fail(networkError())
  expect(await gone).toBe(false)
  expect(asked[4]).toMatchObject({ what: '/world/enter', body: { area: 'campo' } })
  await asked[4].fail(networkError())
  leaveArea()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(asked.slice(5).map(({ what }) => what)).toEqual(['/world/leave'])
})

test('a pet that is led away in another window is not fetched back by this one', async () => {
  const asked = holdRequests()
  setScene('campo')
  void enterArea('campo')
  await asked[0].answer(testRoom('campo', testWalker()))
  walkTo({ x: 200, y: 278 })
  await asked[1].answer(testRoom('campo', testWalker({ tx: 200 })))
  expect(isLedHere()).toBe(true)
  onWorldRoom(testRoom('campo', testWalker({ tx: 300 })))
  expect(isLedHere()).toBe(false)

  // Its own way out is told of before the answer, too.
  void goToArea('feira')
  vi.advanceTimersByTime(10)
  onWorldRoom(testRoom('feira', testWalker()))
  await asked[2].fail(new ApiError(409, 'CONFLICT', 'Chegue mais perto da saída'))
  // Some servers tell everybody of each place, and of each owner's farm.
  for (const area of ['feira', 'campo'] as const) onWorldRoom(testRoom(area, testWalker({ userId: '2' })))
  expect(useMarketNav.getState().scene).toBe('campo')
  expect(myWalker()).toBeDefined()
  onWorldRoom(testRoom('feira', testWalker()))
  expect(useMarketNav.getState().scene).toBe('room')
  leaveArea()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(asked).toHaveLength(3)

  // The bank's hall closes at this.
  const { ledElsewhere } = useWorld.getState()
  onWorldRoom(testRoom('feira', testWalker({ userId: '2' })))
  expect(useWorld.getState().ledElsewhere).toBe(ledElsewhere)
  onWorldRoom(testRoom('feira', testWalker()))
  expect(useWorld.getState().ledElsewhere).toBeGreaterThan(ledElsewhere)
})

test('whose pet is sent home by a lost connection hears why; a guest is told of the end of their visit', () => {
  const host = { perm: 'view' } as const
  for (const room of [null, testRoom('campo'), { ...testRoom('fazenda'), host }]) {
    useWorld.setState({ room })
    runReadySteps({} as never, { before: null })
  }
  expect(toasts()).toEqual(['A conexão caiu: seu mascote voltou para o quarto'])
})

test.each([
  [0, 5000, true, 5000],
  [1000, 1100, false, 1015],
  [1000, 2501, false, 2501],
])('an offset of %i ms and a sample of %i (first: %s) give %i', (old, sample, first, expected) => {
  expect(smoothOffset(old, sample, first)).toBe(expected)
})
