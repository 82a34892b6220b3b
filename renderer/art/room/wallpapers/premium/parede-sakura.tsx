import { AnimTransform, At, Dot, each, hash01, Line, Oval, Sliding, times } from '../../../kit/index.ts'
import { WallBand } from '../../blocks/bands.tsx'
import type { RoomArtProps } from '../../drawer.ts'

const BRANCHES = [
  [4, 'M-6 14Q56 17.6 112 42C152 59.4 196 60.6 246 30'],
  [2.6, 'M112 42Q122 65 132 88'],
  [2.2, 'M60 24Q64 45 62 60M170 48Q189 63 204 82'],
  [1.8, 'M30 18Q28 8 36 0'],
  [1.6, 'M86 28Q90 15 98 6M150 46Q152 34 148 24'],
] as const

const BLOSSOMS = [
  [18, 18, 5],
  [40, 24, 4.5],
  [64, 28, 5.5],
  [86, 24, 4.6],
  [100, 36, 5.8],
  [118, 46, 6],
  [138, 48, 5],
  [156, 44, 5.6],
  [178, 52, 4.8],
  [200, 46, 5.4],
  [222, 34, 5],
  [236, 28, 4.4],
  [112, 62, 4.8],
  [126, 76, 5.4],
  [132, 88, 4.6],
  [64, 44, 4.4],
  [60, 58, 5],
  [190, 70, 4.8],
  [204, 80, 5.2],
  [30, 6, 4.4],
  [96, 12, 4],
  [146, 28, 4.2],
] as const

function FallingPetal({ index, fill }: { index: number; fill: string }) {
  const [x, drift] = [240 * hash01(index + 11), 20 + 30 * hash01(index + 14)]
  const period = 6 + 5 * hash01(index + 4)
  return (
    <Sliding
      v={[
        [x, -6],
        [x + 0.4 * drift, 40],
        [x - 0.2 * drift, 76],
        [x + drift, 108],
      ]}
      d={period}
      b={period * hash01(index + 6)}
    >
      <Oval rx={2.2} ry={1.3} fill={fill} stroke="#ec4899" sw={0.2} strokeOpacity={0.5}>
        <AnimTransform type="rotate" v={[0, 360]} d={2 + 2 * hash01(index)} />
      </Oval>
    </Sliding>
  )
}

export function ParedeSakuraArt({ c: [paper, pink, bark] }: RoomArtProps) {
  return (
    <g>
      <WallBand fill={paper} />
      <WallBand fill={pink} opacity={0.12} />
      <Oval x={60} y={90} rx={70} ry={16} fill={pink} o={0.2} />
      <Oval x={190} y={20} rx={60} ry={12} fill={pink} o={0.2} />
      {each(BRANCHES, ([width, outline]) => (
        <Line d={outline} stroke={bark} sw={width} />
      ))}
      {each(BLOSSOMS, ([x, y, size], blossom) => (
        <At x={x} y={y} turn={Math.floor(72 * hash01(blossom + 1))}>
          <g fill={pink} stroke="#ec4899" strokeWidth={0.25} strokeOpacity={0.6}>
            {times(5, (petal) => (
              <Oval y={-0.8 * size} rx={0.62 * size} ry={0.85 * size} turn={[72 * petal, 0, 0]} />
            ))}
          </g>
          <Dot r={0.3 * size} fill="#f472b6" />
        </At>
      ))}
      {times(16, (index) => (
        <FallingPetal index={index} fill={index % 3 ? pink : '#fbcfe8'} />
      ))}
    </g>
  )
}
