/*
 * Draws a tilted farm sign hung from a nail, with a hen between two lines of lettering. The cord
 * and nail are painted first and stay outside the tilted group; the shadow, three planks,
 * lettering and hen share one turn and so move together.
 */
import { At, Box, Dot, Line, Oval, Shape, times } from '../../../../kit/index.ts'
import { FarmPlank } from '../../../blocks/farm.tsx'
import { Lettering } from '../../../blocks/lettering.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

const INK = '#1c1917'

/**
 * The hen is drawn about its own origin, which is then moved to (60, 45). Legs come first so the
 * body hides their tops, and the wing comes last to lie over the body.
 */
function AngryHen() {
  return (
    <At x={60} y={45}>
      <Line d="M-9 7L-10 12M-4 8V13" stroke="#ea580c" />
      <Shape
        d="M-15-1Q-9-2-2-5Q-2-12.8 3.4-11Q8.5-9.6 8.4-4Q9 8-4 8Q-15 8-15-1Z"
        fill="#fff"
        stroke={INK}
        sw={0.8}
      />
      <Shape
        d="M-14-1.2L-20-6L-18.4-2.6L-22-2L-18.6-.2L-20.6 2L-14.6 1.8Z"
        fill="#fff"
        stroke={INK}
        sw={0.7}
      />
      <Shape
        d="M-.4-10.4L-1-14L1.6-12.4L3-15L4.4-12.2L7-13.2L6.4-9Q3-12-.4-10.4Z"
        fill="#dc2626"
        stroke="#7f1d1d"
        sw={0.4}
      />
      <Shape d="M8-6L13-4.6L8-3Z" fill="#f59e0b" stroke="#92400e" sw={0.4} />
      <Oval x={6} y={-1} rx={1.3} ry={2} fill="#dc2626" />
      <Line d="M1-8.6L6-6.8" stroke={INK} sw={1.1} />
      <Dot x={3.6} y={-5.8} r={1.1} fill={INK} />
      <Shape d="M-8 0Q-2-4.4 1-.6Q0 6.2-8 1.8L-6 1Z" fill="#e5e7eb" stroke={INK} sw={0.5} />
    </At>
  )
}

export function PlacaGalinhaBravaArt({ c: [wood, paint, grain] }: RoomArtProps) {
  // The cord's ends are set by hand to meet the turned board. Its top edge lies at y 17, but the
  // turn of -3 about (60, 40) brings it to about 18.5 at x 31 and about 16 at x 82, so a change of
  // angle needs new cord ends. The planks start at y 17, 33 and 49, each 16 high, so they meet
  // without gaps.
  return (
    <g>
      <Shape d="M31 18.5L60 8L82 16" stroke="#57534e" sw={0.8} />
      <Dot x={60} y={8} r={1.5} fill="#44403c" />
      <At turn={[-3, 60, 40]}>
        <Box x={30} y={20} w={62} h={48} r={2} fill="#000" o={0.2} />
        {times(3, (board) => (
          <FarmPlank
            x={29}
            y={17 + 16 * board}
            w={62}
            h={16}
            fill={board === 1 ? '#cfa36c' : wood}
            line={grain}
            seed={9 + board}
          />
        ))}
        <Lettering x={60} y={26.5} size={7.2} weight={900} letterSpacing={0.4} fill={paint}>
          CUIDADO!
        </Lettering>
        <AngryHen />
        <Lettering x={60} y={63.4} size={5.2} weight={800} fill={paint}>
          GALINHA BRAVA
        </Lettering>
        <Shape d="M34 60L36 58M84 22L87 20" stroke={grain} sw={0.5} />
      </At>
    </g>
  )
}
