import { buildTowerLevel } from '#features/party/modes/torre/level/level.ts'
import { towerCourse } from '#shared/party/levels/tower.ts'

export default Object.fromEntries(
  [1, 2].map((seed) => [`seed ${seed}`, () => buildTowerLevel(towerCourse(seed), false).solid]),
)
