/*
 * Runs the fishing loop against made-up server answers on a fake clock, with real events on the
 * page in place of a user. The tests follow a line from the charge through cast, bite and fight to
 * the one finish that the server must hear of, and check that early ends, lost answers and a
 * closing screen neither skip nor double it. Most of them go through `openLoop`, which records
 * each request and the body of each finish. The last one mounts the session hook instead, to see
 * that a line that is out counts as playing.
 */
import { act } from 'react'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { setWindowHidden } from '#core/graphics/frames.ts'
import { ApiError, networkError } from '#core/net/errors.ts'
import { isPlaying } from '#core/ui/play/playing.ts'
import { testCast, testFishing } from '../../../../../test/fishing.ts'
import { layDialog, render, toasts } from '../../../../../test/dom.tsx'
import { answer, enter } from '../../../../../test/signed-in.ts'
import { createFishingLoop, type Fisher } from './loop.ts'
import { putFishing, useFishing } from './store.ts'
import { useFishingSession } from './use-fishing-session.tsx'

/** The end of a jetty: to the north lies water, to the south planks. */
const JETTY: Fisher = { x: 420, y: 1335, moving: false, left: false }

const CAST = 'POST /fishing/@me/cast'
const HOOK = 'POST /fishing/@me/hook'
const FINISH = 'POST /fishing/@me/finish'

beforeEach(() => {
  vi.useFakeTimers()
  enter()
  // The chosen bait is set apart from the tackle, and the store outlives a single test.
  useFishing.setState({ bait: 'minhoca' })
  putFishing(testFishing())
})

/**
 * The async variant also lets promises settle, so `pass(0)` is used to let an answer arrive
 * without time going by.
 */
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms)

function press(type: string, button = 0, target: EventTarget = document.body): Event {
  const event = new MouseEvent(type, { button, bubbles: true, cancelable: true })
  target.dispatchEvent(event)
  return event
}

interface Bodies {
  cast?: object
  finish?: object
}

/**
 * `sent` lists the requests in their order, `ends` the bodies of the finishes. Fields given in
 * `finish` replace those of the default answer, which brings no fish.
 */
function openLoop({ cast = testCast(), finish }: Bodies = {}) {
  const ends: { result: string; quality: number }[] = []
  const sent = answer({
    [CAST]: () => cast,
    [HOOK]: () => null,
    [FINISH]: (body) => {
      ends.push(body)
      return { state: testFishing(), caught: null, xpGained: 0, leveledUp: false, rodBroke: false, ...finish }
    },
  })
  // A copy that the tests may move; the loop asks for it anew through the function, so a change
  // takes effect at the next look.
  const fisher = { ...JETTY }
  const dry: object[] = []
  const loop = createFishingLoop()
  const close = loop.open({ fisher: () => fisher, onDry: (landing) => dry.push(landing) })
  // Some tests close the loop themselves, so closing it twice must do no harm.
  onTestFinished(close)
  const phase = () => loop.useLoop.getState().phase.kind
  /** Full power flies 60 map units, and comes 2,100 ms after the press. */
  async function throwLine(ms = 2100) {
    loop.beginCharge()
    await pass(ms)
    press('pointerup')
    await pass(0)
  }
  return { loop, fisher, dry, sent, ends, phase, throwLine, close }
}

// The power climbs from 0 to 1 between 1,000 and 2,100 ms, so 1,550 ms gives 550 / 1,100 = 0.5.
// Held longer it falls again at the same pace and is back at 0 by 3,200 ms. A press of 999 ms is
// too short to cast and brings the hint.
test.each([
  [999, undefined],
  [1000, 0],
  [1550, 0.5],
  [2100, 1],
  [3200, 0],
])('a press of %i ms casts with the power %s', async (ms, power) => {
  const powers: number[] = []
  const { loop } = openLoop()
  // Records the power and never answers, so nothing that follows a cast can disturb the result.
  answer({ [CAST]: ({ power }) => (powers.push(power), new Promise(() => {})) })
  loop.beginCharge()
  // The frames come every 16 ms, but the release has its own time.
  await pass(ms)
  press('pointerup')
  await pass(0)
  expect(powers).toEqual(power === undefined ? [] : [expect.closeTo(power)])
  expect(toasts()).toEqual(power === undefined ? ['Segure o clique na água por 1 segundo para lançar.'] : [])
})

