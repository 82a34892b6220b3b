import {
  faceCellChar,
  ROBOT_FACE_COLUMNS,
  ROBOT_FACE_ROWS,
  type RobotLook,
  robotLookSchema,
} from '#shared/party/robots.ts'
import { type App, areaState } from '../core/app.ts'
import { check } from '../core/failure.ts'
import { demoUser } from '../seed/demo.ts'
import { charge } from '../wallet/wallet.ts'
import { setPartyLook } from './routes.ts'

const FACE_PRICE = 500

interface SavedRobot {
  look: RobotLook | null
  /** The drawn face is unlocked. */
  paid: boolean
  /** Clients keep a drawing for as long as this stays. */
  version: number
}

const savedRobots = areaState(() => new Map<string, SavedRobot>())

function robotOf(app: App, userId: string): SavedRobot {
  const robots = savedRobots(app)
  if (!robots.has(userId)) robots.set(userId, { look: null, paid: false, version: 0 })
  return robots.get(userId)!
}

const shownDrawing = (robot?: SavedRobot) => (robot?.look?.drawOn ? robot.look.draw : null)

function saveLook(app: App, userId: string, { draw, drawOn, ...options }: RobotLook): void {
  const robot = robotOf(app, userId)
  if (draw !== robot.look?.draw) robot.version++
  robot.look = { ...options, draw, drawOn: drawOn && robot.paid }
  setPartyLook(app, userId, shownDrawing(robot) ? { ...options, d: robot.version } : options)
}

/** Each character is a colour's place, and covers three cells by three. */
const CAT_FACE = [
  '                ',
  '                ',
  '   222    222   ',
  '   2 2    2 2   ',
  '   222    222   ',
  '44     33     44',
  '       44       ',
  '44   4 44 4   44',
  '      4  4      ',
]

function enlarge(rows: string[]): string {
  return Array.from({ length: ROBOT_FACE_COLUMNS * ROBOT_FACE_ROWS }, (_, cell) => {
    const row = rows[Math.floor(cell / ROBOT_FACE_COLUMNS / 3)]
    const color = row?.[Math.floor((cell % ROBOT_FACE_COLUMNS) / 3)].trim()
    return faceCellChar(color ? Number(color) : -1)
  }).join('')
}

const HOUSE_LOOKS: Record<string, RobotLook> = {
  duda: {
    body: 6,
    led: 2,
    fin: 3,
    hat: 16,
    eyes: 9,
    chest: 1,
    back: 5,
    feet: 0,
    hands: 0,
    drawOn: true,
    draw: enlarge(CAT_FACE),
  },
  teodoro: {
    body: 11,
    led: 0,
    fin: 0,
    hat: 1,
    eyes: 8,
    chest: 5,
    back: 2,
    feet: 2,
    hands: 1,
    drawOn: false,
    draw: null,
  },
  rafa_r: {
    body: 9,
    led: 6,
    fin: 2,
    hat: 9,
    eyes: 11,
    chest: 3,
    back: 1,
    feet: 1,
    hands: 2,
    drawOn: false,
    draw: null,
  },
}

export function robots(app: App): void {
  for (const [username, look] of Object.entries(HOUSE_LOOKS)) {
    const userId = demoUser(app, username)
    robotOf(app, userId).paid = look.drawOn
    saveLook(app, userId, look)
  }

  app.routes.get('/robots/@me', ({ me }) => {
    const { look, paid } = robotOf(app, me.id)
    return { look, paid, price: FACE_PRICE }
  })
  app.routes.put('/robots/@me', ({ me, body }) => saveLook(app, me.id, check(robotLookSchema, body)))
  app.routes.post('/robots/@me/draw', ({ me }) => {
    const robot = robotOf(app, me.id)
    if (!robot.paid) charge(app, me.id, FACE_PRICE)
    robot.paid = true
  })
  app.routes.get('/robots/:userId/draw', ({ params }) => ({
    draw: shownDrawing(savedRobots(app).get(params.userId)),
  }))
}
