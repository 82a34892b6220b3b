/*
 * Gathers the effect components into one lookup from an effect's id to the component that draws
 * it. Nothing is rendered here: the table holds the components themselves, and whoever looks one
 * up supplies the props, such as the layer and the uid. Some modules supply several entries, for
 * example both fire auras or all the falling particles.
 */
import type { DrawerTable, EffectProps } from '../geometry.ts'
import { HarvestAura } from './aura-colheita.tsx'
import { AuroraAura } from './auras/aurora.tsx'
import { RainbowBubblesAura } from './auras/bolhas-arcoiris.tsx'
import { MagicAura } from './auras/brilho-magico.tsx'
import { RuneCircleAura } from './auras/circulo-runico.tsx'
import { SpiritsAura } from './auras/espiritos.tsx'
import { FireAura, PhoenixAura } from './auras/flames.tsx'
import { GalaxyAura } from './auras/galaxia.tsx'
import { DivineAura, SparksAura } from './auras/lightning.tsx'
import { ShadowMistAura } from './auras/nevoa-sombria.tsx'
import { GhostsEffect, PlanetsEffect } from './circling.tsx'
import { BatsEffect, BeesEffect, ButterfliesEffect } from './fliers.tsx'
import { WispsEffect } from './fogo-fatuo.tsx'
import { ConfettiParticles, LeafParticles, PetalParticles, SnowParticles } from './particles/falling.tsx'
import { FireflyParticles, StarletParticles } from './particles/lights.tsx'
import { BubbleParticles, EmberParticles, HeartParticles, NoteParticles } from './particles/rising.tsx'
import { StreamersEffect } from './serpentinas.tsx'

/**
 * The keys are the ids by which effects are found, so renaming one changes the lookup, while a
 * component can be renamed freely along with its import. The common EffectProps type lets a caller
 * treat every entry alike; a component just picks the props it needs, as WispsEffect does without
 * R.
 */
export const EFFECTS: DrawerTable<'efeito', EffectProps> = {
  'aura-colheita': HarvestAura,
  borboletas: ButterfliesEffect,
  morceguinhos: BatsEffect,
  abelhinhas: BeesEffect,
  fogo: FireAura,
  'chamas-fenix': PhoenixAura,
  raios: SparksAura,
  'relampago-divino': DivineAura,
  'brilho-magico': MagicAura,
  'nevoa-sombria': ShadowMistAura,
  'circulo-runico': RuneCircleAura,
  'bolhas-arcoiris': RainbowBubblesAura,
  galaxia: GalaxyAura,
  aurora: AuroraAura,
  espiritos: SpiritsAura,
  bolhas: BubbleParticles,
  coracoes: HeartParticles,
  notas: NoteParticles,
  brasas: EmberParticles,
  folhas: LeafParticles,
  neve: SnowParticles,
  petalas: PetalParticles,
  confete: ConfettiParticles,
  vagalumes: FireflyParticles,
  estrelinhas: StarletParticles,
  serpentinas: StreamersEffect,
  planetinhas: PlanetsEffect,
  fantasminhas: GhostsEffect,
  'fogo-fatuo': WispsEffect,
}
