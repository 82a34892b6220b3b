/*
 * Maps the item ids of the 'tapete' slot to the components that draw them, without calling any.
 */
import type { SlotArt } from '../../drawer.ts'
import {
  CapachoVelhoArt,
  TapeteListradoArt,
  TapeteNuvemArt,
  TapeteOncinhaArt,
  TapeteRedondoArt,
} from './basic.tsx'
import { ToalhaPraiaArt } from './kits/toalha-praia.tsx'
import { TapeteAuroraArt } from './premium/tapete-aurora.tsx'
import { TapeteDragaoArt } from './premium/tapete-dragao.tsx'
import { TapeteMagicoArt } from './premium/tapete-magico.tsx'
import { TapetePersaArt } from './premium/tapete-persa.tsx'
import { TapeteYogaArt } from './premium/tapete-yoga.tsx'

/**
 * Keys must equal the item ids exactly; the annotation lets the compiler reject one that the
 * slot's type doesn't contain. The sequence has no bearing on a lookup by key.
 */
export const RUG_ART: SlotArt<'tapete'> = {
  'tapete-redondo': TapeteRedondoArt,
  'tapete-listrado': TapeteListradoArt,
  'tapete-nuvem': TapeteNuvemArt,
  'tapete-oncinha': TapeteOncinhaArt,
  'capacho-velho': CapachoVelhoArt,
  'tapete-yoga': TapeteYogaArt,
  'tapete-persa': TapetePersaArt,
  'tapete-magico': TapeteMagicoArt,
  'tapete-aurora': TapeteAuroraArt,
  'tapete-dragao': TapeteDragaoArt,
  'toalha-praia': ToalhaPraiaArt,
}
