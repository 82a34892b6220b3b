import { CircleGeometry, PlaneGeometry, type Scene, Vector3 } from 'three'
import { canvasTexture } from '#core/graphics/textures.ts'
import { PARTY_RULES } from '#shared/party/rules.ts'
import type { ModeContext } from '../../core/mode.ts'
import { badge, highlight, strokeTick } from '../room/marks.ts'
import { pickTarget } from '../room/place-picker.ts'
import { fillDisc } from '../../core/scenery.ts'

const { SHELF_SLOTS, SHELF_POS } = PARTY_RULES
const PER_ROW = 4
const MARK_OFFSET = new Vector3(0.36, 0.86, 0.5)
const MARK_GROWS_S = 0.25

export const isNiche = (place: number): boolean => place < SHELF_SLOTS

export const shelfSlotPosition = (place: number): Vector3 =>
  isNiche(place)
    ? new Vector3(-1.68 + 1.12 * (place % PER_ROW), place < PER_ROW ? 1.4 : 0.2, 0.08)
    : new Vector3(-2.45 + 0.7 * (place - SHELF_SLOTS), 0, 1)

export const sizeAt = (place: number): number => (isNiche(place) ? 1 : 0.7)

export const SHELF_SPOTS = Array.from({ length: SHELF_POS }, (_, place) => shelfSlotPosition(place))

export const SHELF_TARGETS = SHELF_SPOTS.map((spot, place) =>
  pickTarget(spot, isNiche(place) ? new Vector3(1.04, 1.1, 0.9) : new Vector3(0.66, 0.8, 0.8), sizeAt(place)),
)

/** By place. */
export function addHighlights(scene: Scene) {
  const panel = new PlaneGeometry(1.05, 1.08).translate(0, 0.54, -0.41)
  const disc = new CircleGeometry(0.32, 32).rotateX(-Math.PI / 2).translate(0, 0.004, 0)
  return SHELF_SPOTS.map((spot, place) => {
    const glow = highlight(isNiche(place) ? panel : disc)
    glow.position.copy(spot)
    scene.add(glow)
    return glow
  })
}

const hitMarkTexture = (right: boolean) =>
  canvasTexture(128, 128, (pen) => {
    fillDisc(pen, right ? '#22c55e' : '#ef4444', 64, 64, 56)
    if (right) return strokeTick(pen, 14)
    pen.strokeStyle = '#fff'
    pen.lineWidth = 14
    pen.lineCap = 'round'
    pen.beginPath()
    pen.moveTo(43, 43)
    pen.lineTo(85, 85)
    pen.moveTo(85, 43)
    pen.lineTo(43, 85)
    pen.stroke()
  })

/** The tick or cross of each niche. */
export function addHitMarks({ scope }: ModeContext, scene: Scene) {
  const [wrong, right] = [false, true].map((isRight) => scope.keep(hitMarkTexture(isRight)))
  const marks = SHELF_SPOTS.slice(0, SHELF_SLOTS).map((spot) => ({
    sprite: badge(right, spot, MARK_OFFSET),
    grown: 0,
  }))
  for (const { sprite } of marks) scene.add(sprite)
  return {
    show(niche: number, isRight: boolean): void {
      const mark = marks[niche]
      mark.grown = 0
      mark.sprite.visible = true
      mark.sprite.material.setValues({ map: isRight ? right : wrong, opacity: 1 })
    },
    clear(): void {
      for (const { sprite } of marks) sprite.visible = false
    },
    update(dt: number): void {
      for (const mark of marks) {
        const grown = (mark.grown = Math.min(1, mark.grown + dt / MARK_GROWS_S))
        mark.sprite.scale.setScalar(0.32 * grown * (1.4 - 0.4 * grown))
      }
    },
  }
}
