import type { Matrix4, Vector3 } from 'three'
import type { SnakeEngine } from './state.ts'

/** Turns about a point of the resting head: its end toward the ground. */
export function hingeAt(point: Vector3, angle: number, out: Matrix4): Matrix4 {
  const cos = Math.cos(angle)
  const sin = Math.sin(angle)
  out.makeRotationX(angle)
  return out.setPosition(0, point.y - cos * point.y + sin * point.z, point.z - sin * point.y - cos * point.z)
}

/** A bone that moves with the resting head, and then as `carried` says. */
export function carryBone({ sk }: SnakeEngine, name: string, carried: Matrix4): void {
  const bone = sk.byName[name]
  if (bone) bone.matrixWorld.multiplyMatrices(carried, sk.bind[sk.index[name]])
}
