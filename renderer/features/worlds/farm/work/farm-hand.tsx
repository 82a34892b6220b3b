import { useRef, useState } from 'react'
import { useWorld } from '#features/pet/world/index.ts'
import { nearestChest } from '#shared/world/farm/land/footprints.ts'
import { useHand } from '../../screen/hand/use-hand.ts'
import { walkerNow } from '../../screen/entry/start-world.ts'
import { useEachFrame, useWorldView } from '../../screen/view/world-view.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import { useFarmScene } from '../screen/scene.ts'
import type { AimKind } from './aim.ts'
import { aimOnFarm } from './farm-aim.ts'
import { farmHand } from './use-held-item.ts'

const GOLDEN: ReadonlySet<AimKind> = new Set(['harvest', 'pickup', 'pinOpen'])

/** How near the pet must stand to open a chest. */
export const CHEST_REACH = 42

/** The number of the chest that the pet stands at; -1 for none. */
export function chestInReach(): number {
  const me = walkerNow('fazenda')
  return me ? nearestChest(me, useFarm.getState().l.builds, CHEST_REACH) : -1
}

/** A guest opens their own bag, to leave a gift. */
export const toggleGifts = (): void =>
  useFarmScene.setState(({ gifts }) => ({ gifts: gifts ? null : { nearChest: chestInReach() === 0 } }))

function openBag(): void {
  if (useFarm.getState().vis) {
    if (useWorld.getState().room?.host?.perm === 'help') toggleGifts()
    return
  }
  const chest = chestInReach()
  if (chest < 0) farm.open('bag')
  else farm.open('chest', chest)
}

/** The user's hand on the farm: its keys, and the light on what it would work on. */
export function FarmHand() {
  const view = useWorldView()
  const isLive = useFarmScene(({ isLive, talk }) => isLive && !talk)
  const [work] = useState(() => farmHand(view))
  useHand({ isLive, openBag, work: () => void work() })

  const ringed = useRef('')
  useEachFrame(() => {
    const { world } = useFarmScene.getState()
    const { field, debris } = aimOnFarm(view)
    const tone = !field || field.far || !field.ok ? 'bad' : GOLDEN.has(field.kind) ? 'gold' : 'ok'
    world?.focusTiles(field?.tiles ?? [], tone)
    const ring = debris ? `${debris.piece.id} ${debris.ok}` : ''
    if (ring === ringed.current) return
    ringed.current = ring
    world?.focus(debris?.piece.id ?? null, debris?.ok ?? false)
  })
  return null
}
