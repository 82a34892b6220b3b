import { Group, type Scene } from 'three'
import {
  type BridgeLayout,
  bridgePath,
  torchLights,
  type TorchPhase,
  torchPhase,
} from '#shared/party/levels/bridge.ts'
import type { PonteView } from '#shared/party/views/bridge.ts'
import { disposeScene, markKept } from '../../core/dispose.ts'
import type { Particles } from '../../core/effects/particles.ts'
import type { ModeContext } from '../../core/mode.ts'
import { partySynth } from '../../sound/synth.ts'
import { buildBridgeDeck } from './deck.ts'
import { type BridgeLamp, buildLamps, lightLamp } from './lamps.ts'
import { bridgeMaterials, bridgeRevealUniforms, NO_TORCH, TORCH_SLOTS } from './reveal.ts'

/** The round's bridge, and the lamps that show it. */
export class Bridge {
  readonly uniforms = bridgeRevealUniforms()
  path: BridgeLayout | null = null
  seed: number | null = null
  stage: TorchPhase['stage'] = 'off'

  private readonly ctx: ModeContext
  private readonly scene: Scene
  private readonly materials = bridgeMaterials(this.uniforms)
  private group = new Group()
  private lamps: BridgeLamp[] = []

  constructor(ctx: ModeContext, scene: Scene) {
    this.ctx = ctx
    this.scene = scene
    // They outlast each round's bridge, and go with the mode.
    for (const material of Object.values(this.materials)) ctx.scope.keep(markKept(material))
  }

  build(seed: number): void {
    const path = (this.path = bridgePath(seed))
    const { uT, uN } = this.uniforms
    this.seed = seed
    disposeScene(this.group.removeFromParent())
    this.group = buildBridgeDeck(path, seed, this.materials, this.ctx.core.hi)
    this.lamps = buildLamps(this.group, path)
    this.scene.add(this.group)
    uN.value = Math.min(TORCH_SLOTS, path.torches.length)
    uT.value.fill(NO_TORCH).set(path.torches.slice(0, uN.value))
  }

  update({ phase, seed, startAt }: PonteView, time: number, sparks: Particles): void {
    if (!this.path) return
    const ms = this.ctx.serverNow() - startAt
    const stage = phase === 'play' ? torchPhase(ms).stage : phase === 'over' ? 'on' : 'off'
    if (stage !== this.stage && (stage === 'in' || stage === 'out')) partySynth.fxs.shimmer(stage === 'in')
    this.stage = stage
    const levels = stage === 'off' ? null : torchLights(this.path, seed, ms, phase === 'over')
    for (let index = 0; index < this.lamps.length; index++) {
      const level = levels?.[index] ?? 0
      if (index < TORCH_SLOTS) this.uniforms.uI.value[index] = level
      lightLamp(this.lamps[index], level, 17 * time + 3 * index, sparks)
    }
  }
}