test('who has reeled in may cast at once: the server hears of both in order, and of one cast at a time', async () => {
  const { loop, throwLine } = openLoop()
  await throwLine()
  // Filled in when the finish is requested; calling it then releases the answer.
  let reeledIn = () => {}
  const sent = answer({
    [FINISH]: () => new Promise((done) => (reeledIn = () => done({ state: testFishing(), caught: null }))),
  })
  press('pointerdown', 2)
  await throwLine()
  // The second line has been thrown, but its cast waits until the server has answered the finish
  // of the first.
  expect(sent).toEqual([FINISH])
  reeledIn()
  await pass(0)
  expect(sent).toEqual([FINISH, CAST])
  expect(loop.beginCharge()).toBe(false)
})

test('a fish is hooked, and its catch told no sooner than the server believes it', async () => {
  const caught = { id: '1', speciesId: 'lambari', kg: 0.3, value: 1.5 }
  const finish = { state: testFishing({ level: 2 }), caught, xpGained: 9, leveledUp: true }
  const { loop, sent, ends, phase, throwLine } = openLoop({ finish })
  await throwLine()
  expect([phase(), loop.isReady(JETTY)]).toEqual(['wait', true])
  // The time to hook it begins when the page shows the bite, however late: the window was out of sight.
  setWindowHidden(true)
  // Far longer than the bite would last in view: had the time run on while the window was hidden,
  // the fish would be gone.
  await pass(5000)
  setWindowHidden(false)
  await pass(40)
  expect(phase()).toBe('bite')
  const field = document.body.appendChild(document.createElement('input'))
  const key = { code: 'Space', bubbles: true, cancelable: true }
  // Held since the cast.
  field.dispatchEvent(new KeyboardEvent('keydown', { ...key, repeat: true }))
  // A dialog on top takes the keys: the same space that hooks the fish after it has closed does
  // nothing now, and Escape later doesn't give up the fight.
  let closeDialog = layDialog()
  field.dispatchEvent(new KeyboardEvent('keydown', key))
  expect(phase()).toBe('bite')
  closeDialog()
  const space = new KeyboardEvent('keydown', key)
  field.dispatchEvent(space)
  expect([phase(), space.defaultPrevented]).toEqual(['game', true])
  closeDialog = layDialog()
  field.dispatchEvent(new KeyboardEvent('keydown', { ...key, code: 'Escape' }))
  expect(phase()).toBe('game')
  closeDialog()

  // Whoever presses Escape when the fish is landed doesn't lose it.
  loop.fight.onDecided({ result: 'caught', quality: 0.9 })
  const leave = new KeyboardEvent('keydown', { ...key, code: 'Escape' })
  field.dispatchEvent(leave)
  expect(leave.defaultPrevented).toBe(true)
  await pass(3200)
  // The fight has left the screen, but its finish is still held back, and no new line may go out
  // before it. It is sent within the next 100 ms.
  expect([phase(), loop.beginCharge(), ends]).toEqual(['idle', false, []])
  await pass(100)
  expect(ends).toEqual([{ castId: '7', result: 'caught', quality: 0.9 }])
  expect(sent).toEqual([CAST, HOOK, FINISH])
  expect(loop.useLoop.getState().caught).toEqual(caught)
  expect(toasts()).toEqual(['+9 XP de pesca · subiu para o nível 2!'])
  await pass(3400)
  expect(loop.useLoop.getState().caught).toBeNull()
  field.remove()
})

test.each([
  ['no request comes through', false],
  ['only the answer to its catch is lost', true],
])('a landed fish is kept where %s', async (_, isHeard) => {
  const { loop, phase, throwLine } = openLoop()
  await throwLine()
  // Plays a server that can be cut off. In the first case nothing gets through; in the second the
  // catch is entered in the bucket, and just the answer to it gets lost.
  let [isDown, isHooked] = [true, false]
  let state = testFishing()
  const fail = () => {
    if (isDown) throw networkError()
  }
  answer({
    [HOOK]() {
      if (!isHeard) fail()
      isHooked = true
    },
    [FINISH]() {
      if (!isHeard) fail()
      // Forces the loop to recover properly. If the hook never arrived, it must be sent again
      // before the finish. If the catch was already entered, the repeated finish is refused, and
      // the fish has to be found in the fetched state.
      if (!isHooked || state.bucket.length) throw new ApiError(409, 'REFUSED', 'Essa linha não trouxe nada')
      state = testFishing({ xp: 9, bucket: [{ id: '1', speciesId: 'lambari', kg: 0.3, value: 1.5 }] })
      fail()
      return { state, caught: state.bucket[0], xpGained: 9, leveledUp: false, rodBroke: false }
    },
    'GET /fishing/@me': () => (fail(), state),
  })
  await pass(2020)
  press('pointerdown')
  loop.fight.onDone({ result: 'caught', quality: 1 })
  await pass(5000)
  // The undelivered catch still blocks a new cast, although the fight is over.
  expect([phase(), loop.beginCharge()]).toEqual(['idle', false])
  isDown = false
  await pass(4000)
  expect(loop.useLoop.getState().caught).toMatchObject({ id: '1' })
  expect(toasts()).toEqual([
    'O servidor não respondeu. O peixe continua na linha: tentando de novo…',
    '+9 XP de pesca',
  ])
})

