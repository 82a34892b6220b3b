/*
 * Draws the wooden gate with its stone-footed pillars, vines, lanterns and hanging sign. The vines
 * are grown once when the module loads, from a fixed seed, and each render only turns the stored
 * shapes into elements. Painting runs from the pillars and beams to the leaves, then the lanterns
 * and the sign, so the later ones lie on top. The wood and stone fills need the gradients defined
 * under the same prefix p.
 */
import { Box, Dot, each, Line, path, Shape, times, url } from '#art/kit/index.ts'
import { lerp } from '#shared/numbers.ts'
import { blobPath, type Painted, parkMiller, SoftShadow } from '../../world/scenery/index.ts'

const LEAF = { odd: '#5d9a3a', even: '#7cb24a' }
/**
 * Takes a leaf's index, so neighbours along a vine or the arch alternate in shade.
 */
const leafColor = (at: number) => (at % 2 ? LEAF.odd : LEAF.even)

/** Each grows from its foot to its top. */
const VINES = [
  { foot: 210, top: 214, flowers: '#fde68a' },
  { foot: 270, top: 266, flowers: '#f9a8d4' },
]

/**
 * One generator serves both vines in turn, so changing the number of leaves on the first also
 * shifts those of the second.
 */
function growVines() {
  const next = parkMiller(4)
  return VINES.map(({ foot, top, flowers }, vine) => ({
    flowers,
    stem: path`M${foot} 84Q${foot - 6} 62 ${top} 40`,
    leaves: Array.from({ length: 9 }, (_, j) => {
      // Runs from 0 at the foot to 1 at the top, both ends included.
      const t = j / 8
      // The sine bows the row of leaves to the left as the stem does, and the last term scatters
      // them by up to 2 either way. Halfway up the first vine that is 212 - 4 = 208, where the
      // stem passes too.
      const x = lerp(foot, top, t) - 4 * Math.sin(t * Math.PI) + 4 * (next() - 0.5)
      const y = lerp(84, 40, t)
      // The seeds run from 400 to 408 and from 420 to 428, clear of the arch's leaves from 450 on,
      // so no two leaves are given the same seed.
      return { x, y, d: blobPath(x, y, 3, 2.2, 400 + 20 * vine + j, 0.25, 6) }
    }),
  }))
}
/**
 * Runs at module load, so it has to stay below VINES, which is a const.
 */
const GROWN_VINES = growVines()

/** It leads to the countryside. */
export function FairGate({ p }: Painted) {
  return (
    <>
      {each([206, 260], (x) => (
        <Pillar p={p} x={x} />
      ))}
      <Line d="M198 40Q240 22 282 40" stroke={url(`${p}beam`)} sw={7} />
      <Line d="M197 37.2Q240 19 283 37.2" stroke="#c99a5e" sw={1} />
      <Box x={200} y={47} w={80} h={4} r={0.8} fill="#6e4824" />
      <Line d="M212 58L218 51M268 58L262 51" stroke="#4e3219" sw={1.8} />

      {each(GROWN_VINES, ({ stem, leaves, flowers }) => (
        <>
          <Line d={stem} stroke="#3f6b2a" sw={1.4} />
          {each(leaves, ({ x, y, d }, j) => (
            <>
              <Shape d={d} fill={leafColor(j)} />
              {j % 3 === 1 && <Dot x={x} y={y} r={1.5} fill={flowers} />}
            </>
          ))}
        </>
      ))}
      {times(12, (k) => (
        <Shape
          d={blobPath(204 + (72 * k) / 11, 41 - 13 * Math.sin((Math.PI * k) / 11), 3, 2.2, 450 + k, 0.25, 6)}
          fill={leafColor(k)}
        />
      ))}
      <g fill="#f472b6">
        <Dot x={218} y={33} r={1.6} />
        <Dot x={236} y={31} r={1.6} />
        <Dot x={254} y={33} r={1.6} />
      </g>

      {each([204, 276], (x) => (
        <g transform={`translate(${x} 62)`}>
          <Line d="M0-11V0" stroke="#2d2a26" sw={0.8} />
          <Shape d="M-3.4 0H3.4L2.6 8H-2.6Z" fill="#ffe7a3" stroke="#2d2a26" sw={0.8} />
          <Shape d="M-4.4 0.4L-1.6-2.6H1.6L4.4 0.4Z" fill="#2d2a26" />
        </g>
      ))}
      <GateSign />
    </>
  )
}

/**
 * x is not the centre, which lies at x + 6: the post spans x + 2 to x + 10 and the stone foot x -
 * 2 to x + 14. The cap comes last to cover the joint between the two.
 */
const Pillar = ({ p, x }: Painted & { x: number }) => (
  <>
    <SoftShadow p={p} x={x + 5} y={106} w={18} h={3} />
    <Box x={x + 2} y={34} w={8} h={49} fill={url(`${p}beamV`)} />
    <Line d={`M${x + 4.6} 38V80M${x + 7.4} 36V78`} stroke="#4e3219" sw={0.4} o={0.5} />
    <Box x={x - 2} y={84} w={16} h={22} r={1.4} fill={url(`${p}wall`)} />
    <Line
      d={`M${x - 2} 88H${x + 14}M${x - 2} 94H${x + 14}M${x - 2} 100H${x + 14}M${x + 4} 88V94M${x + 9} 94V100M${x + 3} 100V105.6`}
      stroke="#6f6352"
      sw={0.6}
    />
    <Box x={x - 3} y={82} w={18} h={3.6} r={0.8} fill="#d3c7b0" />
  </>
)

/**
 * The ropes run from the crossbeam's underside at y 51 to the board's top at 55. textLength
 * squeezes or stretches the lettering to 44 whatever system font is found, so it stays inside the
 * 48.8 wide inner frame.
 */
const GateSign = () => (
  <>
    <Line d="M222 51V55M258 51V55" stroke="#3b2f24" sw={0.9} strokeDasharray="1.2 0.5" strokeLinecap="butt" />
    <Box x={214} y={55} w={52} h={13} r={2} fill="#f1e2bf" stroke="#6e4824" sw={1.2} />
    <Box x={215.6} y={56.6} w={48.8} h={9.8} r={1.2} stroke="#b98f58" sw={0.5} />
    <text
      x={240}
      y={64}
      textAnchor="middle"
      textLength={44}
      lengthAdjust="spacingAndGlyphs"
      fontFamily="system-ui, sans-serif"
      fontSize={6.4}
      fontWeight={700}
      fill="#6e4824"
    >
      Lago e Fazenda
    </text>
  </>
)
