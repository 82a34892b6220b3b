import { Group } from 'three'
import { ROBOT_PIVOT_Y, tuckPivot } from '#features/party/robot/motion.ts'
import { type PartyRobotLook, partyRobotLook } from '#features/party/robot/looks.ts'
import { Robot, type RobotPose } from '#features/party/robot/robot.ts'
import * as lists from '#shared/party/robots.ts'
import type { Sheet } from '../graphics/sheet.tsx'

const PLAIN = { ...partyRobotLook('1', 1), hat: 7, eyes: 0 }

function posed(look: Partial<PartyRobotLook>, pose: RobotPose = {}, prepare?: (robot: Robot) => void) {
  const robot = new Robot({ ...PLAIN, ...look })
  robot.t = robot.phase = 0
  prepare?.(robot)
  for (let frame = 0; frame < 12; frame++) robot.animate(0.05, pose)
  const pivot = new Group().add(robot.root)
  robot.root.position.y = -ROBOT_PIVOT_Y
  tuckPivot(pivot, pose.tuck ?? 0)
  return pivot
}

const OPTIONS = {
  hat: lists.ROBOT_HATS,
  eyes: lists.ROBOT_EYES,
  fin: lists.ROBOT_FINISHES,
  chest: lists.ROBOT_CHEST_ICONS,
  back: lists.ROBOT_BACKS,
  feet: lists.ROBOT_FEET,
  hands: lists.ROBOT_HANDS,
}

const POSES: RobotPose[] = [
  { speed: 1 },
  { air: true },
  { hold: true },
  { aim: true },
  { dance: true },
  { wave: true },
  { look: 1 },
  { crouch: 1 },
  { tuck: 1 },
  { limp: 1 },
]

const STATES: Record<string, (robot: Robot) => void> = {
  ...Object.fromEntries(
    (['focus', 'happy', 'tense', 'scared', 'hot', 'dead'] as const).map((name) => [
      name,
      (robot: Robot) => robot.setExpr(name),
    ]),
  ),
  crown: (robot) => robot.setCrown(true),
  ghost: (robot) => robot.setGhost(0.3),
  damage: (robot) => robot.setDamage(1),
  charred: (robot) => robot.setCharred(true),
  drawing: (robot) => robot.setDrawing('0000111144448888'.repeat(96)),
  punch: (robot) => void (robot.punchT = 0.7 + 0.6 / 0.32),
}

export default Object.fromEntries([
  ...Object.entries(OPTIONS).flatMap(([field, names]) =>
    names.map((name, index) => [
      `${field} ${name}`,
      () => posed({ body: index, led: index + 1, [field]: index }),
    ]),
  ),
  ...POSES.map((pose) => [`pose ${Object.keys(pose)[0]}`, () => posed({ back: 2 }, pose)]),
  ...Object.entries(STATES).map(([name, prepare]) => [`state ${name}`, () => posed({}, {}, prepare)]),
]) satisfies Sheet
