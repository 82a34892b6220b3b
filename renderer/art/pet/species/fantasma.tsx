/*
 * Draws a floating sheet with a wavy hem, small arms or lit ones, and a ring of orbs from stage 2.
 * `fantasma` returns the measures and passes `blob` on uncalled. The whole figure shares one
 * group, so the class on it applies to every shape together.
 */
import { Dot, Glow, Oval, Shape, times } from '../../kit/index.ts'
import type { SpeciesDrawInput, SpeciesParts } from '../model.ts'
import { Pair } from './pieces.tsx'

/**
 * The hem runs from right to left in steps of 7.5, its points alternating between heights 104 and
 * 97.
 */
export const SHEET =
  'M30 62C30 40 43 28 60 28S90 40 90 62V104L82.5 97L75 104L67.5 97L60 104L52.5 97L45 104L37.5 97L30 104Z'
/**
 * An angle in radians: five steps make 6.28, about one full turn, so the five orbs of `Orbs` are
 * evenly spaced.
 */
const ORB_STEP = 1.256

export const fantasma = ({ stage }: SpeciesDrawInput): SpeciesParts => ({
  faceY: [8, 6, 4, 6][stage],
  girth: { hy: 54, R: 34, by: 80, brx: 31, bry: 23 },
  blob,
})

/**
 * The orbs come before the sheet, which therefore covers the one near 74 90.
 */
function blob({ A, B, L, stage }: SpeciesDrawInput) {
  const guardian = stage >= 2
  return (
    <g className="pet-float">
      {guardian && <Orbs fill={L} />}
      <Shape d={SHEET} fill={B} o={0.94} />
      {!guardian && (
        <Pair>
          <Oval x={94} y={74} rx={6} ry={9} turn={-30} fill={B} />
        </Pair>
      )}
      {stage === 1 && <Shape d="M36 84q24 10 48 0v8q-24 10 -48 0z" fill={A} />}
      {guardian && (
        <>
          <Glow>
            <Pair>
              <Oval x={96} y={72} rx={5} ry={12} turn={-35} fill={L} />
              <Shape d="M92 58C100 55 97 49 94 44C94 50 87 53 92 58Z" fill={A} />
            </Pair>
            <Shape d="M60 36q4.5 7 0 10q-4.5 -3 0 -10z" fill={L} />
          </Glow>
          <Shape d="M34 82q26 12 52 0v8q-26 12 -52 0z" fill={A} o={0.8} />
        </>
      )}
    </g>
  )
}

export const Orbs = ({ fill }: { fill: string }) => (
  <Glow>
    {times(5, (at) => (
      <Dot x={60 + 46 * Math.cos(ORB_STEP * at)} y={60 + 32 * Math.sin(ORB_STEP * at)} r={3.8} fill={fill} />
    ))}
  </Glow>
)
