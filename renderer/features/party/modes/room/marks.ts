/*
 * Makes marks that lie over a scene, glowing meshes and flat sprites, and fades them in and out.
 * Both start at opacity 0 and hidden, so neither shows until `fadeTo` has run with a higher
 * target. It has to run every frame, since nothing else here moves opacity or visibility.
 */
import {
  AdditiveBlending,
  type BufferGeometry,
  Mesh,
  MeshBasicMaterial,
  Sprite,
  SpriteMaterial,
  type Texture,
  type Vector3Like,
} from 'three'
import { damp } from '../../core/motion.ts'

export const WARM_GLOW = 0xffc94a

const GLOW_RATE = 14
const FAINTEST = 0.004

export type Highlight = Mesh<BufferGeometry, MeshBasicMaterial>

export function highlight(geometry: BufferGeometry): Highlight {
  // One material for each mark, because `fadeTo` changes its opacity and a shared one would fade
  // them together.
  const material = new MeshBasicMaterial({
    color: WARM_GLOW,
    transparent: true,
    opacity: 0,
    blending: AdditiveBlending,
    toneMapped: false,
    depthWrite: false,
  })
  const mesh = new Mesh(geometry, material)
  mesh.visible = false
  return mesh
}

/** What has faded out is not drawn. */
export function fadeTo(mark: Highlight | Sprite, opacity: number, dt: number): void {
  mark.material.opacity = damp(mark.material.opacity, opacity, GLOW_RATE, dt)
  // With a cut at 0.004 the mesh is dropped before its opacity is exactly 0.
  mark.visible = mark.material.opacity > FAINTEST
}

/**
 * With middle 0.5 and reach 0.2 it swings between 0.3 and 0.7.
 */
export const pulse = (time: number, middle: number, reach: number, rate = 6): number =>
  middle + Math.sin(time * rate) * reach

/** Hidden at first, and drawn over everything. */
export function badge(map: Texture, spot: Vector3Like, offset: Vector3Like): Sprite {
  const sprite = new Sprite(
    new SpriteMaterial({ map, depthTest: false, depthWrite: false, toneMapped: false, opacity: 0 }),
  )
  sprite.position.copy(spot).add(offset)
  sprite.renderOrder = 10
  sprite.visible = false
  return sprite
}

/** For a canvas of 128 by 128. */
export function strokeTick(pen: CanvasRenderingContext2D, width: number): void {
  pen.strokeStyle = '#fff'
  pen.lineWidth = width
  pen.lineCap = 'round'
  pen.lineJoin = 'round'
  pen.beginPath()
  pen.moveTo(38, 66)
  pen.lineTo(56, 84)
  pen.lineTo(91, 45)
  pen.stroke()
}
