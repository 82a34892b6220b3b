import type { Group } from 'three'
import type { ROBOT_HATS } from '#shared/party/robots.ts'
import { BONE, GLASS, GOLD, JOINT, LEATHER, PETALS, STEEL, WHITE } from './materials.ts'
import { addPivot, aroundCircle, type PartMaker, QUARTER_TURN, SIDES } from './parts.ts'
import type { Robot } from './robot.ts'

type Hat = (robot: Robot, part: PartMaker) => void

export const HATS: Record<(typeof ROBOT_HATS)[number], Hat> = {
  Antena({ head, accentMat }, part) {
    part(head, 'stalk', JOINT, 0, 0.37)
    part(head, 'bulb', accentMat, 0, 0.49)
  },
  'Boné de hélice'(robot, part) {
    part(robot.head, 'cap', robot.accentMat, 0, 0.23).scale.set(1.25, 0.7, 1.15)
    part(robot.head, 'stalk', JOINT, 0, 0.4).scale.y = 0.4
    robot.propeller = addPivot(robot.head, 0, 0.45, 0)
    part(robot.propeller, 'blade', robot.mat)
    part(robot.propeller, 'blade', robot.mat).rotation.y = QUARTER_TURN
  },
  'Orelhas de coelho'({ head, mat, accentMat }, part) {
    for (const x of [0.13, -0.13]) {
      part(head, 'bunny', mat, x, 0.42).rotation.z = -1.6 * x
      part(head, 'bunny', accentMat, x, 0.42, 0.025).scale.set(0.5, 0.75, 0.5)
    }
  },
  'Chapéu de festa'({ head, accentMat }, part) {
    part(head, 'cone', accentMat, 0.06, 0.44).rotation.z = -0.18
    part(head, 'pom', JOINT, 0.095, 0.63)
  },
  Chifrinhos({ head, accentMat }, part) {
    for (const x of [0.17, -0.17]) part(head, 'horn', accentMat, x, 0.32).rotation.z = -1.4 * x
  },
  'Fone grandão'({ head, accentMat }, part) {
    part(head, 'band', accentMat, 0, 0.02)
  },
  Laço({ head, accentMat }, part) {
    for (const side of SIDES)
      part(head, 'bow', accentMat, 0.1 * side, 0.3, 0.05).rotation.z = side * QUARTER_TURN
    part(head, 'pom', accentMat, 0, 0.3, 0.05).scale.setScalar(0.7)
  },
  Nada() {},
  Cartola({ head, accentMat }, part) {
    part(head, 'brim', GLASS, 0, 0.28)
    part(head, 'tube', GLASS, 0, 0.44)
    part(head, 'ring', accentMat, 0, 0.33).rotateX(QUARTER_TURN).scale.set(1.72, 1.72, 2)
  },
  'Chapéu de caubói'({ head }, part) {
    part(head, 'wideBrim', LEATHER, 0, 0.29).scale.z = 0.9
    part(head, 'tube', LEATHER, 0, 0.4).scale.set(0.95, 0.72, 0.85)
    part(head, 'ring', GLASS, 0, 0.33).rotateX(QUARTER_TURN).scale.set(1.68, 1.5, 3)
  },
  Gorro({ head, mat, accentMat }, part) {
    part(head, 'cap', accentMat, 0, 0.21).scale.set(1.75, 1.35, 1.5)
    part(head, 'ring', mat, 0, 0.25).rotateX(QUARTER_TURN).scale.set(3.1, 2.7, 4)
    part(head, 'pom', WHITE, 0, 0.51).scale.setScalar(1.4)
  },
  Auréola(robot, part) {
    robot.haloObj = part(robot.head, 'halo', GOLD, 0, 0.51).rotateX(QUARTER_TURN)
  },
  Moicano({ head, accentMat }, part) {
    for (let spike = 0; spike < 5; spike++) {
      const height = 0.33 + 0.04 * Math.sin((spike * Math.PI) / 4)
      part(head, 'spike', accentMat, 0, height, 0.2 - 0.1 * spike).rotation.x = -0.35 + 0.17 * spike
    }
  },
  'Chapéu de chef'({ head }, part) {
    part(head, 'tube', WHITE, 0, 0.36).scale.set(0.9, 0.5, 0.9)
    part(head, 'puff', WHITE, 0, 0.54).scale.y = 0.7
  },
  'Capacete viking'({ head }, part) {
    part(head, 'cap', STEEL, 0, 0.21).scale.set(1.75, 1.2, 1.5)
    for (const side of SIDES) part(head, 'bigHorn', BONE, 0.38 * side, 0.32).rotation.z = -1.1 * side
  },
  Flor({ head }, part) {
    const flower = addPivot(head, 0.24, 0.29, 0.12).rotateZ(-0.5)
    for (const { cos, sin } of aroundCircle(6))
      part(flower, 'petal', PETALS[0], cos * 0.065, sin * 0.065).scale.set(1.1, 1.1, 0.5)
    part(flower, 'petal', PETALS[1], 0, 0, 0.02).scale.setScalar(0.9)
  },
  'Orelhas de gato'({ head, mat, accentMat }, part) {
    for (const side of SIDES) {
      part(head, 'catEar', mat, 0.2 * side, 0.34).rotation.z = -0.3 * side
      part(head, 'catEar', accentMat, 0.2 * side, 0.33, 0.03).scale.setScalar(0.55)
    }
  },
  'Chifre de unicórnio'({ head }, part) {
    part(head, 'uniHorn', GOLD, 0, 0.4, 0.12).rotation.x = 0.35
  },
  'Chapéu de pirata'({ head }, part) {
    part(head, 'tricorne', GLASS, 0, 0.35).rotateY(Math.PI / 6).scale.z = 0.9
    part(head, 'pom', WHITE, 0, 0.37, 0.24).scale.set(0.75, 0.75, 0.3)
  },
  'Coroa de flores'({ head }, part) {
    part(head, 'flowerRing', LEATHER, 0, 0.29).rotation.x = QUARTER_TURN
    for (const { index, cos, sin } of aroundCircle(9))
      part(head, 'petal', PETALS[index % PETALS.length], cos * 0.3, 0.3, sin * 0.3)
  },
}

/** The leader's crown, worn over any hat. */
export function addCrown({ head, accentMat }: Robot, part: PartMaker): Group {
  const crown = addPivot(head, 0, 0.42, 0)
  part(crown, 'crown', GOLD)
  for (const { index, cos, sin } of aroundCircle(8))
    part(crown, 'gem', index % 2 ? accentMat : GOLD, cos * 0.17, 0.1, sin * 0.17)
  return crown
}
