import { CircleGeometry, Mesh } from 'three'
import { hiddenPicture } from '#core/graphics/pictures.ts'
import { canvasTexture } from '#core/graphics/textures.ts'
import { mulberry32 } from '#shared/random.ts'
import { VILLAGE_PLAZA } from '#shared/world/village.ts'
import { STAGE_SCALE } from '../../stage/space.ts'
import type { StageKit } from '../../stage/stage-kit.ts'

const RADIUS = VILLAGE_PLAZA.r + 4
const BAND = 12
const BANDS = 16
const KERB = BANDS - 1
const GROUT = { color: '#9c8466', half: 0.45 }
const KERB_COLORS = ['#b9a68e', '#a99781']
const STONES = ['#e8d2a8', '#d9bf93', '#f0dfbc', '#cdb187', '#e2c79b']
const STAR = { color: '#fbf1da', from: 34, to: 72, points: 8 }

/** A star of eight points around the fountain, which narrow outwards. */
function isInStar(inner: number, outer: number, angle: number): boolean {
  if (inner < STAR.from || outer > STAR.to) return false
  const turn = (angle * STAR.points) / (2 * Math.PI)
  return Math.abs(turn - Math.floor(turn) - 0.5) > 0.5 - (STAR.to - outer) / 90
}

function layStones(pen: CanvasRenderingContext2D, r: () => number): void {
  for (let band = 0; band < BANDS; band++) {
    const inner = band * BAND
    const outer = Math.min(inner + BAND, RADIUS)
    const middle = (inner + outer) / 2
    const count = Math.max(6, Math.round((2 * Math.PI * middle) / (band === KERB ? 9 : 15)))
    const span = (2 * Math.PI) / count
    const gap = (2 * GROUT.half) / Math.max(4, middle)
    for (let stone = 0; stone < count; stone++) {
      const from = (stone + (band % 2) / 2) * span
      const variety = stone * 7 + band * 3 + Math.floor(2 * r())
      pen.fillStyle =
        band === KERB
          ? KERB_COLORS[stone % 2]
          : isInStar(inner, outer, from + span / 2)
            ? STAR.color
            : STONES[variety % STONES.length]
      pen.beginPath()
      pen.arc(0, 0, outer - GROUT.half, from + gap, from + span - gap)
      pen.arc(0, 0, inner + GROUT.half, from + span - gap, from + gap, true)
      pen.fill()
    }
  }
}

const GRAIN_PX = 128

/** Faint specks, as a tile: every pixel of the plaza would take too long. */
function grainTile(): HTMLCanvasElement {
  const pen = hiddenPicture(GRAIN_PX, GRAIN_PX)
  const specks = pen.createImageData(GRAIN_PX, GRAIN_PX)
  const random = mulberry32(3)
  for (let at = 0; at < specks.data.length; at += 4) {
    const light = 14 * (random() - 0.5)
    specks.data.fill(light > 0 ? 255 : 0, at, at + 3)
    // A dark speck takes from bright stones what a bright one can hardly add.
    specks.data[at + 3] = Math.abs(light) * (light > 0 ? 5 : 1.2)
  }
  pen.putImageData(specks, 0, 0)
  return pen.canvas
}

const pavingTexture = (side: number, r: () => number) =>
  canvasTexture(side, side, (pen) => {
    pen.fillStyle = GROUT.color
    pen.fillRect(0, 0, side, side)
    pen.save()
    pen.translate(side / 2, side / 2)
    pen.scale(side / 2 / RADIUS, side / 2 / RADIUS)
    layStones(pen, r)
    pen.restore()
    pen.fillStyle = pen.createPattern(grainTile(), 'repeat')!
    pen.fillRect(0, 0, side, side)
  })

/** Paves the plaza in rings around the fountain. */
export function addPaving({ prof, r, keep, lambert, at3, scene }: StageKit): void {
  const map = keep(pavingTexture(prof.detail ? 2048 : 1024, r))
  map.anisotropy = 8
  const stone = Object.assign(lambert({ key: 'paving' }), {
    map,
    vertexColors: false,
    // It lies on the ground.
    polygonOffset: true,
    polygonOffsetFactor: -2,
    polygonOffsetUnits: -2,
  })
  const disc = keep(new CircleGeometry(RADIUS * STAGE_SCALE, 96).rotateX(-Math.PI / 2))
  const plaza = new Mesh(disc, stone)
  plaza.position.copy(at3(VILLAGE_PLAZA.x, VILLAGE_PLAZA.y, 0.04))
  plaza.receiveShadow = prof.shadows > 0
  scene.add(plaza)
}
