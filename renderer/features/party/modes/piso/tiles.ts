import { Color, Mesh, MeshStandardMaterial, type Scene, Vector3 } from 'three'
import { RoundedBoxGeometry } from 'three/addons/geometries/RoundedBoxGeometry.js'
import { canvasTexture, withStops } from '#core/graphics/textures.ts'
import { FLOOR_COLORS, floorTileAt, floorTileCenter } from '#shared/party/floor-rules.ts'
import { PARTY_RULES } from '#shared/party/rules.ts'
import { type PisoView, UNLIT } from '#shared/party/views/floor.ts'
import { between, damp, easing } from '../../core/motion.ts'
import { FLOOR_GRAVITY } from './floor-walker.ts'

const { PISO_N, PISO_TILE } = PARTY_RULES
const FLOOR_TILE_GAP = 0.12
const FLOOR_DARK = new Color(0x14121c)
const SHIMMER = new Color(0x6a3dff)
const LIGHTS = FLOOR_COLORS.map(({ css }) => new Color(css))
const LIT_GLOW = 1.25
const THICKNESS = 0.32

export interface FloorTile {
  mesh: Mesh
  mat: MeshStandardMaterial
  home: Vector3
  vel: Vector3
  spin: Vector3
  falling: boolean
  /** Seconds for which a falling tile still trembles in its place. */
  delay: number
}

const bulbTexture = () =>
  canvasTexture(256, 256, (pen) => {
    pen.fillStyle = '#2a2a2a'
    pen.fillRect(0, 0, 256, 256)
    for (let bulb = 0; bulb < 256; bulb++) {
      const [x, y] = [8 + 16 * (bulb % 16), 8 + 16 * Math.floor(bulb / 16)]
      pen.fillStyle = withStops(pen.createRadialGradient(x, y, 0, x, y, 8), [
        [0.6, '#fff'],
        [1, 'rgba(255,255,255,0)'],
      ])
      pen.fillRect(x - 8, y - 8, 16, 16)
    }
    pen.strokeStyle = '#000'
    pen.lineWidth = 6
    pen.strokeRect(0, 0, 256, 256)
  })

export function buildFloor(scene: Scene, shadows: boolean): FloorTile[] {
  const side = PISO_TILE - FLOOR_TILE_GAP
  const slab = new RoundedBoxGeometry(side, THICKNESS, side, 2, 0.07)
  const map = bulbTexture()
  return Array.from({ length: PISO_N * PISO_N }, (_, index) => {
    const mat = new MeshStandardMaterial({
      ...{ color: FLOOR_DARK, map, emissiveMap: map, emissiveIntensity: 0 },
      ...{ roughness: 0.35, metalness: 0.1 },
      // Tone mapping turns the red orange and the blue violet, and the game is about telling them apart.
      toneMapped: false,
    })
    const { x, z } = floorTileCenter(index)
    const home = new Vector3(x, -THICKNESS / 2, z)
    const mesh = new Mesh(slab, mat)
    mesh.position.copy(home)
    mesh.receiveShadow = true
    mesh.castShadow = shadows
    scene.add(mesh)
    return { mesh, mat, home, vel: new Vector3(), spin: new Vector3(), falling: false, delay: 0 }
  })
}

/** All but the holes rise from below. */
export function resetTiles(tiles: FloorTile[], holes: number[]): void {
  tiles.forEach((tile, index) => {
    const { mesh } = tile
    tile.falling = false
    mesh.visible = !holes.includes(index)
    mesh.position.copy(tile.home).setY(mesh.visible ? -3 : -40)
    mesh.rotation.set(0, 0, 0)
  })
}

export function dropTile(tile: FloorTile, delay: number): void {
  tile.falling = true
  tile.delay = delay
  tile.vel.set(between(-1, 1), 0, between(-1, 1))
  tile.spin.set(between(-1.5, 1.5), between(-1, 1), between(-1.5, 1.5))
}

/** Whether there is something to stand on. */
export function floorAt(tiles: FloorTile[], { holes, phase }: PisoView, x: number, z: number): boolean {
  const index = floorTileAt(x, z)
  if (index === null || holes.includes(index)) return false
  return phase !== 'drop' || !tiles[index].falling || tiles[index].delay > 0.05
}

export function updateTiles(tiles: FloorTile[], piso: PisoView, time: number, dt: number): void {
  for (let index = 0; index < tiles.length; index++) {
    if (!tiles[index].mesh.visible) continue
    moveTile(tiles[index], index, time, dt)
    lightTile(tiles[index], index, piso, time, dt)
  }
}

function moveTile(tile: FloorTile, index: number, time: number, dt: number): void {
  const { mesh, home, vel, spin } = tile
  const { position, rotation } = mesh
  if (!tile.falling) position.y = damp(position.y, home.y, 8, dt)
  else if (tile.delay > 0) {
    tile.delay -= dt
    position.x = home.x + 0.05 * Math.sin(60 * time + index)
  } else {
    vel.y -= 0.8 * FLOOR_GRAVITY * dt
    position.addScaledVector(vel, dt)
    rotation.set(rotation.x + spin.x * dt, rotation.y + spin.y * dt, rotation.z + spin.z * dt)
    mesh.visible = position.y >= -20
  }
}

function lightTile({ mat }: FloorTile, index: number, piso: PisoView, time: number, dt: number): void {
  const light: Color | undefined = LIGHTS[piso.tiles?.[index] ?? UNLIT]
  let glow = LIT_GLOW
  if (light) {
    mat.color.lerp(light, easing(18, dt))
    mat.emissive.lerp(light, easing(18, dt))
    if (piso.phase === 'mark' && piso.mine === index) glow *= 0.6 + 0.4 * Math.sin(10 * time)
  } else {
    mat.color.lerp(FLOOR_DARK, easing(10, dt))
    mat.emissive.copy(SHIMMER)
    glow = 0.05 + 0.05 * Math.sin(3 * time - 0.6 * ((index % PISO_N) + Math.floor(index / PISO_N)))
  }
  mat.emissiveIntensity = damp(mat.emissiveIntensity, glow, 10, dt)
}
