/** The games' moves. They go out as they happen, in no order, and a failure shows nothing by itself. */
import { errorText } from '#core/net/errors.ts'
import type { PartyMove, PartyMoveBody } from '#shared/party/requests.ts'
import type { TowerItemId } from '#shared/party/tower-rules.ts'
import { partyClient } from './client.ts'

/** Gives the answer, or null. */
const report =
  <Move extends PartyMove>(move: Move) =>
  (body: PartyMoveBody<Move>) =>
    partyClient.quietly('POST', `/${move}`, body)

const MOST_UNDER_WAY = 4

/**
 * Where the player is, many times a second. While the line stands still plain places are left out: the browser would
 * keep them all, and everything done afterwards would wait behind them. A fall or the goal, told with `true`, always goes.
 */
function place<Move extends PartyMove>(move: Move) {
  const send = report(move)
  let underWay = 0
  return async (body: PartyMoveBody<Move>): Promise<void> => {
    if (underWay >= MOST_UNDER_WAY && !Object.values(body).includes(true)) return
    underWay++
    await send(body).finally(() => underWay--)
  }
}

/** Gives null, or the text of the refusal. */
const attempt = <Move extends PartyMove>(move: Move, body: PartyMoveBody<Move>) =>
  partyClient.attempt(`/${move}`, body)

export const sendMiraPose = place('mira')

export const sendShelfOrder = (a: number[]) => report('shelf')({ a, done: false })
export const finishShelf = (a: number[]) => attempt('shelf', { a, done: true })

export const throwPotato = (to: string, d: number) => attempt('pot', { to, d })

export const crimeSwap = (a: number, b: number) => attempt('crime/swap', { a, b })
/** Gives the answer, or a text that says why there is none. */
export const crimeMove = (a: number, b: number): Promise<object | string> =>
  partyClient
    .request<object>('POST', '/crime/move', { a, b })
    .then((answer) => answer ?? 'Sem conexão', errorText)

export const sendPisoPose = report('piso')
export const markPisoTile = (i: number) => attempt('piso/mark', { i })
export const pisoPunch = report('piso/punch')
export const pisoDevEvent = (ev: string) => report('dev/piso')({ ev })

export const bombaPress = (k: 'go' | 'stop') => attempt('bomba', { k })

export const sendPontePose = place('ponte')

export const sendBomberPos = place('bomber/me')
export const dropBomberBomb = (cell: PartyMoveBody<'bomber/bomb'>) => attempt('bomber/bomb', cell)
export const bomberKick = report('bomber/kick')
export const bomberAct = report('bomber/act')

export const sendRunnerProgress = place('corre')
export const pickRunnerPower = (i: number, x: number, y: number) => attempt('corre/pick', { i, x, y })
export const fireRunnerPower = () => report('corre/use')({})

export const sendTowerPos = place('tower/me')
export const pickTowerItem = (id: string, at?: { x: number; y: number; z: number }) =>
  report('tower/pick')({ id, x: at?.x, y: at?.y, z: at?.z })
export const towerGive = (k: TowerItemId) => report('tower/give')({ k })
export const towerPunch = report('tower/punch')
export const towerDrop = () => report('tower/drop')({})
export const towerStep = (id: string) => report('tower/step')({ id })
export const towerBounce = (id: string) => report('tower/bounce')({ id })
export const towerUseItem = (use: PartyMoveBody<'tower/use'>) => attempt('tower/use', use)
