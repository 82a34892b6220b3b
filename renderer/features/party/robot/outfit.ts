import { DoubleSide, MeshPhysicalMaterial, MeshStandardMaterial, type Object3D } from 'three'
import { GLASS, JOINT, RUBBER, STEEL, WHITE } from './materials.ts'
import { addPivot, type PartMaker, QUARTER_TURN, SIDES } from './parts.ts'
import type { Robot } from './robot.ts'

// The numbers are places in the lists of `shared/party/robots.ts`.

export function addFoot(robot: Robot, leg: Object3D, part: PartMaker): void {
  const { feet } = robot.look
  if (feet === 1) {
    part(leg, 'foot', robot.accentMat, 0, -0.355, 0.035)
    part(leg, 'sole', WHITE, 0, -0.405, 0.04)
  } else if (feet === 2) {
    const wheel = part(leg, 'wheel', RUBBER, 0, -0.33, 0.02)
    wheel.rotation.z = QUARTER_TURN
    part(wheel, 'hub', robot.accentMat)
    robot.wheels.push(wheel)
  } else {
    part(leg, 'foot', robot.mat, 0, -0.365, 0.035)
    if (feet === 3) part(leg, 'helix', STEEL, 0, -0.04, 0)
  }
}

export function addHand(robot: Robot, arm: Object3D, part: PartMaker): void {
  const { hands } = robot.look
  if (hands === 1) {
    part(arm, 'hand', robot.mat, 0, -0.32, 0).scale.setScalar(0.75)
    for (const side of SIDES) {
      const claw = part(arm, 'claw', JOINT, 0.04 * side, -0.42, 0)
      claw.rotation.z = 0.35 * side
      robot.claws.push(claw)
    }
  } else if (hands === 2) {
    part(arm, 'glove', robot.accentMat, 0, -0.37, 0.01).scale.set(1, 1.05, 1.15)
    part(arm, 'cuff', WHITE, 0, -0.27, 0).rotation.x = QUARTER_TURN
  } else part(arm, 'hand', robot.mat, 0, -0.34, 0)
}

const EMBLEMS = ['belly', 'heart', 'star', 'bolt', 'smile'] as const
const EQUALIZER = 5
const BARE_CHEST = 6

export function addChest({ look, body, accentMat, eq }: Robot, part: PartMaker): void {
  if (look.chest === BARE_CHEST) return
  part(body, 'ring', GLASS, 0, 0.7, 0.272)
  const emblem = EMBLEMS[look.chest]
  if (emblem) part(body, emblem, accentMat, 0, 0.7, 0.279)
  if (look.chest !== EQUALIZER) return
  for (let bar = 0; bar < 5; bar++) eq.push(part(body, 'eqBar', accentMat, -0.08 + 0.04 * bar, 0.66, 0.276))
}

type BackItem = (robot: Robot, part: PartMaker) => void

const addCape: BackItem = (robot, part) => {
  const color = robot.accentMat.color.clone().multiplyScalar(0.75)
  const cloth = new MeshStandardMaterial({ color, roughness: 0.7, side: DoubleSide })
  robot.owned.push(cloth)
  robot.cape = addPivot(robot.body, 0, 1, -0.2)
  part(robot.cape, 'cape', cloth)
}

const addJetpack: BackItem = ({ body, accentMat, flames }, part) => {
  for (const side of SIDES) {
    const x = 0.1 * side
    part(body, 'tank', STEEL, x, 0.76, -0.31)
    part(body, 'nozzle', GLASS, x, 0.54, -0.31).rotation.x = Math.PI
    const flame = part(body, 'flame', accentMat, x, 0.38, -0.31)
    flame.rotation.x = Math.PI
    flame.visible = false
    flames.push(flame)
  }
}

const addWings: BackItem = ({ body, owned, wings }, part) => {
  const feathers = new MeshPhysicalMaterial({
    color: 0xf6f8ff,
    roughness: 0.35,
    clearcoat: 0.5,
    side: DoubleSide,
  })
  owned.push(feathers)
  for (const side of SIDES) {
    const pivot = addPivot(body, 0.08 * side, 0.84, -0.27)
    part(pivot, 'wing', feathers).scale.x = side
    wings.push(pivot)
  }
}

const addBackpack: BackItem = ({ body, mat, accentMat }, part) => {
  part(body, 'pack', accentMat, 0, 0.72, -0.33)
  part(body, 'pocket', mat, 0, 0.64, -0.43)
}

const addTail: BackItem = ({ body, mat, accentMat, tailParts }, part) => {
  let joint = addPivot(body, 0, 0.5, -0.26)
  for (let index = 0; index < 5; index++) {
    joint = index ? addPivot(joint, 0, 0.05, -0.09) : addPivot(joint, 0, 0, 0)
    part(joint, 'tail', index === 4 ? accentMat : mat).scale.setScalar(1 - 0.1 * index)
    tailParts.push(joint)
  }
}

const BACK_ITEMS = [undefined, addCape, addJetpack, addWings, addBackpack, addTail]

export const addBack: BackItem = (robot, part) => BACK_ITEMS[robot.look.back]?.(robot, part)
