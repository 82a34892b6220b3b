import { At, cyclePick, Dot, each, Oval, path, Shape, sinHash, times } from '../../../kit/index.ts'
import { FloorBand } from '../../blocks/bands.tsx'
import { archesPath } from '../../blocks/pattern-paths.ts'
import type { RoomArtProps } from '../../drawer.ts'
import { floorDepthY, floorPoint } from '../geometry.ts'
import { nearness, scatterOnFloor } from '../scatter.ts'

export function PisoAreiaArt({ c: [sand, rippleColor, grainColor] }: RoomArtProps) {
  return (
    <g>
      <FloorBand fill={sand} />
      {times(7, (ripple) => (
        <Shape
          d={archesPath(ripple % 2 ? -1 : -10, floorDepthY((ripple + 0.5) / 7), 13, 20, 1.6 + 0.2 * ripple)}
          stroke={rippleColor}
          sw={(80 + 15 * ripple) / 100}
          o={0.8}
        />
      ))}
      {times(40, (grain) => {
        const [x, y] = scatterOnFloor(grain + 5, grain + 99)
        return <Dot x={x} y={y} r={0.4} fill={grainColor} o={0.7} />
      })}
      <At x={46} y={138}>
        <Shape d="M0-4L1.2-1.4L4-1L2 1L2.5 3.8L0 2.4L-2.5 3.8L-2 1L-4-1L-1.2-1.4Z" fill="#fb923c" />
      </At>
      <Shape d="M182 128Q185 124 188 128C187 130.7 183 130.7 182 128Z" fill="#fda4af" />
      <Shape
        d="M150 144C150.4 140.8 155 140.6 156 143.4C156 146 150.6 146.2 150 144Z"
        fill="#fef3c7"
        stroke="#e7c789"
        sw={0.4}
      />
    </g>
  )
}

const STEPPING_STONES = [
  [70, 0.2, 14],
  [110, 0.42, 16],
  [86, 0.68, 18],
  [130, 0.92, 20],
  [170, 0.3, 14],
  [200, 0.72, 18],
] as const
const FLOWERS = ['#fef08a', '#f9a8d4', '#fff']

export function PisoJardimArt({ c: [lawn, stone, grass] }: RoomArtProps) {
  return (
    <g>
      <FloorBand fill={lawn} />
      {times(90, (blade) => {
        const [x, y] = scatterOnFloor(blade + 1, blade + 200, 320)
        const height = 1.2 + 1.6 * sinHash(blade + 7) * (0.6 + nearness(y))
        return (
          <Shape
            d={path`M${x} ${y}l${sinHash(blade) - 0.5} ${-height}`}
            stroke={blade % 3 ? grass : '#86efac'}
            sw={0.6}
          />
        )
      })}
      {each(STEPPING_STONES, ([across, depth, size]) => {
        const [x, y] = floorPoint(across, depth)
        const radii = { rx: size * (0.6 + 0.5 * depth), ry: 2.4 + 2.6 * depth }
        return (
          <At x={x} y={y}>
            <Oval y={0.8} {...radii} fill="#000" o={0.15} />
            <Oval {...radii} fill={stone} />
            <Oval x={-2} y={-0.8} rx={0.3 * size} ry={0.8 + depth} fill="#fff" o={0.3} />
          </At>
        )
      })}
      {times(10, (flower) => {
        const [x, y] = scatterOnFloor(flower + 300, flower + 310)
        return <Dot x={x} y={y} r={0.9} fill={cyclePick(FLOWERS, flower)} />
      })}
    </g>
  )
}
