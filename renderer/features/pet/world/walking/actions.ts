import { wallTime } from '#core/graphics/frames.ts'
import { api } from '#core/net/api.ts'
import { isAnswerLost } from '#core/net/errors.ts'
import { onReady, onSignOut } from '#core/session/steps.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { showToast } from '#core/ui/store.ts'
import type { AddressOf } from '#shared/protocol/requests.ts'
import type {
  WorldDoorRequest,
  WorldEnterRequest,
  WorldGoRequest,
  WorldMoveRequest,
} from '#shared/protocol/requests/world.ts'
import { type AreaId, planWalk } from '#shared/world/area-map.ts'
import { distance, type Point } from '#shared/world/geometry.ts'
import type { Walker, WorldRoom } from '#shared/world/room.ts'
import { RUN_FACTOR } from '#shared/world/walking.ts'
import { setScene } from '../../state/scene.ts'
import { later } from '../../state/timers.ts'
import {
  forgetOffset,
  mapOf,
  mineAmong,
  myWalker,
  SAME_TARGET,
  setOut,
  takeAnswer,
  takeNews,
  useWorld,
  walkTime,
} from './store.ts'

const HEARTBEAT_MS = 25_000
const ASK_AGAIN_MS = 3000
/** Within it the next screen takes the pet over. The one behind an exit is sure to come, but a slow computer needs long for it. */
const RELEASE_MS = { usual: 400, atExit: 10_000 }

/** Raised whenever the pet goes somewhere else: what was asked before it tells of the old place. */
let place = 0
/** Raised by each step, so that only the newest one's answer counts. */
let step = 0
const unanswered = { steps: 0, entries: 0, changes: 0 }
/** The `place` behind the door or exit that the pet goes through. */
let entered: number | undefined

let heartbeat: ReturnType<typeof setInterval> | undefined
let cancelRelease: (() => void) | undefined
/** The pet has taken an exit, and no screen has taken it over yet. */
let isArriving = false

onSignOut(() => {
  place++
  clearInterval(heartbeat)
  forgetOffset()
  useWorld.setState({ room: null, offset: 0 })
})

// The pet's scene is its room again. A guest is told that their visit has ended.
onReady(() => {
  const { room } = useWorld.getState()
  if (room && !room.host) showToast('A conexão caiu: seu mascote voltou para o quarto')
})

const isMoving = () => unanswered.steps > 0

/** Call it before a request. The result tells whether the answer may be older than a step of the pet. */
function watchSteps(): () => boolean {
  const before = step
  return () => isMoving() || step !== before
}

const enter = (area: AreaId) => api.post('/world/enter', { area } satisfies WorldEnterRequest)

async function beat(): Promise<void> {
  const { room } = useWorld.getState()
  // It would take back a pet that is just going elsewhere.
  if (!room || unanswered.changes || unanswered.entries) return
  const at = place
  const hasMoved = watchSteps()
  const sentAt = wallTime()
  const answer = await enter(room.area).catch(() => null)
  if (answer && at === place) takeAnswer(answer, sentAt, { isMoving: hasMoved() })
}

/** Over an uneven line the server may hear last of an entry into an area that the pet has left since: it is there again. */
function comeBack(late: WorldRoom): void {
  const { room } = useWorld.getState()
  const isLeft = !room || cancelRelease || unanswered.changes
  if (!isLeft && late.area !== room.area && late.now > room.now) void enterArea(room.area, true)
}

/**
 * Joins the area, and stays until `leaveArea`. Without an answer it asks again, or the pet would stand there for good.
 * False when it was refused or the pet has gone elsewhere since.
 */
export async function enterArea(area: AreaId, isFailureTold = false): Promise<boolean> {
  cancelRelease?.()
  cancelRelease = undefined
  isArriving = false
  const at = ++place
  unanswered.entries++
  try {
    while (at === place) {
      const hasMoved = watchSteps()
      const sentAt = wallTime()
      try {
        const room = await enter(area)
        if (at !== place) {
          comeBack(room)
          return false
        }
        takeAnswer(room, sentAt, {
          replace: useWorld.getState().room?.area !== area,
          isMoving: hasMoved(),
        })
        clearInterval(heartbeat)
        heartbeat = setInterval(beat, HEARTBEAT_MS)
        return true
      } catch (error) {
        if (at !== place) return false
        if (!isFailureTold) reportError(error)
        isFailureTold = true
        if (!isAnswerLost(error)) return false
        await new Promise((done) => setTimeout(done, ASK_AGAIN_MS))
      }
    }
    return false
  } finally {
    unanswered.entries--
  }
}

