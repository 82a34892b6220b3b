import { Group } from 'three'
import { addGround, buildStart } from '#features/party/modes/corre/track/ground.ts'
import { buildObstacle } from '#features/party/modes/corre/track/obstacles.ts'
import { createTrackParts } from '#features/party/modes/corre/track/parts.ts'
import { buildPower } from '#features/party/modes/corre/track/track.ts'
import { RUNNER_PATTERNS } from '#shared/party/levels/runner.ts'
import { RUNNER_POWERS, type RunnerPower } from '#shared/party/runner-rules.ts'

const parts = createTrackParts()

function pattern({ make }: (typeof RUNNER_PATTERNS)[number]): Group {
  const { list, fw } = make(() => 0.4, 49, 0.5)
  const group = new Group().add(...list.map((obstacle) => buildObstacle(obstacle, parts).group))
  addGround(group, parts, 47, 51 + fw, list)
  return group
}

const pickup = (k: RunnerPower) => buildPower({ i: 0, x: 0, y: 0, k }, parts).group

export default {
  start: () => buildStart(parts),
  ...Object.fromEntries(RUNNER_PATTERNS.map((entry, at) => [`pattern ${at + 1}`, () => pattern(entry)])),
  ...Object.fromEntries(Object.keys(RUNNER_POWERS).map((k) => [k, () => pickup(k as RunnerPower)])),
}
