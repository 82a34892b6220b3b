import { AdditiveBlending, CircleGeometry, type Scene, Vector3 } from 'three'
import { canvasTexture } from '#core/graphics/textures.ts'
import { lerp } from '#shared/numbers.ts'
import type { ModeContext } from '../../core/mode.ts'
import { glowTexture } from '../../core/textures.ts'
import { badge, fadeTo, highlight, strokeTick, WARM_GLOW } from '../room/marks.ts'
import { pickTarget } from '../room/place-picker.ts'
import { fillDisc } from '../../core/scenery.ts'

const row = (xs: number[], y: number, z: number) => xs.map((x) => new Vector3(x, y, z))

/** Bookcase, wall shelf, sideboard, coffee table, floor. */
export const CRIME_SLOT_SPOTS = [
  ...[2.38, 1.48, 0.58].flatMap((y) => row([-3.95, -3], y, -2.05)),
  ...row([1.35, 2.4, 3.45], 2.33, -2.25),
  ...row([1.35, 2.4, 3.45], 0.98, -1.75),
  ...row([-0.55, 0.55], 0.62, 0.15),
  ...row([-3.2, -1.75, 1.75, 3.2], 0.02, 1.55),
]

export const PROP_SIZE = 0.82

export const CRIME_TARGETS = CRIME_SLOT_SPOTS.map((spot) =>
  pickTarget(spot, new Vector3(0.95, 0.85, 0.85), PROP_SIZE),
)

const PAIR_COLORS = ['#ff3d5a', '#2f8bff', '#22c55e']
const GUILTY_GLOW = 0xff3d5a

function softShadow(pen: CanvasRenderingContext2D, paint: () => void): void {
  pen.save()
  pen.shadowColor = 'rgba(0,0,0,.45)'
  pen.shadowBlur = 6
  paint()
  pen.restore()
}

const markerTexture = (color: string, pair: number) =>
  canvasTexture(128, 128, (pen) => {
    pen.beginPath()
    pen.roundRect(12, 10, 104, 106, 18)
    pen.fillStyle = '#ffd21f'
    softShadow(pen, () => pen.fill())
    pen.save()
    pen.clip()
    pen.fillStyle = color
    pen.fillRect(0, 0, 128, 36)
    pen.restore()
    pen.fillStyle = pen.strokeStyle = '#1b1405'
    pen.lineWidth = 6
    pen.stroke()
    pen.font = '900 72px system-ui, sans-serif'
    pen.textAlign = 'center'
    pen.fillText(String(pair + 1), 64, 102)
  })

const checkTexture = () =>
  canvasTexture(128, 128, (pen) => {
    softShadow(pen, () => fillDisc(pen, '#22c55e', 64, 64, 54))
    pen.strokeStyle = '#eafff1'
    pen.lineWidth = 7
    pen.stroke()
    strokeTick(pen, 16)
  })

/** What a place should show in this frame. */
export interface PlaceState {
  glow: number
  guilty: boolean
  selected: boolean
  /** The villain's pair that it belongs to, or -1. */
  pair: number
  checked: boolean
}

/** By place: its disc, halo, numbered marker and check. */
export function addPlaceMarks({ scope }: ModeContext, scene: Scene) {
  const numbers = PAIR_COLORS.map((color, pair) => scope.keep(markerTexture(color, pair)))
  const tick = checkTexture()
  const circle = new CircleGeometry(0.42, 32).rotateX(-Math.PI / 2).translate(0, 0.006, 0)

  return CRIME_SLOT_SPOTS.map((spot) => {
    const disc = highlight(circle)
    disc.position.copy(spot)
    const halo = badge(glowTexture(), spot, { x: 0, y: 0.38, z: 0.3 })
    halo.material.blending = AdditiveBlending
    halo.scale.setScalar(1.5)
    halo.renderOrder--
    const marker = badge(numbers[0], spot, { x: 0, y: 0.16, z: 0.5 })
    const check = badge(tick, spot, { x: 0.34, y: 0.62, z: 0.5 })
    scene.add(disc, halo, marker, check)

    return {
      marker,
      check,
      update(dt: number, time: number, { glow, guilty, selected, pair, checked }: PlaceState): void {
        halo.material.color.copy(disc.material.color.set(guilty ? GUILTY_GLOW : WARM_GLOW))
        fadeTo(disc, glow, dt)
        fadeTo(halo, guilty || selected ? 0.9 * glow : 0, dt)
        fadeTo(check, checked ? 1 : 0, dt)
        check.scale.setScalar(lerp(0.01, 0.34, check.material.opacity))
        fadeTo(marker, pair < 0 ? 0 : 1, dt)
        marker.scale.setScalar(lerp(0.05, 0.38, marker.material.opacity))
        if (pair < 0) return
        marker.material.map = numbers[pair % numbers.length]
        marker.position.y = spot.y + 0.16 + Math.sin(3 * time + pair) * 0.02
      },
    }
  })
}
