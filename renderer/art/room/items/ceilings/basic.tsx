import { round2 } from '#shared/numbers.ts'
import { Box, Dot, each, Oval, path, Shape } from '../../../kit/index.ts'
import type { RoomArtProps } from '../../drawer.ts'

export function PendenteArt({ c: [shade, light, cord] }: RoomArtProps) {
  return (
    <g>
      {/* The cord ends behind the shade, which would otherwise float under it. */}
      <Shape d="M120 0V24" stroke={cord} sw={1.2} />
      <Oval x={120} y={40} rx={36} ry={22} fill={light} o={0.13} />
      <Shape d="M108 30C109 20.7 131 20.7 132 30Z" fill={shade} />
      <Oval x={120} y={30} rx={12} ry={2.5} fill={shade} />
      <Dot x={120} y={32} r={3} fill={light} />
    </g>
  )
}

/** The coloured string's third colour is a bulb's, too bright for a cable. */
const GREEN_BULB = '#a3e635'
const BULBS = Array.from({ length: 11 }, (_, bulb) => {
  const along = (bulb + 0.5) / 11
  const sag = along * (1 - along)
  return { x: 4 + 232 * along, y: 12 + 104 * sag, cable: 8 + 52 * sag }
})
const THREADS = BULBS.map(({ x, y, cable }) => path`M${x} ${cable}V${y}`).join('')

export function LuzinhasArt({ c }: RoomArtProps) {
  const cable = c[2] === GREEN_BULB ? '#334155' : c[2]
  return (
    <g>
      <Shape d="M4 8Q120 34 236 8" stroke={cable} />
      {/* The bulbs hang lower than the cable: without threads they would float about the room. */}
      <Shape d={THREADS} stroke={cable} sw={0.6} />
      {each(BULBS, ({ x, y }, bulb) => (
        <Dot
          className="room-bulb"
          style={{ animationDelay: `${round2(0.2 * bulb)}s` }}
          x={x}
          y={y}
          r={3}
          fill={c[bulb % 3]}
        />
      ))}
    </g>
  )
}

export function LustreArt({ c: [crystal, light] }: RoomArtProps) {
  return (
    <g>
      {/* The chain runs on behind the middle candle, or the arms would hang from nothing. */}
      <Shape d="M120 0V27" stroke="#94a3b8" sw={1.4} />
      <Oval x={120} y={26} rx={44} ry={18} fill={light} o={0.12} />
      <Shape d="M98 22Q120 32 142 22" stroke="#cbd5e1" sw={2.5} />
      <Shape d="M106 16Q120 22 134 16" stroke="#cbd5e1" sw={2} />
      {each([100, 110, 120, 130, 140], (x, index) => (
        <Shape d={`M${x} ${index % 2 ? 25 : 22}l2 6l-2 4l-2-4Z`} fill={crystal} stroke="#94a3b8" sw={0.5} />
      ))}
      {each([104, 120, 136], (x) => (
        <g>
          <Box x={x - 1.5} y={11} w={3} h={6} fill="#f8fafc" />
          <Oval className="room-flame" x={x} y={9} rx={1.6} ry={2.6} fill={light} />
        </g>
      ))}
    </g>
  )
}

export function LampadaPeladaArt({ c: [glass, wire, socket] }: RoomArtProps) {
  return (
    <g className="room-swing">
      <Shape d="M120 0V24" stroke={wire} sw={1.2} />
      <Box x={117} y={22} w={6} h={4} fill={socket} />
      <Dot className="room-flicker" x={120} y={31} r={5.5} fill={glass} />
      <Shape d="M118 30L120 32L122 30" stroke="#a16207" sw={0.6} />
    </g>
  )
}
