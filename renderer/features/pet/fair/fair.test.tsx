/*
 * Tests the fair from its stall rules up to the restock game, with the server played by `answer`
 * and time by a fake clock. Small checks of tone, place and time come first, then the polling
 * store and the collecting of coins. The later tests mount a session in `Fair`, or the panel and
 * overlay in `Home`, and drive them by keys, clicks and `pass`. What was asked of the server, the
 * toasts and the stores serve as evidence. Nothing moves on its own: a test must let time pass
 * before it looks.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { act, useState } from 'react'
import { ApiError, networkError } from '#core/net/errors.ts'
import { Modal } from '#core/ui/dialogs/modal.tsx'
import { useUi } from '#core/ui/store.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import type { StallEntry, StallsState } from '#shared/pet/stalls.ts'
import { click, press, render, toasts } from '../../../../test/dom.tsx'
import { testPet } from '../../../../test/pets.ts'
import { answer, enter } from '../../../../test/signed-in.ts'
import { testRoom, testWalker } from '../../../../test/world.ts'
import { addPetArea, petAreas } from '../state/later-rooms.ts'
import { setScene, useMarketNav } from '../state/scene.ts'
import { collectAllStalls } from './actions.ts'
import { FairPanel } from './panel/fair-panel.tsx'
import { RestockOverlay } from './restock/restock-overlay.tsx'
import { RestockSession } from './restock/restock-session.tsx'
import { formatStockTime, freePlace, stallTone } from './stall-state.ts'
import { loadStalls, setRestock, useStalls, watchStalls } from './stalls-store.ts'

/**
 * A healthy stall unless told otherwise: 80% stock and 2 of 20 coins, which the tone table below
 * expects to be "ok". A test names just the fields it is about.
 */
const stall = (more: Partial<StallEntry> = {}): StallEntry => ({
  stallType: 'frutas',
  slotIndex: 0,
  stockPct: 80,
  isPotFull: false,
  coinsInPot: 2,
  potCapacity: 20,
  estimatedRemainingSec: 600,
  isUnderConstruction: false,
  constructionRemainingSec: 0,
  ...more,
})

// The stores outlive a single test, so toasts and stalls left by one would be seen by the next.
beforeEach(() => {
  vi.useFakeTimers()
  useUi.setState({ toasts: [] })
  useStalls.setState({ state: null })
})

/**
 * Runs due timers and lets promises settle inside `act`, so React has rendered before the next
 * check. `pass(0)` is used to deliver an answer without moving the clock.
 */
const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))

// The first row has no stock either, so it also shows that building work wins over an empty stall.
// 15 of 20 coins is 75% of the pot and already warns.
test.each([
  [{ isUnderConstruction: true, stockPct: 0 }, 'build'],
  [{ stockPct: 0 }, 'bad'],
  [{ isPotFull: true }, 'bad'],
  [{ stockPct: 29.9 }, 'warn'],
  [{ coinsInPot: 15 }, 'warn'],
  [{}, 'ok'],
])('a stall with %j is marked "%s"', (state, tone) => expect(stallTone(stall(state))).toBe(tone))

test('the next stall gets the first free place', () => {
  const at = (...places: number[]) => places.map((slotIndex) => stall({ slotIndex }))
  expect([
    freePlace([]),
    freePlace(at(0, 9, 2)),
    freePlace(at(1, 2)),
    freePlace(at(0, 1, 2, 3, 4, 5, 6, 7)),
  ]).toEqual([0, 3, 0, null])
  // 7380 seconds are 2 × 3600 + 3 × 60. Seconds are dropped, so 59 still reads as 0min, while
  // exactly zero gets the word for sold out.
  expect([7380, 59, 0].map(formatStockTime)).toEqual(['2h 3min', '0min', 'Esgotado'])
})

test('one poll serves every fair on screen, an older answer replaces no newer one, and failures are told once', async () => {
  // Each request leaves its own resolver here, in the order asked, so the test can answer them
  // late or out of order.
  const answers: ((state: StallsState | Error) => void)[] = []
  const asked = answer({
    'GET /pets/@me/stalls': () =>
      new Promise((resolve, reject) =>
        answers.push((state) => (state instanceof Error ? reject(state) : resolve(state))),
      ),
  })
  const stops = [watchStalls(), watchStalls()]
  await pass(10_000)
  // Three requests exist after ten seconds with two watchers. The count of five at the end leaves
  // room for just two more, one of them answered as number 3 and one as number 4.
  expect(asked).toHaveLength(3)
  answers[2]({ stalls: [stall()], nextPrice: 40 })
  await pass(0)
  // The oldest request is answered after the newest. Its answer has no `nextPrice`, so a price
  // that stays at 40 proves that it was dropped.
  answers[0]({ stalls: [] })
  await pass(0)
  expect(useStalls.getState().state?.nextPrice).toBe(40)

  await pass(10_000)
  answers[3](new ApiError(0, 'NETWORK', 'Sem conexão'))
  await pass(0)
  expect(toasts()).toEqual([])
  void loadStalls()
  await pass(0)
  answers[4](new ApiError(0, 'NETWORK', 'Sem conexão'))
  await pass(0)
  expect(toasts()).toEqual(['Sem conexão'])
  // Both watchers have to stop. The minute after that must bring no further request.
  for (const stop of stops) stop()
  await pass(60_000)
  expect(asked).toHaveLength(5)
})

