import { expect, test } from 'vitest'
import { canWalkLine, onAreaFloor } from '#shared/world/area-map.ts'
import { AREA_MAPS } from '#shared/world/areas.ts'
import { idsOf } from '#shared/tables.ts'
import { VILLAGE_EXITS } from './places.ts'
import { villageRoute } from './routes.ts'

const { vila } = AREA_MAPS

test.each(idsOf(VILLAGE_EXITS))('from everywhere one gets to the end of the road: %s', (road) => {
  const stuck: object[] = []
  for (let x = 4; x < vila.size!.w; x += 41) {
    for (let y = 4; y < vila.size!.h; y += 41) {
      if (!onAreaFloor(vila, { x, y })) continue
      const way = [{ x, y }, ...villageRoute({ x, y }, road)]
      const isFree = way.slice(1).every((to, at) => canWalkLine(vila, way[at], to))
      if (!isFree || way.at(-1) !== VILLAGE_EXITS[road].at) stuck.push({ x, y })
    }
  }
  expect(stuck).toEqual([])
})
