import { api } from '#core/net/api.ts'
import type { ModeContext } from '../core/mode.ts'
import { NameTag } from '../core/effects/name-tag.ts'
import { type PartyRobotLook, playerColor, robotLookFor } from './looks.ts'
import { Robot, type RobotOptions } from './robot.ts'

const TAG_HEIGHT = 2.05

/** By user and version: a changed drawing comes with a new version. */
const drawings = new Map<string, Promise<string | null>>()

export function fetchRobotDrawing(userId: string, version: number): Promise<string | null> {
  const key = `${userId}:${version}`
  let drawing = drawings.get(key)
  if (!drawing) {
    drawing = api
      .get(`/robots/${userId}/draw`)
      .then(({ draw }) => draw)
      .catch(() => {
        // The LED face will do for this robot; the next one asks again.
        drawings.delete(key)
        return null
      })
    drawings.set(key, drawing)
  }
  return drawing
}

export function makeRobot(userId: string, look: PartyRobotLook, options?: RobotOptions): Robot {
  const robot = new Robot(look, options)
  if (look.d)
    void fetchRobotDrawing(userId, look.d).then((code) => {
      if (code && !robot.disposed) robot.setDrawing(code)
    })
  return robot
}

/** The name tag is the child of `root` that is called `tag`. */
export function makePlayerRobot(
  ctx: ModeContext,
  userId: string,
  { tag = true, shadows = ctx.core.hi }: RobotOptions & { tag?: boolean } = {},
): Robot {
  const view = ctx.view()
  const robot = makeRobot(userId, robotLookFor(view, userId), { shadows })
  if (tag) {
    const sprite = new NameTag(ctx.name(userId), playerColor(view, userId).css)
    sprite.name = 'tag'
    sprite.position.y = TAG_HEIGHT
    robot.root.add(sprite)
  }
  return robot
}