/** Unless another screen enters an area at once. */
export function leaveArea(): void {
  cancelRelease?.()
  // One more would take back a pet that has gone to the bank.
  clearInterval(heartbeat)
  cancelRelease = later(isArriving ? RELEASE_MS.atExit : RELEASE_MS.usual, () => {
    isArriving = false
    place++
    if (useWorld.getState().room || unanswered.entries) api.post('/world/leave').catch(() => {})
    useWorld.setState({ room: null })
  })
}

async function change(path: AddressOf<'POST', WorldRoom>, body: object): Promise<boolean> {
  const at = (entered = ++place)
  const sentAt = wallTime()
  unanswered.changes++
  try {
    const room = await api.post(path, body)
    if (at !== place) return false
    takeAnswer(room, sentAt, { replace: true, isMoving: false })
    return true
  } catch (error) {
    reportError(error)
    // The server may have taken the pet there all the same, and only its answer was lost.
    const { room } = useWorld.getState()
    if (at === place && room && isAnswerLost(error)) void enterArea(room.area, true)
    return false
  } finally {
    unanswered.changes--
    if (entered === at) entered = undefined
  }
}

/** Takes the exit to another area. */
export const goToArea = async (to: AreaId): Promise<boolean> =>
  (isArriving = await change('/world/go', { to } satisfies WorldGoRequest))

/** Goes through a building's door. */
export const goThroughDoor = (id: string): Promise<boolean> =>
  change('/world/door', { id } satisfies WorldDoorRequest)

/** For a room that came with the answer to something else. */
export function setRoom(room: WorldRoom): void {
  place++
  takeAnswer(room, undefined, { replace: true, isMoving: false })
}

/**
 * The user plays on in another window or on another computer, where the pet has gone somewhere else. This one lets go
 * of it, or its heartbeat would fetch it back again and again.
 */
export function letGo({ now, walkers }: Pick<WorldRoom, 'now' | 'walkers'>): void {
  const { room } = useWorld.getState()
  // Other people's steps elsewhere say nothing about it.
  if (!room || now <= room.now || !mineAmong(walkers) || unanswered.changes || unanswered.entries) return
  place++
  clearInterval(heartbeat)
  useWorld.setState({ room: null })
  setScene('room')
}

export function onWorldRoom(news: WorldRoom): void {
  // It lists all who are there. Each owner's farm is a room of its own, but all are the same area.
  if (!mineAmong(news.walkers)) return
  const { room } = useWorld.getState()
  if (!room) useWorld.setState({ ledElsewhere: news.now })
  else if (news.area === room.area) takeNews(news, isMoving())
  // A visit is told of before its own answer.
  else if (!news.host) letGo(news)
}

/** Where this window has last sent the pet. */
let goal: Point | undefined

/** False while another window leads it: only that one takes it through doors. */
export function isLedHere(): boolean {
  const mine = myWalker()
  return !!mine && !!goal && distance({ x: mine.tx, y: mine.ty }, goal) <= SAME_TARGET
}

/** The pet sets out at once; the server's answer only corrects it. */
async function walk(mine: Walker, wanted: Point | null, run: boolean): Promise<void> {
  const { room } = useWorld.getState()
  const map = room && mapOf(room.area)
  // While it goes through a door or an exit, the way from here would lead it astray behind them.
  if (!map || entered === place) return
  const foreseen = setOut(mine, walkTime(), (from) => {
    if (!wanted) return { tx: from.x, ty: from.y }
    const { target, via } = planWalk(map, from, wanted)
    return {
      tx: target.x,
      ty: target.y,
      via: via.length ? via : undefined,
      run: run ? RUN_FACTOR : undefined,
    }
  })
  useWorld.setState({
    room: { ...room, walkers: room.walkers.map((walker) => (walker === mine ? foreseen : walker)) },
  })

  goal = { x: foreseen.tx, y: foreseen.ty }
  const at = place
  const mineAt = ++step
  const sentAt = wallTime()
  const from = { x: foreseen.x, y: foreseen.y }
  const body: WorldMoveRequest = wanted
    ? { x: foreseen.tx, y: foreseen.ty, from, ...(run && { run }) }
    : { ...from, stop: true, from }
  unanswered.steps++
  try {
    const answer = await api.post('/world/move', body).finally(() => unanswered.steps--)
    // The screen shows no other area: see `comeBack`.
    if (at === place && mineAt === step && answer.area === room.area)
      takeAnswer(answer, sentAt, { isMoving: isMoving() })
  } catch (error) {
    if (at === place) reportError(error)
  }
}

export function walkTo(point: Point, run = false): void {
  const mine = myWalker()
  if (mine) void walk(mine, point, run)
}

export function stopWalking(): void {
  const mine = myWalker()
  if (mine) void walk(mine, null, false)
}
