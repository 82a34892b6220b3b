import { graphicsProfile } from '#core/graphics/quality.ts'
import { buildWorld, type StageKit } from '../renderer/features/worlds/stage/stage-kit.ts'

const HERE = { x: 100, y: 100 }

/** For tests with `drawBlind`: a small, flat world that the test furnishes. */
export const openWorld = <World>(furnish: (kit: StageKit) => Promise<World>): Promise<World> =>
  buildWorld(
    document.createElement('canvas'),
    {
      profile: { ...graphicsProfile('alto'), grid: 10 },
      start: HERE,
      center: HERE,
      steps: ['Um', 'Dois', 'Três'],
      onStep: () => {},
      height: () => 0,
      color: () => [0, 1, 0],
      extent: { x0: 0, y0: 0, x1: 800, y1: 800 },
      mountains: 100,
    },
    furnish,
  )
