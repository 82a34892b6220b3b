import { Mesh, type Object3D, PlaneGeometry } from 'three'
import { mergeGeometries } from 'three/addons/utils/BufferGeometryUtils.js'
import type { StageKit } from '../stage-kit.ts'

interface SignBoard {
  width: number
  height: number
  /** Where its middle hangs. */
  place: readonly [x: number, y: number, z: number]
  turn?: number
  /** Of the beam or post between its two faces. */
  thickness?: number
}

/** A painted name that hangs from something. It fades with it, and can be read from both sides. */
export function addSignBoard(
  { keep, lambert, signTexture }: StageKit,
  parent: Object3D,
  text: string,
  { width, height, place, turn = 0, thickness = 0.1 }: SignBoard,
): void {
  const face = () => new PlaneGeometry(width, height).translate(0, 0, thickness / 2)
  // From behind, a single one would stand in mirror writing.
  const faces = keep(mergeGeometries([face(), face().rotateY(Math.PI)]))
  const map = signTexture(text, Math.round((160 * width) / height))
  const board = new Mesh(
    faces,
    // Its corners are round.
    Object.assign(lambert({ key: 'sign', fade: 'whole' }), { map, vertexColors: false, alphaTest: 0.5 }),
  )
  board.position.set(...place)
  board.rotation.y = turn
  parent.add(board)
}
