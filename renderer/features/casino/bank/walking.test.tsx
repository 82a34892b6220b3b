import { beforeEach, expect, test, vi } from 'vitest'
import { wallTime } from '#core/graphics/frames.ts'
import { api } from '#core/net/api.ts'
import { runReadySteps, runSignOutSteps } from '#core/session/steps.ts'
import { useCrisis } from '#features/pet/index.ts'
import { useWorld } from '#features/pet/world/index.ts'
import type { BankRoom } from '#shared/casino/bank.ts'
import { toasts } from '../../../../test/dom.tsx'
import { enter } from '../../../../test/signed-in.ts'
import { AHEAD_MS, testRoom, testWalker } from '../../../../test/world.ts'
import { enterBank, leaveBank, onBankRoom, openAuction, stopInBank, walkInBank } from './actions.ts'
import { myBankWalker, useBank } from './store.ts'

const room = (mine = {}, more: Partial<BankRoom> = {}): BankRoom => ({
  walkers: [testWalker({ y: 250, ty: 250, ...mine })],
  now: wallTime() + AHEAD_MS,
  ...more,
})

/** Each request waits until the test answers it. */
function holdRequests() {
  const asked: {
    path: string
    body: unknown
    answer: (reply: unknown) => Promise<void>
    fail: () => Promise<void>
  }[] = []
  vi.spyOn(api, 'request').mockImplementation(
    (_method, path, body) =>
      new Promise((resolve, reject) => {
        const settled = () => vi.advanceTimersByTimeAsync(0).then(() => {})
        asked.push({
          path,
          body,
          answer: (reply) => (resolve(reply as never), settled()),
          fail: () => (reject(new Error('O banco fechou')), settled()),
        })
      }),
  )
  return { asked, paths: () => asked.splice(0).map(({ path }) => path) }
}

beforeEach(() => {
  vi.useFakeTimers({ now: 1_000_000 })
  enter()
  leaveBank()
})

test('the pet sets out at once, stays on the floor, and only the newest answer corrects it', async () => {
  const { asked } = holdRequests()
  walkInBank({ x: 300, y: 250 })
  expect(asked).toEqual([])
  void enterBank()
  await asked[0].answer(room({}, { crisis: true }))
  expect([useBank.getState().offset, useCrisis.getState().crisis]).toEqual([AHEAD_MS, true])

  walkInBank({ x: 500, y: 100 })
  expect(asked[1].body).toEqual({ x: 452, y: 196, from: { x: 240, y: 250 } })
  walkInBank({ x: 100.4, y: 230.6 })
  expect(asked[2].body).toMatchObject({ x: 100, y: 231 })
  onBankRoom(room({ tx: 452, ty: 196 }))
  await asked[1].answer(room({ tx: 452, ty: 196 }))
  expect([myBankWalker()!.tx, useCrisis.getState().crisis]).toEqual([100, false])
  const older = room({ tx: 452, ty: 196 })
  await vi.advanceTimersByTimeAsync(100)
  await asked[2].answer(room({ x: 200, tx: 200 }))
  onBankRoom(older)
  expect(myBankWalker()!.tx).toBe(200)
  // Nor do late ones turn the clock back.
  const late = room({ x: 200, tx: 200 })
  const { offset } = useBank.getState()
  await vi.advanceTimersByTimeAsync(2000)
  onBankRoom(late)
  expect(useBank.getState().offset).toBe(offset)

  // An answer corrects the pet also when news have overtaken it.
  walkInBank({ x: 300, y: 250 })
  const refused = room({ x: 200, tx: 200 })
  await vi.advanceTimersByTimeAsync(100)
  onBankRoom(room({ x: 200, tx: 200 }))
  expect(myBankWalker()!.tx).toBe(300)
  await asked[3].answer(refused)
  expect(myBankWalker()!.tx).toBe(200)

  stopInBank()
  expect(asked[4].body).toEqual({ x: 200, y: 250, from: { x: 200, y: 250 }, stop: true })
  await asked[4].fail()
  expect(toasts()).toEqual(['O banco fechou'])
})

test('an answer for a hall that was left changes nothing, and takes the pet out again', async () => {
  const { asked, paths } = holdRequests()
  // As React mounts a screen twice in development.
  void enterBank()
  leaveBank()
  void enterBank()
  await asked[0].answer(room())
  expect(useBank.getState().room).toBeNull()
  leaveBank()
  await asked[1].answer(room())
  expect(useBank.getState().room).toBeNull()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(paths()).toEqual(['/bank/enter', '/bank/enter', '/bank/leave'])

  void enterBank()
  await asked[0].answer(room())
  void openAuction()
  walkInBank({ x: 300, y: 250 })
  const [, listings, step] = asked
  leaveBank()
  await listings.answer({ listings: [] })
  await step.answer(room())
  expect(useBank.getState()).toMatchObject({ room: null, auctionOpen: false })
})

test.each([
  ['after a while', () => vi.advanceTimersByTime(25_000)],
  ['once the connection is back', () => runReadySteps({} as never, { before: null })],
])('who could not come in gets in %s', async (_, wait) => {
  const { asked, paths } = holdRequests()
  void enterBank()
  await asked[0].fail()
  wait()
  await asked.findLast(({ path }) => path === '/bank/enter')!.answer(room({}, { now: wallTime() + 9000 }))
  expect([myBankWalker()?.userId, useBank.getState().offset]).toEqual(['1', 9000])
  leaveBank()
  paths()
  runReadySteps({} as never, { before: null })
  expect(paths()).not.toContain('/bank/enter')
})

test('who signs out in the bank leaves no heartbeat behind', async () => {
  const { asked, paths } = holdRequests()
  void enterBank()
  await asked[0].answer(room())
  await vi.advanceTimersByTimeAsync(25_000)
  expect(paths()).toEqual(['/bank/enter', '/bank/enter'])
  await runSignOutSteps({ token: null, signal: new AbortController().signal })
  await vi.advanceTimersByTimeAsync(60_000)
  expect([useBank.getState().room, paths()]).toEqual([null, []])
})

test('a pet that another window takes into the bank is let go of in the world', () => {
  const fair = { ...testRoom('feira', testWalker()), now: wallTime() }
  useWorld.setState({ room: fair })
  onBankRoom(room({}, { now: fair.now - 1 }))
  onBankRoom({ ...room({}, { now: fair.now + 1 }), walkers: [testWalker({ userId: '2' })] })
  expect(useWorld.getState().room).toBe(fair)
  onBankRoom(room({}, { now: fair.now + 1 }))
  expect(useWorld.getState().room).toBeNull()
})
