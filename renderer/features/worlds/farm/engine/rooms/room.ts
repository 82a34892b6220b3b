import { Color, DirectionalLight, Group, HemisphereLight, PointLight, Scene } from 'three'
import type { CentredRect } from '#shared/world/geometry.ts'
import { STAGE_SCALE, stageWorldX, stageWorldZ } from '../../../stage/space.ts'

type Place = readonly [x: number, y: number, z: number]

interface RoomLook {
  background: string
  sky: readonly [above: string, below: string, intensity: number]
  /** From where it shines to the middle. */
  sun: readonly [color: string, intensity: number, from: Place]
}

export interface Room {
  /** Drawn in place of the farm. */
  scene: Scene
  /** All that is in it, measured from the middle of its floor. */
  inside: Group
  /** In world units. */
  width: number
  depth: number
}

/** The inside of a building. It lies on the map like everything else, so that pets walk in it as outside. */
export function createRoom({ x, y, w, h }: CentredRect, { background, sky, sun }: RoomLook): Room {
  const scene = new Scene()
  scene.background = new Color(background)
  const inside = new Group()
  inside.position.set(stageWorldX(x), 0, stageWorldZ(y))
  const [color, intensity, from] = sun
  const light = new DirectionalLight(color, intensity)
  light.position.set(...from)
  inside.add(light, light.target)
  scene.add(new HemisphereLight(...sky), inside)
  return { scene, inside, width: w * STAGE_SCALE, depth: h * STAGE_SCALE }
}

/** A map point or rectangle as seen from the middle of the room's floor. */
export const inRoom = (
  room: CentredRect,
  { x, y, w = 0, h = 0 }: Partial<CentredRect> & { x: number; y: number },
) => ({
  x: (x - room.x) * STAGE_SCALE,
  z: (y - room.y) * STAGE_SCALE,
  w: w * STAGE_SCALE,
  h: h * STAGE_SCALE,
})

export function hangLamp(
  { inside }: Room,
  color: string,
  [intensity, range, decay]: readonly [number, number, number],
  place: Place,
): PointLight {
  const lamp = new PointLight(color, intensity, range, decay)
  lamp.position.set(...place)
  inside.add(lamp)
  return lamp
}
