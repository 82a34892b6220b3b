import {
  type BufferGeometry,
  Float32BufferAttribute,
  type Material,
  Mesh,
  type Object3D,
  type PerspectiveCamera,
  PlaneGeometry,
} from 'three'
import { canvasTexture } from '#core/graphics/textures.ts'
import { between } from './motion.ts'

/** Part of a room: it receives shadows and casts none, where a model of `addMesh` casts them. */
export function addShaded(
  parent: Object3D,
  geometry: BufferGeometry,
  material: Material,
  x: number,
  y: number,
  z: number,
): Mesh {
  const mesh = new Mesh(geometry, material)
  mesh.position.set(x, y, z)
  mesh.receiveShadow = true
  parent.add(mesh)
  return mesh
}

export function fillDisc(
  pen: CanvasRenderingContext2D,
  color: string,
  x: number,
  y: number,
  radius: number,
): void {
  pen.fillStyle = color
  pen.beginPath()
  pen.arc(x, y, radius, 0, 2 * Math.PI)
  pen.fill()
}

function paintGrain(pen: CanvasRenderingContext2D, size: number): void {
  for (let line = 0; line < size / 4; line++) {
    const y = between(0, size)
    pen.strokeStyle = `rgba(50,24,8,${between(0.04, 0.16)})`
    pen.lineWidth = between(0.6, 2)
    pen.beginPath()
    pen.moveTo(0, y)
    pen.bezierCurveTo(size / 3, y + between(-6, 6), (2 * size) / 3, y + between(-6, 6), size, y)
    pen.stroke()
  }
}

export const woodTexture = (color: string) =>
  canvasTexture(256, 256, (pen) => {
    pen.fillStyle = color
    pen.fillRect(0, 0, 256, 256)
    paintGrain(pen, 256)
  })

export const plankTexture = (repeat: [number, number]) =>
  canvasTexture(
    512,
    512,
    (pen) => {
      for (let plank = 0; plank < 8; plank++) {
        pen.fillStyle = `hsl(27 48% ${between(31, 39)}%)`
        pen.fillRect(0, plank * 64, 512, 64)
        pen.fillStyle = 'rgba(30,14,4,.6)'
        pen.fillRect(0, plank * 64, 512, 3)
        pen.fillRect((plank * 197) % 512, plank * 64, 3, 64)
      }
      paintGrain(pen, 512)
    },
    repeat,
  )

/** A framed board with one word on it. */
export const signTexture = (text: string, height: number, board: string, ink: string) =>
  canvasTexture(512, height, (pen) => {
    pen.fillStyle = board
    pen.fillRect(0, 0, 512, height)
    pen.fillStyle = pen.strokeStyle = ink
    pen.lineWidth = 10
    pen.strokeRect(8, 8, 496, height - 16)
    pen.font = `900 ${0.6 * height}px system-ui, sans-serif`
    pen.textAlign = 'center'
    pen.textBaseline = 'middle'
    pen.fillText(text, 256, 0.53 * height, 440)
  })

/** An oval's rings, from the rim inwards. */
export const rugTexture = (rings: [color: string, radius: number][]) =>
  canvasTexture(512, 512, (pen) => {
    for (const [color, radius] of rings) fillDisc(pen, color, 256, 256, radius * 258)
  })

/** A hanging cloth; `fold` gives its depth at each x. Its vertex colours darken the hollows. */
export function foldedCloth(
  width: number,
  height: number,
  segments: number,
  fold: (x: number) => number,
): PlaneGeometry {
  const cloth = new PlaneGeometry(width, height, segments, 1)
  const { position } = cloth.attributes
  const depths = Array.from({ length: position.count }, (_, at) => fold(position.getX(at)))
  const deepest = Math.max(...depths)
  depths.forEach((depth, at) => position.setZ(at, depth))
  const shades = depths.flatMap((depth) => Array<number>(3).fill(0.65 + (0.35 * depth) / deepest))
  cloth.setAttribute('color', new Float32BufferAttribute(shades, 3))
  cloth.computeVertexNormals()
  return cloth
}

const NARROWEST_ASPECT = 1.35

/** On a narrow stage the outer places would be out of reach. */
export function keepRoomInSight(camera: PerspectiveCamera): void {
  const zoom = Math.min(1, camera.aspect / NARROWEST_ASPECT)
  if (zoom === camera.zoom) return
  camera.zoom = zoom
  camera.updateProjectionMatrix()
}
