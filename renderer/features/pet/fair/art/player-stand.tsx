import { useId } from 'react'
import { Box, Dot, each, glowStops, Line, Linear, Oval, Radial, Shape, times, url } from '#art/kit/index.ts'
import { clamp } from '#shared/numbers.ts'

const STAND_GOODS_COLOURS = [
  '#e0574a',
  '#f2a93b',
  '#7bbf4e',
  '#5b9bd8',
  '#b07ad6',
  '#e86fa6',
  '#f4d35e',
  '#6fc7b8',
]

interface PlayerStandProps {
  /** Its width. */
  size?: number
  /** How many stalls the player owns. */
  kinds?: number
  building?: boolean
  empty?: boolean
}

/** The player's place at the fair: a crate for each stall. */
export function PlayerStand({ size = 160, kinds = 1, building, empty }: PlayerStandProps) {
  const p = `sa${useId()}`
  const owned = clamp(kinds, 0, STAND_GOODS_COLOURS.length)
  return (
    <svg
      aria-hidden
      width={size}
      height={0.78 * size}
      viewBox="0 0 200 156"
      style={{ display: 'block', overflow: 'visible' }}
    >
      <Linear id={`${p}wood`} stops={['#b98149', '#7a4d26']} />
      <Linear id={`${p}top`} stops={['#d9a66a', '#b07c45']} />
      <pattern id={`${p}stripe`} patternUnits="userSpaceOnUse" x={4} width={24} height={10}>
        <Box w={12} h={10} fill="#e04f45" />
        <Box x={12} w={12} h={10} fill="#fbf1dc" />
      </pattern>
      <Radial id={`${p}shade`} stops={glowStops('#2b1d0e', 0.4)} />

      <Oval x={100} y={150} rx={96} ry={9} fill={url(`${p}shade`)} />
      {each([14, 179], (x) => (
        <Box x={x} y={34} w={7} h={114} r={2} fill={url(`${p}wood`)} />
      ))}
      <Shape d="M4 30H196L186 6H14Z" fill={url(`${p}stripe`)} stroke="#8f2f27" sw={1.2} />
      <Line d="M4 30H196" stroke="#8f2f27" sw={2} />
      {times(16, (at) => (
        <Shape
          d={`M${4 + 12 * at} 30q6 9 12 0z`}
          fill={at % 2 ? '#fbf1dc' : '#e04f45'}
          stroke="#8f2f27"
          sw={0.8}
        />
      ))}
      <Line d="M74 36V41M126 36V41" stroke="#5e3d1e" sw={1.4} />
      <Box x={66} y={40} w={68} h={18} r={3} fill="#fff4dc" stroke="#7a4d26" sw={1.5} />
      <text x={100} y={53} textAnchor="middle" fontSize={11} fontWeight={800} fill="#5a3418">
        {building ? 'EM OBRAS' : empty ? 'VAZIA' : 'SUA BANCA'}
      </text>

      {/* From the last to the first: the upper row stands behind. */}
      {times(owned, (fromLast) => {
        const at = owned - 1 - fromLast
        return (
          <g transform={`translate(${28 + 37 * (at % 4)} ${92 - 18 * Math.floor(at / 4)})`}>
            {each([6, 13, 20, 27], (x) => (
              <Dot x={x} y={-2} r={4.4} fill={STAND_GOODS_COLOURS[at]} stroke="rgb(0 0 0 / 0.25)" sw={0.6} />
            ))}
            <Box w={32} h={16} r={2} fill="#9a6a3c" stroke="#5e3d1e" sw={1} />
            <Line d="M1 8H31" stroke="#5e3d1e" sw={1} />
          </g>
        )
      })}

      <Box x={16} y={118} w={168} h={32} fill={url(`${p}wood`)} stroke="#5e3d1e" sw={1.2} />
      <Line
        d="M40 119V149M70 119V149M100 119V149M130 119V149M160 119V149"
        stroke="#5e3d1e"
        sw={0.8}
        o={0.6}
      />
      <Box x={10} y={106} w={180} h={12} r={3} fill={url(`${p}top`)} stroke="#6e4824" sw={1.2} />
      {building &&
        each(['M20 150L60 100', 'M180 150L140 100'], (barrier) => (
          <>
            <Line d={barrier} stroke="#f4c430" sw={5} strokeLinecap="butt" />
            <Line d={barrier} stroke="#222" sw={5} strokeDasharray="6 6" strokeLinecap="butt" />
          </>
        ))}
    </svg>
  )
}
