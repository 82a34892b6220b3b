import type { Camera, Scene } from 'three'
import { Confetti } from '../effects/confetti.ts'
import { Particles } from '../effects/particles.ts'
import { RingEffect } from '../effects/ring-effect.ts'
import type { ModeContext } from '../mode.ts'
import { CameraShake } from '../motion.ts'

type ParticleSize = readonly [capacity: number, soft: number]

interface EffectSizes {
  sparks?: ParticleSize
  dust?: ParticleSize
  confetti?: number
}

/** A mode's glowing sparks, plain dust, confetti, rings and shake. One without a size here is made at its first use. */
export function createEffects({ core, scope }: ModeContext, scene: Scene, sizes: EffectSizes = {}) {
  const systems: Particles[] = []
  function particles([capacity, soft]: ParticleSize, additive: boolean): Particles {
    const system = scope.keep(new Particles(capacity, { soft, additive }))
    systems.push(system)
    scene.add(system.points)
    return system
  }
  function paper(capacity?: number): Confetti {
    const made = scope.keep(new Confetti(capacity))
    scene.add(made.mesh)
    return made
  }
  let sparks = sizes.sparks && particles(sizes.sparks, true)
  let dust = sizes.dust && particles(sizes.dust, false)
  let confetti = sizes.confetti ? paper(sizes.confetti) : undefined
  const rings = scope.keep(new RingEffect(scene))
  const shake = new CameraShake()
  const stillness = globalThis.matchMedia?.('(prefers-reduced-motion: reduce)')

  return {
    get sparks() {
      return (sparks ??= particles([600, 0.2], true))
    },
    get dust() {
      return (dust ??= particles([400, 0.3], false))
    },
    get confetti() {
      return (confetti ??= paper())
    },
    rings,
    shake,
    /** Last in a frame, when the camera stands. Without the camera nothing shakes, nor for whom that would make sick. */
    update(dt: number, camera?: Camera): void {
      for (const system of systems) {
        system.setViewport(core.pixelHeight)
        system.update(dt)
      }
      confetti?.update(dt)
      rings.update(dt)
      if (camera && !stillness?.matches) shake.apply(camera, dt)
    },
  }
}

export type Effects = ReturnType<typeof createEffects>