test.each(['onDecided', 'onDone'] as const)('who leaves with a landed fish hears of it: %s', async (told) => {
  const caught = { id: '1', speciesId: 'lambari', kg: 0.3, value: 1.5 }
  const { loop, ends, throwLine, close } = openLoop({ finish: { caught, xpGained: 9 } })
  await throwLine()
  await pass(2020)
  press('pointerdown')
  // Either call is enough: once the fish is landed, closing the screen no longer turns it into an
  // escape.
  loop.fight[told]({ result: 'caught', quality: 1 })
  close()
  await pass(4000)
  expect(ends).toMatchObject([{ result: 'caught' }])
  // The toast still tells of the catch, but `caught` stays empty, as the screen that would show it
  // has closed.
  expect([toasts(), loop.useLoop.getState().caught]).toEqual([['+9 XP de pesca'], null])
})

/**
 * What the toast says follows the result: a line reeled in before the hook is `missed` and keeps
 * the bait, while a hooked fish that gets away is `escaped` and takes it along.
 */
const KEPT = 'A linha foi recolhida e a isca foi guardada.'
const REELED = 'Você recolheu a linha.'
const LOST = 'O peixe escapou! A isca foi junto.'

type Loop = ReturnType<typeof openLoop>
const hook = async () => {
  // Just past the bite at 2,000 ms, with 20 ms to spare for the next frame to show it.
  await pass(2020)
  press('pointerdown')
}
const escape = () =>
  document.body.dispatchEvent(new KeyboardEvent('keydown', { code: 'Escape', bubbles: true }))
const walkAway = async ({ fisher }: Loop) => {
  // Far enough from where the line was cast to break it off; the 40 ms after it give the loop
  // frames in which to notice.
  fisher.x += 37
  await pass(40)
}

// Each way to lose a fish, with the result that the server hears and the toasts. 3,540 ms is the
// bite at 2,000 ms plus the time to hook it; a `biteInMs` of -1 stands for no bite, which is given
// up within 5,020 ms. A closing screen still sends its finish but shows no toast.
test.each<[what: string, biteInMs: number, act: (loop: Loop) => unknown, result: string, told: string[]]>([
  ['nobody hooks it', 2000, () => pass(3540), 'missed', [KEPT]],
  ['nothing bites', -1, () => pass(5020), 'missed', ['Nada mordeu dessa vez.', KEPT]],
  ['the right button reels in', 2000, () => press('pointerdown', 2), 'missed', [REELED]],
  ['the pet walks away', 2000, walkAway, 'missed', ['Você se afastou demais e recolheu a linha.', REELED]],
  ['it is given up', 2000, () => hook().then(() => press('pointerdown', 2)), 'escaped', [LOST]],
  ['it is given up by key', 2000, () => hook().then(escape), 'escaped', [LOST]],
  [
    'the pet walks away from the fight',
    2000,
    (loop) => hook().then(() => walkAway(loop)),
    'escaped',
    ['Você se afastou demais e a linha arrebentou!', LOST],
  ],
  ['the screen closes', 2000, ({ close }) => close(), 'missed', []],
  ['the screen closes in a fight', 2000, ({ close }) => hook().then(close), 'escaped', []],
])('%s', async (_, biteInMs, act, result, told) => {
  const opened = openLoop({ cast: testCast({ biteInMs }) })
  await opened.throwLine()
  await act(opened)
  await pass(0)
  expect(opened.ends).toEqual([{ castId: '7', result, quality: 0 }])
  expect([opened.phase(), toasts()]).toEqual(['idle', told])
  // The line has ended already, so closing must not send a second finish.
  opened.close()
  expect(opened.ends).toHaveLength(1)
})

