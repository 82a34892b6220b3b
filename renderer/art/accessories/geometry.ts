import type { ComponentType } from 'react'
import type { AccessoryIdIn, AccessorySlot } from '#shared/pet/accessories.ts'

/** Where the figure is, for what it wears. */
export interface AccessoryGeometry {
  /** The head's centre and radius. */
  hx: number
  hy: number
  R: number
  /** How far each eye is from the centre line, and the eyes' height. */
  ex: number
  ey: number
  /** The body's centre, half-width and half-height. */
  bx: number
  by: number
  brx: number
  bry: number
  /** The figure's own id. A drawer adds its tag to name a gradient, an effect its layer too. */
  uid: string
  /** Set where the pet turns its back, and all that it wears there its outside. */
  fromBehind?: boolean
}

/** No round body is wider; only blobs are. */
const WIDEST_BODY = 30

/** A half-width in body radii. Beside a wider blob a thing stands out no further, or it would dwarf the pet. */
export const beyondBody = (brx: number, share: number) => brx + (share - 1) * Math.min(brx, WIDEST_BODY)

/** An effect is drawn twice: behind the pet and over it. */
export type EffectLayer = 'back' | 'front'

export interface EffectProps extends AccessoryGeometry {
  layer: EffectLayer
}

export type DrawerTable<Slot extends AccessorySlot, Props = AccessoryGeometry> = Record<
  AccessoryIdIn<Slot>,
  ComponentType<Props>
>