test('collecting nothing says nothing, and the tax is named only where there is one', async () => {
  // `taxPct` is 10 in all three answers, so the amount of tax decides whether it is named. Whole
  // sums show no decimals, while 5.5 becomes 5,50.
  const results = [
    { collected: 0, tax: 0 },
    { collected: 18, tax: 2 },
    { collected: 5.5, tax: 0 },
  ].map((coins) => ({ ...coins, taxPct: 10, stalls: { stalls: [] } }))
  answer({ 'POST /pets/@me/stalls/collect-all': () => results.shift() })
  for (let turn = 0; turn < 3; turn++) await collectAllStalls()
  expect(toasts()).toEqual([
    'Você recolheu +18 moedas de todas as barracas da feira (2 de imposto, 10%)!',
    'Você recolheu +5,50 moedas de todas as barracas da feira!',
  ])
})

test('a pot that was emptied isn’t shown full because the answer was lost', async () => {
  // The store still believes in 9 coins. The collecting fails on the way, so the 0 expected below
  // can come only from asking for the stalls again.
  useStalls.setState({ state: { stalls: [stall({ coinsInPot: 9 })], nextPrice: 40 } as StallsState })
  answer({
    'POST /pets/@me/stalls/collect-all': () => Promise.reject(networkError()),
    'GET /pets/@me/stalls': () => ({ stalls: [stall({ coinsInPot: 0 })], nextPrice: 40 }),
  })
  await collectAllStalls()
  await pass(0)
  expect(useStalls.getState().state?.stalls[0].coinsInPot).toBe(0)
  expect(toasts()).toEqual([networkError().message])
})

const SESSION = { sessionId: '7', gameKind: 'capturar', stallType: 'doces', level: 1 } as const
const COMPLETE = 'POST /pets/@me/stalls/minigame/complete'

/**
 * Stands in for whoever opens a session: it notes how the game was left and unmounts it. The test
 * holds the same `left` array and reads it afterwards.
 */
function Fair({ left }: { left: string[] }) {
  const [isOpen, setOpen] = useState(true)
  function leave(how: string): void {
    left.push(how)
    setOpen(false)
  }
  return (
    isOpen && (
      <RestockSession
        session={SESSION}
        onCancel={() => leave('cancelled')}
        onFinished={({ score }) => leave(`finished ${score}`)}
      />
    )
  )
}

/** Opens the catch game and waits until it is played. */
async function playCatch() {
  const left: string[] = []
  await render(<Fair left={left} />)
  await click('Começar (Enter)')
  // Each `pass` is an `act` of its own, so React renders between the three waits.
  for (let count = 0; count < 3; count++) await pass(750)
  return left
}

test('a game sends its score once, and its result is left by the button alone', async () => {
  const asked = answer({ [COMPLETE]: (body) => ({ score: body.score, stockAdded: 25, newStockPct: 25 }) })
  const left = await playCatch()
  expect(document.querySelector('[aria-modal="true"]')?.textContent).toContain('Carroça de Entregas')
  // Longer than the 26 seconds a catch round may last, so the round is over and its score sent.
  await pass(30_000)
  expect(asked).toEqual([COMPLETE])
  expect(document.querySelector('[aria-label="1 de 4 estrelas"]')).not.toBe(null)
  await press('Escape')
  expect(left).toEqual([])
  await click('Voltar para a feira')
  // The score depends on chance drops, so just its form is checked.
  expect(left).toEqual([expect.stringMatching(/^finished \d+$/)])
})

test('a game that is left sends no score, not even when it has just ended', async () => {
  const asked = answer({})
  const left = await playCatch()
  // Past the 26,000 ms of play but within the 400 ms that the rules hand to `finish`, so Escape
  // comes between the end and the sending.
  await pass(26_200)
  await press('Escape')
  await pass(30_000)
  expect([left, asked]).toEqual([['cancelled'], []])
})