test('the button that reels in hooks nothing', async () => {
  const { loop, phase, throwLine } = openLoop()
  const button = document.body.appendChild(document.createElement('button'))
  button.className = 'fishing-reel-in'
  await throwLine()
  await pass(2020)
  // The press bubbles up during the bite, when one on the page itself would hook the fish. The
  // phase must stay as it is until `cancel` reels in.
  press('pointerdown', 0, button)
  expect(phase()).toBe('bite')
  loop.cancel()
  expect(phase()).toBe('idle')
  button.remove()
})

test('one cast at a time, and none is left behind', async () => {
  // Holds back the answer to the cast, so that the screen can close while the request is still on
  // its way.
  let land = (_cast: object) => {}
  const cast = new Promise<object>((resolve) => (land = resolve))
  const { loop, ends, throwLine, close } = openLoop({ cast })
  await throwLine()
  expect(loop.beginCharge()).toBe(false)
  close()
  // The server has now opened a cast that nobody is watching. The loop must end it as missed, or
  // it would be left behind.
  land(testCast())
  await pass(0)
  expect(ends).toEqual([{ castId: '7', result: 'missed', quality: 0 }])
})

test('a charge ends with the press, the window’s focus and the pet’s standing still', async () => {
  const { loop, fisher, sent, phase } = openLoop()
  const ends: (() => unknown)[] = [
    () => dispatchEvent(new Event('blur')),
    () => press('pointercancel'),
    () => (fisher.moving = true),
  ]
  // 1,500 ms is long enough for a real cast, so the release after each end would send one if the
  // charge were still on. The walking pet comes last because nothing makes it stand still again.
  for (const end of ends) {
    expect(loop.beginCharge()).toBe(true)
    await pass(1500)
    end()
    await pass(20)
    expect(phase()).toBe('idle')
    press('pointerup')
  }
  expect(sent).toEqual([])
})

test('a cast on dry ground, without bait or into a full bucket costs nothing', async () => {
  const { loop, dry, sent, throwLine } = openLoop()
  // Aims south, where the planks are: at full power the float flies 60 units from y 1335 and lands
  // at 1395, short of the point aimed at. `spot` is null there, and no request is sent.
  loop.beginCharge(() => ({ x: 420, y: 1400 }), { clientX: 0, clientY: 0 })
  await pass(2100)
  press('pointerup')
  expect(dry).toMatchObject([{ x: 420, y: 1395, spot: null }])
  // There are larvae left, but the chosen bait is still `minhoca`, and the loop doesn't switch to
  // another by itself.
  putFishing(testFishing({ baits: { larva: 3 } }))
  await throwLine()
  const fish = { id: '1', speciesId: 'lambari', kg: 0.3, value: 1.5 }
  // Six fish fill the bucket.
  putFishing(testFishing({ bucket: Array(6).fill(fish) }))
  await throwLine()
  expect(toasts()).toEqual([
    'A boia caiu fora da água! A linha voltou e a isca ficou com você.',
    'Sem Minhoca magra: escolha outra isca ou compre com a Dona Cida.',
    'O balde está cheio: venda os peixes para a Dona Cida.',
  ])
  expect(sent).toEqual([])
})

test.each([null, {}])('news like %j leave the tackle as it was', (news) => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const { state } = useFishing.getState()
  putFishing(news as never)
  // Compared by identity: the store must keep the very same object, not an equal or partly filled
  // one.
  expect(useFishing.getState().state).toBe(state)
})

test('no dialog opens by itself over a line that is out: the bite lasts a moment', async () => {
  answer({ 'GET /fishing/@me': () => testFishing(), [CAST]: () => testCast() })
  const fisher = { current: JETTY }
  // Taken out of the component at render, so the test can begin a charge on the loop that the hook
  // made for itself.
  let beginCharge = () => {}
  function Lake() {
    ;({ beginCharge } = useFishingSession(true, fisher))
    return null
  }
  await render(<Lake />)
  expect(isPlaying()).toBe(false)
  await act(async () => beginCharge())
  await act(() => pass(2100))
  await act(async () => void press('pointerup'))
  await act(() => pass(0))
  expect(isPlaying()).toBe(true)
})
