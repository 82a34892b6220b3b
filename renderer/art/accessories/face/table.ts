import type { DrawerTable } from '../geometry.ts'
import { Aviators, DivingMask, HeartGlasses, RoundGlasses, StereoGlasses, Sunglasses } from './glasses.tsx'
import { Moustache, NoseButterfly, PartyBlowout, VampireFangs } from './jokes.tsx'
import { MasqueradeMask } from './mascara-baile.tsx'
import { EyePatch, HeroMask, KitsuneMask } from './masks.tsx'
import { Monocle } from './monoculo.tsx'
import { NeonGlasses } from './oculos-neon.tsx'
import { LaserGaze } from './olhar-laser.tsx'
import { CyberVisor } from './visor-cyber.tsx'

export const FACE_ITEMS: DrawerTable<'rosto'> = {
  oculos: Sunglasses,
  'oculos-coracao': HeartGlasses,
  'oculos-3d': StereoGlasses,
  aviador: Aviators,
  'oculos-redondos': RoundGlasses,
  'oculos-mergulho': DivingMask,
  bigode: Moustache,
  'lingua-sogra': PartyBlowout,
  'dentes-vampiro': VampireFangs,
  'borboleta-nariz': NoseButterfly,
  'mascara-baile': MasqueradeMask,
  'mascara-heroi': HeroMask,
  'mascara-kitsune': KitsuneMask,
  'tapa-olho': EyePatch,
  'olhar-laser': LaserGaze,
  'visor-cyber': CyberVisor,
  monoculo: Monocle,
  'oculos-neon': NeonGlasses,
}
