/*
 * Draws a tufted gothic armchair with moving wings, a jewelled crest and burning candles. Wings,
 * arms, feet and candles are described for one side and mirrored about x = 0. The aura and wings
 * are painted before the carved back, which hides the wing roots, and the seat and arms come last
 * to cover the foot of the back. Three palette colours become three shaded finishes, spread onto
 * the shapes that share them.
 */
import {
  At,
  BothSides,
  Box,
  Clip,
  Dot,
  GroundShadow,
  Line,
  Oval,
  seriesPath,
  Shape,
  Turning,
  TwinkleDot,
} from '../../../../kit/index.ts'
import { darker, Glint, Halo, inked, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { FlameFlicker } from '../../../blocks/fire.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * Serves as the velvet fill, as the clip for its tufting and as the metal edge drawn afterwards,
 * so the three always agree.
 */
const BACK = 'M-17-24V-52Q-16-64 0-73Q16-64 17-52V-24Z'
/**
 * The right wing, hinged at 18 -46 and swinging 7 degrees. The wooden rod repeats the start of
 * this outline by hand, so a change to the upper edge has to be made there too.
 */
const WING = 'M18-58Q27-62 31-72Q42-64 45-48Q39-53 36-44Q31-49 28-38Q23-42 18-32Z'

/** A gothic chair with a bat's wings, which stir, and a candle on each post. */
export function PoltronaCondeArt({ c: [velvet, wood, metal], uid }: RoomArtProps) {
  const [cloth, carved, trim] = [lit(uid, velvet), lit(uid, wood), lit(uid, metal)]
  // The studs sit where the seams cross. The seams are 10 apart and fall 56 over 40, so crossings
  // come every 7 down and shift by 5 from row to row. Stud 5 is column 1 of row 1: x = -15 + 10 +
  // 5 = 0 and y = -60. The last stud of an odd row lands at x = 20, beyond the back's 17, and the
  // clip removes it.
  return (
    <At {...SLOT_ANCHOR.assento}>
      <Lighting uid={uid} colors={[velvet, wood, metal]} />
      <GroundShadow cx={0} cy={-0.5} rx={35} />
      <Halo id={`${uid}-aura`} y={-46} r={40} color={lighter(velvet, 0.2)} o={0.55} pulse={4} />
      <BothSides>
        <Turning about={[18, -46]} v={[0, -7, 0]} d={4} ease>
          <Shape d={WING} {...cloth} />
          <Line d="M31-72L36-44M31-72L28-38M31-72Q25-50 19-36" stroke={wood} sw={0.8} />
          <Rod d="M18-58Q27-62 31-72Q42-64 45-48" color={wood} sw={1.5} />
          <Shape d="M29.8-72.4L31.6-77L32.6-72Z" {...trim} />
        </Turning>
      </BothSides>
      <Shape d="M-21-20V-53Q-19-68 0-78Q19-68 21-53V-20Z" {...carved} />
      <Shape d={BACK} {...cloth} />
      <Clip id={`${uid}-back`} shape={BACK}>
        <Line
          d={seriesPath(9, (seam) => `M${-60 + 10 * seam} -74l40 56M${60 - 10 * seam} -74l-40 56`)}
          stroke={darker(velvet, 0.5)}
          sw={0.5}
        />
        <Line
          d={seriesPath(
            24,
            (stud) =>
              `M${-15 + 10 * (stud % 4) + (Math.floor(stud / 4) % 2) * 5} ${-67 + 7 * Math.floor(stud / 4)}h0`,
          )}
          stroke={metal}
          sw={1.3}
        />
      </Clip>
      <Shape d={BACK} stroke={metal} sw={0.9} />
      {/* The family's crest */}
      <At y={-74}>
        <BothSides>
          <Shape d="M0-3L2.4-7L3-2.6Q7-3 9-6.6Q13-4 13.6 1Q10.6-1 9 2Q6-.4 4.6 3.4Q2 2.4 0 6Z" {...trim} />
        </BothSides>
        <Halo id={`${uid}-ruby`} y={0} r={6} color="#ef4444" o={0.9} pulse={1.6} />
        <Shape d="M0-2.6L2 0L0 3L-2 0Z" {...inked('#ef4444', 0.3)} />
      </At>
      <Box x={-22} y={-26} w={44} h={11} r={4.4} {...cloth} />
      <Glint d="M-16-23.4h16" sw={1} o={0.2} />
      <Shape d="M-25-16H25V-9Q18-10 14-6Q9-10 0-4Q-9-10-14-6Q-18-10-25-9Z" {...carved} />
      <Line d="M-21-13H22" stroke={metal} sw={1.2} strokeDasharray="0 3.5" />
      <BothSides>
        {(side) => (
          <>
            <Shape d="M20-12H28Q30-7 26-3H22Q23-7 20-12Z" {...carved} />
            <Shape d="M20.6 0q0-4 3.6-4t3.8 4l-1.8-1l-1 1l-1-1l-1 1l-1-1Z" {...trim} />
            <Shape d="M20-12V-30Q17-37 25-37.4Q33-37 30-30Q27.6-22 29-12Z" {...carved} />
            <Dot x={25} y={-32.6} r={3.6} {...cloth} />
            <Line
              d="M25-32.6c1.6 0 1.4 2-.2 2c-3 0-2.8-4.6.4-4.4c2 .2 3 1.6 2.8 3.4M24.6-26V-15"
              stroke={metal}
              sw={0.6}
            />
            <Rod d="M30-24q8 2 8-4" color={metal} sw={0.8} />
            <Box x={36.6} y={-35} w={2.8} h={6.6} r={0.6} {...inked('#fef3c7', 0.3)} />
            <Oval x={38} y={-28.4} rx={3} ry={0.9} {...trim} />
            <FlameFlicker x={38} y={-35.2} s={0.65} begin={-0.3 * (side + 1)} />
          </>
        )}
      </BothSides>
      <TwinkleDot x={-8} y={-78} />
    </At>
  )
}
