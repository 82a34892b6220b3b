import type { Object3D } from 'three'
import { makePlayerRobot } from '../../robot/player-robot.ts'
import type { Robot } from '../../robot/robot.ts'
import type { ModeContext } from '../mode.ts'
import { easing, lerpAngle } from '../motion.ts'
import { PoseChannel, type PoseSample } from '../pose-channel.ts'

export type Actor<Extra = object> = Extra & { id: string; bot: Robot }

export interface Spot {
  x: number
  y?: number
  z: number
  yaw?: number
}

interface CastOptions<Extra> {
  /** False: the user's own robot has no name tag. */
  tagMe?: boolean
  /** For a camera so far away that names of the usual size can't be read. */
  tagScale?: number
  /** Finishes a new robot, and gives what else the game keeps for its player. */
  dress?: (bot: Robot, id: string) => Extra
}

/** A falling robot is followed no deeper. */
const LOWEST = -30

/** The players' robots in a scene, with the channel of their poses. They go with the mode. */
export function createCast<Extra extends object = object>(
  ctx: ModeContext,
  parent: Object3D,
  { tagMe = true, tagScale = 1, dress }: CastOptions<Extra> = {},
) {
  /** In the order in which they were made. */
  const actors = new Map<string, Actor<Extra>>()
  const poses = ctx.scope.keep(new PoseChannel())

  function botOf(id: string): Actor<Extra> {
    let actor = actors.get(id)
    if (!actor) {
      const bot = makePlayerRobot(ctx, id, { tag: tagMe || id !== ctx.me })
      const tag = bot.root.getObjectByName('tag')
      tag?.translateY((tagScale - 1) * tag.scale.y).scale.multiplyScalar(tagScale)
      parent.add(bot.root)
      actor = { ...(dress?.(bot, id) as Extra), id, bot }
      actors.set(id, actor)
    }
    return actor
  }

  function remove(id: string): void {
    actors.get(id)?.bot.dispose()
    actors.delete(id)
  }

  function clear(): void {
    for (const id of actors.keys()) remove(id)
  }
  ctx.scope.onEnd(clear)

  return {
    actors,
    poses,
    /** Made at the first call. */
    botOf,
    remove,
    clear,
    /** For a new round: old poses are forgotten, and each robot stands upright on its spot. One without a spot is hidden. */
    toSpawns(spotOf: (id: string) => Spot | null | undefined): void {
      poses.reset()
      for (const { id, bot } of actors.values()) {
        const spot = spotOf(id)
        bot.root.visible = Boolean(spot)
        bot.setExpr('idle')
        if (!spot) continue
        bot.root.position.set(spot.x, spot.y ?? 0, spot.z)
        bot.root.rotation.set(0, spot.yaw ?? 0, 0)
      }
    },
    /** Puts a robot where its player's pose says, and gives that pose for its animation. Without one it stays. */
    follow({ id, bot: { root } }: Actor, dt: number, turnRate = 20): PoseSample | null {
      const pose = poses.pose(id)
      if (!pose) return null
      root.position.set(pose.x, Math.max(LOWEST, pose.y), pose.z)
      root.rotation.y = lerpAngle(root.rotation.y, pose.r, easing(turnRate, dt))
      return pose
    },
  }
}

export type Cast<Extra extends object = object> = ReturnType<typeof createCast<Extra>>
