import {
  Box3,
  Color,
  DirectionalLight,
  DoubleSide,
  Float32BufferAttribute,
  GridHelper,
  HemisphereLight,
  Mesh,
  MeshLambertMaterial,
  PerspectiveCamera,
  PlaneGeometry,
  Scene,
  Sphere,
  Vector3,
} from 'three'
import { createSurface } from '#core/graphics/surface.ts'
import type { Animal } from '../../../../procedural-animals/index.ts'
import type { ViewerOptions } from './options.ts'

/** Where the camera stands, seen from an animal that heads toward +z. */
export const VIEWS = { side: [1, 0.08, 0], front: [0.1, 0.12, 1], top: [0, 1, -0.001] } as const
const UP = new Vector3(0, 1, 0)
export type View = keyof typeof VIEWS | readonly [number, number, number]

/** Daylight over a floor of square metres, with a shadow below the animal. */
export function openStage(
  canvas: HTMLCanvasElement,
  animal: Animal,
  { slope, water }: Pick<ViewerOptions, 'slope' | 'water'>,
) {
  const surface = createSurface({ canvas, pixelRatio: () => 1, shadows: true })
  const { center, radius } = boundsOf(animal)
  const camera = new PerspectiveCamera(24, 1, Math.min(0.05, radius / 5), 200)
  const scene = new Scene()
  scene.background = new Color('#8d978a')
  const sun = new DirectionalLight('#fff1dc', 2.6)
  sun.castShadow = true
  sun.shadow.mapSize.set(1024, 1024)
  // Shadows of small animals slip on a floor that is very much larger.
  const width = Math.min(400, 400 * radius)
  const floor = new Mesh(
    surface.keep(new PlaneGeometry(width, width).rotateX(-Math.PI / 2)),
    surface.keep(new MeshLambertMaterial({ color: '#a9b19c' })),
  )
  floor.receiveShadow = true
  const grid = new GridHelper(200, 200, '#5d6655', '#7f8975')
  grid.position.y = 0.001
  floor.add(grid)
  floor.rotation.x = -Math.atan(slope)
  if (water !== undefined) {
    const look = new MeshLambertMaterial({
      color: '#5f8fa8',
      transparent: true,
      opacity: 0.3,
      side: DoubleSide,
    })
    const surfaceOfWater = new Mesh(floor.geometry, surface.keep(look))
    surfaceOfWater.position.y = water
    scene.add(surfaceOfWater)
  }
  scene.add(sun, sun.target, floor, new HemisphereLight('#e8f0ff', '#7d7763', 1.1), animal.object)

  const shadowBox = { left: -radius, right: radius, top: radius, bottom: -radius, near: 0.1, far: radius * 8 }
  Object.assign(sun.shadow.camera, shadowBox).updateProjectionMatrix()
  sun.shadow.normalBias = radius / 60
  const middle = new Vector3()

  return {
    surface,
    /** `aim` names an attachment of the animal. */
    draw(view: View, zoom = 1, aim = ''): void {
      middle.copy(center).applyAxisAngle(UP, animal.heading).add(animal.position)
      if (animal.attachments[aim]) middle.setFromMatrixPosition(animal.attachments[aim].matrixWorld)
      sun.target.position.copy(middle)
      sun.position
        .set(1.2, 2.4, 1.6)
        .setLength(radius * 4)
        .add(middle)
      const direction = typeof view === 'string' ? VIEWS[view] : view
      camera.position
        .set(...direction)
        .setLength((radius * 5.5) / zoom)
        .add(middle)
      camera.lookAt(middle)
      surface.draw(scene, camera)
    },
    resize: (width: number, height_: number) => surface.resize(width, height_, camera),
  }
}

/** A ball around the animal as it was built, from tail to antlers. */
function boundsOf({ data: { pos } }: Animal): Sphere {
  const places = new Float32BufferAttribute(pos, 3)
  return new Box3().setFromBufferAttribute(places).getBoundingSphere(new Sphere())
}
