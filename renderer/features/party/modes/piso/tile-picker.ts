import {
  type Camera,
  Mesh,
  MeshBasicMaterial,
  Plane,
  Raycaster,
  RingGeometry,
  type Scene,
  Vector2,
  Vector3,
} from 'three'
import { floorTileAt, floorTileCenter } from '#shared/party/floor-rules.ts'
import { PARTY_RULES } from '#shared/party/rules.ts'
import type { PisoView } from '#shared/party/views/floor.ts'
import type { ModeContext } from '../../core/mode.ts'
import { between } from '../../core/motion.ts'
import { showBanner } from '../../hud/store.ts'
import { markPisoTile } from '../../moves.ts'
import { playerColor } from '../../robot/looks.ts'
import { partySynth } from '../../sound/synth.ts'
import type { FloorTile } from './tiles.ts'

const { PISO_TILE } = PARTY_RULES
const GROUND = new Plane(new Vector3(0, 1, 0))
const raycaster = new Raycaster()
const point = new Vector3()

type Frame = Mesh<RingGeometry, MeshBasicMaterial>

function frameOf(shape: RingGeometry, color: number, opacity = 1): Frame {
  return new Mesh(shape, new MeshBasicMaterial({ color, opacity, transparent: true, toneMapped: false }))
}

function layOn(frame: Frame, tile: number | null, height: number): void {
  frame.visible = tile !== null
  if (tile === null) return
  const { x, z } = floorTileCenter(tile)
  frame.position.set(x, height, z)
}

/** The exclusion: choosing a tile with the pointer, and the frames that show the choices. */
export class TilePicker {
  private readonly ctx: ModeContext
  private readonly camera: Camera
  private readonly shape = new RingGeometry(0.36 * PISO_TILE, 0.46 * PISO_TILE, 4)
    .rotateZ(Math.PI / 4)
    .rotateX(-Math.PI / 2)
  private readonly hoverFrame = this.outlined(0xffffff, 0.9)
  private readonly ownFrame = this.outlined(0xff2a4d)
  private readonly markRings: Frame[] = []
  private readonly mouse = new Vector2(9, 9)
  private marking = false

  constructor(ctx: ModeContext, scene: Scene, camera: Camera) {
    const { canvas, input } = ctx.core
    this.ctx = ctx
    this.camera = camera
    this.hoverFrame.visible = this.ownFrame.visible = false
    scene.add(this.hoverFrame, this.ownFrame)
    ctx.scope.listen(canvas, 'pointermove', (event) => this.aim(event))
    ctx.scope.listen(canvas, 'pointerdown', (event) => {
      this.aim(event)
      if (event.button === 0 && input.on) void this.mark(this.hover())
    })
    ctx.scope.onEnd(() => (canvas.style.cursor = ''))
  }

  /** Gives null, or why the choice does not stand. */
  async mark(tile: number | null): Promise<string | null> {
    const piso = this.ctx.view()?.piso
    if (tile === null || this.marking || !piso || !this.isPicking(piso) || piso.holes.includes(tile))
      return 'sem quadrado'
    this.marking = true
    const refusal = await markPisoTile(tile)
    this.marking = false
    if (refusal) showBanner(refusal, 'bad', 1200)
    else partySynth.fxs.mark()
    return refusal
  }

  /** Everybody's choice, in their colour. The frames fall with their tiles. */
  showMarks({ marks }: PisoView, tiles: FloorTile[]): void {
    for (const [id, tile] of Object.entries(marks)) {
      const frame = this.outlined(playerColor(this.ctx.view(), id).body)
      frame.position.y = 0.19 + 0.004 * this.markRings.length
      frame.scale.setScalar(between(0.8, 1.05))
      tiles[tile].mesh.add(frame)
      this.markRings.push(frame)
    }
  }

  clearMarks(): void {
    for (const frame of this.markRings.splice(0))
      frame.removeFromParent().traverse((part) => (part as Frame).material.dispose())
  }

  update(piso: PisoView, time: number): void {
    const picking = this.isPicking(piso)
    const hover = picking ? this.hover() : null
    const tile = hover !== null && piso.holes.includes(hover) ? null : hover
    layOn(this.hoverFrame, tile, 0.04)
    this.hoverFrame.scale.setScalar(1 + 0.04 * Math.sin(8 * time))
    layOn(this.ownFrame, piso.phase === 'mark' ? piso.mine : null, 0.05)
    this.ownFrame.rotation.y = 1.5 * time
    const { style } = this.ctx.core.canvas
    const cursor = !picking ? '' : tile === null ? 'crosshair' : 'pointer'
    if (style.cursor !== cursor) style.cursor = cursor
  }

  /** Without its dark edge, a frame would vanish on a tile of its own colour. */
  private outlined(color: number, opacity?: number): Frame {
    const frame = frameOf(this.shape, color, opacity)
    const edge = frameOf(this.shape, 0x07060d)
    edge.scale.setScalar(1.12)
    edge.position.y = -0.015
    frame.renderOrder = 1
    return frame.add(edge)
  }

  private isPicking({ phase, alive, mine }: PisoView): boolean {
    return phase === 'mark' && mine === null && alive.includes(this.ctx.me)
  }

  private aim({ clientX, clientY }: PointerEvent): void {
    const { left, top, width, height } = this.ctx.core.canvas.getBoundingClientRect()
    this.mouse.set((2 * (clientX - left)) / width - 1, 1 - (2 * (clientY - top)) / height)
  }

  private hover(): number | null {
    this.camera.updateMatrixWorld()
    raycaster.setFromCamera(this.mouse, this.camera)
    return raycaster.ray.intersectPlane(GROUND, point) ? floorTileAt(point.x, point.z) : null
  }
}
