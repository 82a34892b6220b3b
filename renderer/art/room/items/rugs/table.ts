import type { SlotArt } from '../../drawer.ts'
import {
  CapachoVelhoArt,
  TapeteListradoArt,
  TapeteNuvemArt,
  TapeteOncinhaArt,
  TapeteRedondoArt,
} from './basic.tsx'

export const RUG_ART: SlotArt<'tapete'> = {
  'tapete-redondo': TapeteRedondoArt,
  'tapete-listrado': TapeteListradoArt,
  'tapete-nuvem': TapeteNuvemArt,
  'tapete-oncinha': TapeteOncinhaArt,
  'capacho-velho': CapachoVelhoArt,
}
