import { type Camera, Plane, Raycaster, Vector2, Vector3, type Vector3Like } from 'three'
import { clamp } from '#shared/numbers.ts'
import { easeShare } from '../ease.ts'
import type { ScreenPoint } from '../world-controller.ts'

/** What a walk's camera follows, from how far and from which side. All of it glides. */
export function createOrbit(start: Vector3) {
  const orbit = {
    target: start.clone(),
    goal: start.clone(),
    zoom: 1,
    yaw: 0,
    zoomGoal: 1,
    yawGoal: 0,
    setZoom: (zoom: number) => void (orbit.zoomGoal = clamp(zoom, 0.5, 1.35)),
    /** Turns at once. */
    setYaw: (yaw: number) => void (orbit.yaw = orbit.yawGoal = yaw),
    glide(dt: number): void {
      orbit.target.lerp(orbit.goal, easeShare(0.08, dt))
      orbit.zoom += (orbit.zoomGoal - orbit.zoom) * easeShare(0.06, dt)
      orbit.yaw += (orbit.yawGoal - orbit.yaw) * easeShare(0.12, dt)
    },
  }
  return orbit
}

/** Where a camera stands, seen from what it looks at. */
export interface Stand {
  yaw: number
  pitch: number
  distance: number
}

export const standFor = (zoom: number, yaw: number): Stand => ({
  yaw,
  pitch: 0.5 - (1 - zoom) * 0.14,
  distance: 21 * zoom,
})

export function placeCamera(
  { position }: Camera,
  { x, y, z }: Vector3Like,
  { yaw, pitch, distance }: Stand,
): void {
  const away = Math.cos(pitch) * distance
  position.set(x + Math.sin(yaw) * away, y + Math.sin(pitch) * distance + 0.5, z + Math.cos(yaw) * away)
}

/** Looks beyond the pet, which so stands in the lower part of the picture. */
export function lookPast(camera: Camera, { x, y, z }: Vector3Like, yaw: number, zoom: number): void {
  camera.lookAt(x - Math.sin(yaw) * 6 * zoom, y + 0.4, z - Math.cos(yaw) * 6 * zoom)
}

/** How far the camera must rise for no hill to come between it and what it looks at. */
export function clearance(
  { position: { x, y, z } }: Camera,
  look: Vector3Like,
  heightAt: (x: number, z: number) => number,
): number {
  let needed = heightAt(x, z) + 1.4
  const from = look.y + 0.5
  for (let k = 1; k < 8; k++) {
    const share = k / 8
    const hill = heightAt(look.x + (x - look.x) * share, look.z + (z - look.z) * share) + 0.7
    needed = Math.max(needed, from + (hill - from) / share)
  }
  return Math.max(0, needed - y)
}

const foot = new Vector3()
const above = new Vector3()

/** Where a world point is seen on a canvas of that size. */
export function projectPoint(
  camera: Camera,
  width: number,
  height: number,
  { x, y, z }: Vector3Like,
): ScreenPoint {
  foot.set(x, y, z).project(camera)
  above.set(x, y + 1, z).project(camera)
  return {
    x: (foot.x * 0.5 + 0.5) * width,
    y: (-foot.y * 0.5 + 0.5) * height,
    z: foot.z,
    scale: Math.abs(above.y - foot.y) * 0.5 * height,
  }
}

const caster = new Raycaster()
const pointer = new Vector2()
const level = new Plane(new Vector3(0, 1, 0))

/** The ray from the camera through a point of the canvas, given in shares of its width and height. */
export function rayThrough(camera: Camera, across: number, down: number): Raycaster['ray'] {
  caster.setFromCamera(pointer.set(across * 2 - 1, 1 - down * 2), camera)
  return caster.ray
}

/** Where the ray meets the level plane at `height`; null when it never does. */
export function rayToLevel(ray: Raycaster['ray'], height: number): Vector3 | null {
  level.constant = -height
  return ray.intersectPlane(level, new Vector3())
}
