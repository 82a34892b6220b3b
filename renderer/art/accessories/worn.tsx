import { createElement, memo, type ComponentType, type ReactElement } from 'react'
import { accessorySlot } from '#shared/pet/accessories.ts'
import { BACK_ITEMS } from './back/table.ts'
import { EAR_ITEMS } from './ears/table.ts'
import { EFFECTS } from './effects/table.ts'
import { FACE_ITEMS } from './face/table.ts'
import type { AccessoryGeometry, EffectLayer } from './geometry.ts'
import { HEAD_ITEMS } from './head/table.ts'
import { NECK_ITEMS } from './neck/table.ts'

/** Remembered, so that a talking mouth doesn't rebuild an aura. */
const remembered = <Props extends object>(table: Record<string, ComponentType<Props>>) =>
  new Map(Object.entries(table).map(([id, drawer]) => [id, memo(drawer)]))

// These two are worn on the back, but would vanish behind the head.
const { fada, papagaio, ...behindBody } = BACK_ITEMS

const OVER_FACE = remembered({
  ...HEAD_ITEMS,
  ...FACE_ITEMS,
  ...NECK_ITEMS,
  ...EAR_ITEMS,
  fada,
  papagaio,
})
const BEHIND_BODY = remembered(behindBody)
const AROUND = remembered(EFFECTS)

interface WornProps {
  id: string
  geo: AccessoryGeometry
}

const mount = <Props extends object>(drawer: ComponentType<Props> | undefined, id: string, props: Props) =>
  drawer ? createElement(drawer, { ...props, key: id }) : null

/** Something for the head, face, neck or ears. */
export const HeadAccessory = ({ id, geo }: WornProps) => mount(OVER_FACE.get(id), id, geo)

/** May be called as a function, to learn whether an id belongs behind the body: it uses no hook. */
export const BackItem = ({ id, geo }: WornProps): ReactElement | null => mount(BEHIND_BODY.get(id), id, geo)

export const LayeredEffect = ({ id, layer, geo }: WornProps & { layer: EffectLayer }) =>
  mount(AROUND.get(id), id, { ...geo, layer })

/** Sorts what a pet wears by where it is drawn. Only the first effect counts. */
export function sortWorn(ids: readonly string[]) {
  const worn = [...new Set(ids)]
  return {
    effect: worn.find((id) => accessorySlot(id) === 'efeito'),
    back: worn.filter((id) => BEHIND_BODY.has(id)),
    head: worn.filter((id) => OVER_FACE.has(id)),
    hatted: worn.some((id) => accessorySlot(id) === 'cabeca'),
  }
}