test('a key that is let go with Control down holds the basket no longer', async () => {
  await playCatch()
  const basket = document.querySelector<HTMLElement>('.catch-basket')!
  await press('d')
  // Were this release ignored, right would stay held and cancel out the left key pressed later.
  // The basket, long at the edge after a second, would then not move.
  window.dispatchEvent(new KeyboardEvent('keyup', { key: 'd', ctrlKey: true }))
  await pass(1000)
  const before = basket.style.translate
  await press('a')
  await pass(300)
  expect(basket.style.translate).not.toBe(before)
})

test.each([
  ['capturar', 'a'],
  ['pedidos', '1'],
] as const)('the game "%s" leaves its key %s to a search that lies over it', async (gameKind, key) => {
  await render(<RestockSession session={{ ...SESSION, gameKind }} onCancel={vi.fn()} onFinished={vi.fn()} />)
  await click('Começar (Enter)')
  for (let count = 0; count < 3; count++) await pass(750)
  // A prevented default shows that the game took the key. Once the dialog is open, the same key
  // must reach its input untouched.
  expect((await press(key)).defaultPrevented).toBe(true)
  await render(
    <Modal label="Busca">
      <input />
    </Modal>,
  )
  expect((await press(key)).defaultPrevented).toBe(false)
})

test('a refused score is no success', async () => {
  answer({
    [COMPLETE]() {
      throw new ApiError(409, 'CONFLICT', 'Esse reabastecimento já terminou')
    },
  })
  const left = await playCatch()
  await pass(30_000)
  expect(document.querySelector('[role=alert]')?.textContent).toBe('Esse reabastecimento já terminou')
  await click('Voltar para a feira')
  expect(left).toEqual(['cancelled'])
})

/**
 * The overlay stands beside the fair, not inside it, so a running game stays mounted when the
 * panel goes.
 */
function Home() {
  const isAtFair = useMarketNav(({ scene }) => scene === 'stalls')
  return (
    <>
      {isAtFair && <FairPanel pet={testPet() as ActivePet} variant="panel" onBack={() => {}} />}
      <RestockOverlay />
    </>
  )
}

/** Goes to the fair and asks for a game, which the server starts when the result is called. */
async function askForGame() {
  // Does nothing until the start request arrives and swaps in its resolver. The function returned
  // below reads the variable when called, so it finds the swapped one.
  let start = () => {}
  enter()
  vi.spyOn(HTMLElement.prototype, 'clientWidth', 'get').mockReturnValue(600)
  answer({
    'GET /pets/@me/stalls': () => ({ stalls: [stall()], nextPrice: 40 }),
    'POST /world/enter': () => testRoom('feira', testWalker()),
    'POST /pets/@me/stalls/minigame/start': () => new Promise((done) => (start = () => done(SESSION))),
  })
  addPetArea('feira', () => import('../world/areas/fair.tsx'))
  // Loading the area is awaited before anything renders, because a real import does not follow the
  // fake clock.
  await petAreas.get('feira')!.load()
  setScene('stalls')
  await render(<Home />)
  await pass(200)
  await click('Abrir a sua banca')
  await click('Encher')
  return async () => {
    start()
    await pass(100)
  }
}

test('a game that starts late lies over nothing that its player has gone on to', async () => {
  const start = await askForGame()
  // The player leaves while the request is still open, so the late session must not reach the
  // store.
  act(() => setScene('room'))
  await start()
  expect(useStalls.getState().restock).toBeNull()
})

test('a game outlives the fair, which closes whenever a lost connection comes back', async () => {
  const start = await askForGame()
  await start()
  // The reverse order of the test above: the game is already running when the scene changes.
  act(() => setScene('room'))
  expect(document.querySelector('.restock')).not.toBeNull()
  await press('Escape')
  expect(document.querySelector('.restock')).toBeNull()
})

test('a game that fails can be put away, and the fair goes on', async () => {
  // React reports a caught render error on the console, which would clutter the test output.
  vi.spyOn(console, 'error').mockImplementation(() => {})
  answer({ 'GET /pets/@me/stalls': () => ({ stalls: [stall()], nextPrice: 40 }) })
  await render(<RestockOverlay />)
  const broken = {
    ...SESSION,
    // A getter throws when the field is read, so the error arises in the code that uses the
    // session and not while this object is built. Its type `never` fits wherever a game kind is
    // wanted.
    get gameKind(): never {
      throw new Error('quebrado')
    },
  }
  await act(async () => setRestock(broken))
  await pass(0)
  expect(document.querySelector('[role=dialog]')!.textContent).toContain('Algo deu errado em reabastecimento')
  await press('Escape')
  expect([document.querySelector('[role=dialog]'), useStalls.getState().restock]).toEqual([null, null])
})
