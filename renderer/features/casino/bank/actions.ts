import { wallTime } from '#core/graphics/frames.ts'
import { api } from '#core/net/api.ts'
import { onReady, onSignOut } from '#core/session/steps.ts'
import { newest } from '#core/state/newest.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { letGo, setOut } from '#features/pet/world/index.ts'
import { type BankRoom, clampToBank } from '#shared/casino/bank.ts'
import type { BankMoveRequest } from '#shared/protocol/requests/bank.ts'
import type { Point } from '#shared/world/geometry.ts'
import { bankTime, myBankWalker, putBankRoom, useBank } from './store.ts'

const HEARTBEAT_MS = 25_000

/** Raised whenever the user comes or goes: what was asked before it tells of an earlier visit. */
let visit = 0
let isWanted = false
/** Raised by each step, so that only the newest one's answer counts. */
let step = 0
let unansweredSteps = 0
let heartbeat: ReturnType<typeof setInterval> | undefined

function endVisit(): void {
  visit++
  isWanted = false
  clearInterval(heartbeat)
}
onSignOut(endVisit)

const isMoving = () => unansweredSteps > 0
const enter = () => api.post('/bank/enter')
const tellLeaving = () => void api.post('/bank/leave').catch(() => {})

async function beat(): Promise<void> {
  const [at, before, sentAt] = [visit, step, wallTime()]
  const room = await enter().catch(() => null)
  // It may be older than a step that was made since.
  if (room && at === visit) putBankRoom(room, isMoving() || step !== before, sentAt)
}

/** Joins the others in the hall, and stays until `leaveBank`. False when that failed or the user has left since. */
export async function enterBank(): Promise<boolean> {
  const at = ++visit
  isWanted = true
  // Already now: should this answer be lost, it asks again.
  clearInterval(heartbeat)
  heartbeat = setInterval(beat, HEARTBEAT_MS)
  const sentAt = wallTime()
  try {
    const room = await enter()
    if (at !== visit) {
      // The server put the pet in after it had left.
      if (!isWanted) tellLeaving()
      return false
    }
    putBankRoom(room, isMoving(), sentAt)
    return true
  } catch (error) {
    if (at === visit) reportError(error)
    return false
  }
}

// While the connection was down, the server has let the pet go, or it couldn't even come in. Things were sold, too.
onReady(() => {
  const { room, auctionOpen } = useBank.getState()
  if (room) void beat()
  else if (isWanted) void enterBank()
  if (auctionOpen) void loadListings()
})

export function leaveBank(): void {
  endVisit()
  if (useBank.getState().room) tellLeaving()
  useBank.setState({ room: null, auctionOpen: false, luxuryOpen: false, listings: null })
}

export function onBankRoom(room: BankRoom): void {
  if (useBank.getState().room) putBankRoom(room, isMoving())
  else if (!isWanted) letGo(room)
}

/** The user's pet sets out at once; the server's answer only corrects it. Without a target it stops. */
async function walk(target?: Point): Promise<void> {
  const { room } = useBank.getState()
  const mine = myBankWalker()
  if (!room || !mine) return
  const foreseen = setOut(mine, bankTime(), (from) => {
    const { x, y } = target ? clampToBank(target.x, target.y) : from
    return { tx: x, ty: y }
  })
  const { x, y, tx, ty } = foreseen
  useBank.setState({
    room: { ...room, walkers: room.walkers.map((walker) => (walker === mine ? foreseen : walker)) },
  })

  const at = visit
  const mineAt = ++step
  const sentAt = wallTime()
  const body: BankMoveRequest = { x: tx, y: ty, from: { x, y }, ...(!target && { stop: true }) }
  unansweredSteps++
  try {
    const answer = await api.post('/bank/move', body).finally(() => unansweredSteps--)
    if (at === visit && mineAt === step) putBankRoom(answer, isMoving(), sentAt)
  } catch (error) {
    if (at === visit) reportError(error)
  }
}

export const walkInBank = (target: Point): void => void walk(target)
export const stopInBank = (): void => void walk()

const fetchListings = async () => (await api.get('/bank/auction')).listings

/** Raised when the auction house opens or closes. */
let auctions = 0

export async function openAuction(): Promise<void> {
  const [at, mine] = [visit, ++auctions]
  try {
    const listings = await fetchListings()
    if (at === visit && mine === auctions) useBank.setState({ listings, auctionOpen: true })
  } catch (error) {
    if (at === visit) reportError(error)
  }
}

export function closeAuction(): void {
  auctions++
  useBank.setState({ auctionOpen: false })
}

/** Never fails: the store then keeps what it had. */
export const loadListings = newest(async () => {
  const at = visit
  const listings = await fetchListings().catch(() => null)
  if (listings && at === visit) useBank.setState({ listings })
})

export function onBankAuction(): void {
  if (useBank.getState().auctionOpen) void loadListings()
}
