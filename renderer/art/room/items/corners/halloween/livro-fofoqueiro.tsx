/*
 * Draws a book floating over a pedestal that flips its pages and gives off symbols, then briefly
 * snaps shut. Open and closed versions are both present in the drawing and swap visibility through
 * one shared schedule. Both sit inside the same slow bobbing motion, so the swap happens in place.
 */
import {
  AnimTransform,
  At,
  Box,
  Dot,
  each,
  Fade,
  fivePointStarPath,
  GroundShadow,
  Line,
  Oval,
  Shape,
  Sliding,
} from '../../../../kit/index.ts'
import { Crescent } from '../../../blocks/crescent.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Discrete steps swap the books without a cross-fade. The open one hides at 0.81 of 9 seconds,
 * about 7.3 s, and returns at 0.94, about 8.5 s. The two fades list opposite values for these
 * keys, so one book shows at a time.
 */
const TAKING_TURNS = { k: [0, 0.8, 0.81, 0.93, 0.94], d: 9, discrete: true }

function OpenBook({ cover, magic }: { cover: string; magic: string }) {
  // Every symbol is drawn around its own origin, because the translate animation supplies its
  // position. The order here decides the starting place and delay of each one.
  const symbols = {
    star: <Shape d={fivePointStarPath(0, 0, 3)} />,
    moon: <Crescent disc={[0, 0, 3]} bite={[1.4, -0.6, 2.4]} />,
    triangle: <Shape d="M0-3L2.6 2H-2.6ZM-.8.3a.8 .8 0 0 0 1.6 0a.8 .8 0 0 0-1.6 0Z" fillRule="evenodd" />,
    sparkle: <Shape d="M0-2.4V2.4M-2.4 0H2.4M-1.7-1.7L1.7 1.7M1.7-1.7L-1.7 1.7" stroke={magic} sw={0.6} />,
  }
  // The turning page has its spine edge at the local origin, x 211, so scaling from 1 to -1 swings
  // it across the spine and not sideways.
  return (
    <g>
      <Fade v={[1, 1, 0, 0, 1]} {...TAKING_TURNS} />
      <Shape d="M192 96L211 100L230 96V93L211 97L192 93Z" fill={cover} />
      <Shape d="M193 93Q202 89 211 95V101Q202 95.6 193 96Z" fill="#fef3c7" stroke={cover} sw={0.4} />
      <Shape d="M229 93Q220 89 211 95V101Q220 95.6 229 96Z" fill="#fde68a" stroke={cover} sw={0.4} />
      <Shape d="M196 95L208 96M196 97.4L208 98.4M214 96L226 95M214 98.4L226 97.4" stroke="#a8a29e" sw={0.4} />
      <At x={211} y={95}>
        <Shape d="M0 0Q8.5-5.8 17-2.4V1Q8.5 .4 0 6Z" fill="#fffbeb" stroke="#d6d3d1" sw={0.3}>
          <AnimTransform type="scale" v="1 1;1 1;-1 1;-1 1" k={[0, 0.15, 0.3, 1]} d={1.8} />
        </Shape>
      </At>
      {each(Object.values(symbols), (symbol, index) => {
        const x = 200 + 7 * index
        // Four symbols delayed by 0.6 s fill the 2.4 s cycle evenly. Fade and travel share this
        // timing, so a symbol is invisible when it jumps back to its start.
        const timing = { d: 2.4, begin: 0.6 * index }
        return (
          <g fill={magic} opacity={0}>
            <Fade v={[0, 1, 0]} {...timing} />
            <AnimTransform
              type="translate"
              v={[
                [x, 92],
                [index % 2 ? x + 2 : x - 6, 70],
              ]}
              {...timing}
            />
            {symbol}
          </g>
        )
      })}
    </g>
  )
}

function ClosedBook({ cover }: { cover: string }) {
  // The slide must also last 9 seconds to stay in step with the swap. Its drop starts at 0.8, just
  // before the book appears at 0.81, so the book shows up already falling, overshoots and settles
  // by 0.845. The base opacity of 0 leaves the open book as the default view.
  return (
    <g opacity={0}>
      <Fade v={[0, 0, 1, 1, 0]} {...TAKING_TURNS} />
      <Sliding v="0 0;0 0;0 3;0 -1;0 0;0 0" k={[0, 0.8, 0.815, 0.83, 0.845, 1]} d={9}>
        <Box x={197} y={91} w={28} h={8} fill={cover} />
        <Box x={197} y={99} w={28} h={1.6} fill="#fef3c7" />
        <Shape d="M200 91V99" stroke="#facc15" sw={0.8} />
        <Dot x={213} y={95} r={2} stroke="#facc15" sw={0.8} />
        <Shape d="M211.4 95h3.2M213 93.4v3.2" stroke="#facc15" sw={0.5} />
      </Sliding>
      <Line d="M192 90L188 87M193 96H188M230 90L234 87M229 96H234" stroke="#e7e5e4" sw={0.8} />
    </g>
  )
}

export function LivroFofoqueiroArt({ c: [cover, magic, column] }: RoomArtProps) {
  return (
    <g>
      <GroundShadow cx={211} cy={145.5} rx={17} />
      <Shape d="M198 146H224L222 141H200Z" fill="#78716c" />
      <Shape d="M203 141H219L217.6 119H204.4Z" fill={column} />
      <Shape d="M206 141L205 119" stroke="#fff" o={0.15} />
      <Shape d="M199 119H223L221 115H201Z" fill="#a8a29e" />
      <Oval x={211} y={113} rx={14} ry={3} fill={magic} o={0.3}>
        <Fade v={[0.15, 0.45, 0.15]} d={2} />
      </Oval>
      <Sliding v="0 0;0 -3;0 0" d={2.6} ease>
        <OpenBook cover={cover} magic={magic} />
        <ClosedBook cover={cover} />
      </Sliding>
    </g>
  )
}
