import { round1 } from '#shared/numbers.ts'
import type { FarmToolId } from '#shared/world/farm/tools.ts'
import { jitterHash } from '../kit/index.ts'

export type HandToolId = Exclude<FarmToolId, 'regador'>

/** In the tool's own frame, where the handle runs down the y axis from -12 to 20. Only wood cracks. */
export const TOOL_HEAD_SHAPES: Record<HandToolId, Record<'base' | 'light' | 'dark' | 'crack', string>> = {
  picareta: {
    base: '-15,-6 -13,-9.8 -9.5,-12.6 -5,-14 5,-14 9.5,-12.6 13,-9.8 15,-6 10,-8.8 4,-10 -4,-10 -10,-8.8',
    light:
      '-12.4,-9.6 -9.2,-12.1 -5,-13.4 5,-13.4 9.2,-12.1 12.4,-9.6 8.8,-11.3 4.8,-12.3 -4.8,-12.3 -8.8,-11.3',
    dark: '-14,-6.9 -10,-9.8 -4,-11.2 4,-11.2 10,-9.8 14,-6.9 10,-9 4,-10.2 -4,-10.2 -10,-9',
    crack: 'M7 -13l-1 1.4l1.4 0.8l-0.6 1M-8 -12.6l0.8 1.4l-0.8 1',
  },
  machado: {
    base: '-2,-15 3,-14 8,-15.5 11,-12 12.5,-6 10,-1.5 4,-6.5 -2,-6',
    light: '7.9,-14.6 10.4,-11.7 11.8,-6.1 9.8,-2.5 9.8,-6.4 8.8,-11',
    dark: '-1.4,-8.6 4.4,-9 9.4,-5.4 9.4,-2.8 4.2,-7.1 -1.4,-6.6',
    crack: 'M6 -14.4l-0.8 2.2l1.6 1.2l-0.8 2',
  },
  enxada: {
    base: '-2.6,-15 11,-15 12.5,-13 12.5,-3.5 7.5,-3.5 7.5,-10.5 -2.6,-10.5',
    light: '-2,-14.4 10.7,-14.4 11.9,-12.8 11.9,-5.4 10.7,-5.4 10.7,-13.1 -2,-13.1',
    dark: '-2,-12 9.2,-12 9.2,-5.4 11.9,-5.4 11.9,-4.1 8.1,-4.1 8.1,-11.1 -2,-11.1',
    crack: 'M10 -4l-0.6 -2l1.2 -1.2l-0.6 -1.8',
  },
  foice: {
    base: '-2.4,-15 5,-16.5 11,-14.5 15,-9.5 16,-3 13,-6.5 9,-9.5 4,-11 -2.4,-10.5',
    light: '-1.8,-14.5 5,-15.9 10.7,-14 14.4,-9.3 15.1,-5 13.4,-9 10,-12.9 5,-14.6 -1.8,-13.4',
    dark: '-1.8,-12 4.2,-12.6 9.6,-10.9 13.2,-7.8 14.8,-5 13.3,-7 9.3,-10 4.1,-11.6 -1.8,-11.1',
    crack: 'M7.6 -15.4l-0.8 1.8l1.2 1l-0.8 1.8',
  },
}

const ROUGHNESS = 1.5

/** Makes a polygon look hewn by hand, the same way each time. */
export const jitterPoints = (points: string): string =>
  points
    .split(' ')
    .map((point, at) =>
      point
        .split(',')
        .map((value, axis) => round1(Number(value) + (jitterHash(at + 40 * axis) - 0.5) * ROUGHNESS))
        .join(','),
    )
    .join(' ')
