import type { Scene } from 'three'
import type { MiraSpot } from '#shared/party/views/blind-aim.ts'
import { type Actor, createCast } from '../../core/blocks/cast.ts'
import type { ModeContext } from '../../core/mode.ts'
import { playerColor } from '../../robot/looks.ts'
import { Beam, buildBlaster } from './blaster.ts'

export type BlindAimActor = Actor<{ beam: Beam }>

/** Names only show from the far camera of the watchers. */
const TAG_SCALE = 2.2

/** The armed robots. They are hidden between their appearances: new ones would compile their shaders again. */
export function createShooters(ctx: ModeContext, scene: Scene) {
  const cast = createCast(ctx, scene, {
    tagMe: false,
    dress({ root }, id) {
      const beam = new Beam()
      const blaster = buildBlaster(playerColor(ctx.view(), id).accent)
      blaster.position.set(0, 0.86, 0.46)
      root.add(blaster, beam)
      root.getObjectByName('tag')?.translateY(0.2).scale.multiplyScalar(TAG_SCALE)
      root.visible = false
      return { beam }
    },
  })

  return {
    ...cast,
    hideAll: () => cast.toSpawns(() => null),
    /** Upright on the spot, whatever happened to it before. */
    stand(id: string, { x, z, yaw }: MiraSpot, beamColor: number): BlindAimActor {
      const actor = cast.botOf(id)
      const { bot, beam } = actor
      bot.root.visible = true
      bot.root.position.set(x, 0, z)
      bot.root.rotation.set(0, yaw, 0)
      bot.root.scale.setScalar(1)
      bot.setExpr(id === ctx.me ? 'focus' : 'idle')
      beam.shine(beamColor)
      beam.stretch(1)
      return actor
    },
  }
}

export type Shooters = ReturnType<typeof createShooters>
