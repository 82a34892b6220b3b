/*
 * Draws an open bag as one SVG in a box of 520 by 560, which grows with its container but keeps
 * its proportions. The gradients and the hatching are defined first, then the shapes are painted
 * from back to front: shadow, straps, lid, body, opening, pocket and buckles. Straps and buckles
 * are written once and mirrored at x 260, the middle of the box.
 */
import { useId } from 'react'
import { ArtSvg } from '../kit/art-svg.tsx'
import {
  At,
  BothSides,
  Box,
  fivePointStarPath,
  GroundShadow,
  Line,
  Linear,
  Shape,
  url,
} from '../kit/index.ts'

const [SEAM, INK, BRASS] = ['#f0c48a', '#3b1d0c', '#e8b23a']
/**
 * Reaches down to y 190, below the body's top edge at 128, so that the body, painted later, hides
 * the lid's flat end.
 */
const LID = 'M96 190V140C96 66 160 28 260 28S424 66 424 140V190Z'
const BODY = 'M24 160Q24 128 56 128H464Q496 128 496 160V462Q496 536 422 536H98Q24 536 24 462Z'
/**
 * Ends at y 464, a little under the pocket's top edge at 456, so the pocket seems to stand in
 * front of the hollow.
 */
const OPENING = 'M62 196Q62 150 108 150H412Q458 150 458 196V430Q458 464 424 464H96Q62 464 62 430Z'
/**
 * From y 462 down it repeats the curve of `BODY`; change both together, or the pocket sticks out
 * of the bag.
 */
const POCKET = 'M24 456H496V462Q496 536 422 536H98Q24 536 24 462Z'

/** An open leather bag, behind what lies in it. */
export function BagArt() {
  // Ids count for the whole page, so with fixed names a second bag would paint with the first
  // one's gradients.
  const uid = useId()
  // Names and constants are paired by position, so both lists must keep the same order.
  const [lid, leather, hatching, hollow] = ['lid', 'leather', 'hatching', 'hollow'].map(
    (name) => `${uid}-${name}`,
  )
  // A strap is one path stroked three times: 26 wide in ink, 19 wide in leather and thinly as a
  // seam, which leaves an ink rim of 3.5 on either side.
  return (
    <ArtSvg viewBox="0 0 520 560" width="100%" height="100%" preserveAspectRatio="xMidYMid meet">
      <defs>
        <Linear id={lid} dir="diagonal" stops={['#a5622e', '#7a4219', '#54290e']} />
        <Linear id={leather} dir="right" stops={['#6b3613', '#a5622e', '#b87237', '#a5622e', '#6b3613']} />
        <Linear id={hollow} stops={['#1a0c06', '#3a2012']} />
        <pattern
          id={hatching}
          width={9}
          height={9}
          patternUnits="userSpaceOnUse"
          patternTransform="rotate(45)"
        >
          <path d="M0 0V9" stroke="#000" strokeWidth={1.4} strokeOpacity={0.09} />
        </pattern>
      </defs>
      <GroundShadow cx={260} cy={538} rx={236} ry={18} o={0.3} />
      <BothSides x={260}>
        <Line d="M470 168C530 210 528 380 484 440" stroke={INK} sw={26} />
        <Line d="M470 168C530 210 528 380 484 440" stroke="#8a4f22" sw={19} />
        <Line d="M470 168C530 210 528 380 484 440" stroke={SEAM} sw={1.8} strokeDasharray="7 6" o={0.6} />
      </BothSides>
      <Shape d={LID} fill={url(lid)} stroke={INK} sw={5} />
      <Shape d={LID} fill={url(hatching)} />
      <Line
        d="M114 150C114 82 172 46 260 46S406 82 406 150"
        stroke={SEAM}
        sw={2.4}
        strokeDasharray="9 7"
        o={0.7}
      />
      <Shape d={BODY} fill={url(leather)} stroke={INK} sw={5} />
      <Shape d={BODY} fill={url(hatching)} />
      <Shape d={OPENING} fill={url(hollow)} stroke={INK} sw={4} />
      <Line d="M66 190Q68 154 108 154H412Q452 154 454 190" stroke="#d79a5b" sw={4} o={0.8} />
      <Line d="M66 214Q260 246 454 214" stroke="#000" sw={14} o={0.22} />
      <Shape d={POCKET} fill={url(leather)} stroke={INK} sw={4} />
      <Shape d={POCKET} fill={url(hatching)} />
      <Line d="M30 462H490" stroke="#d79a5b" sw={4} o={0.8} />
      <Line d="M40 474H480" stroke={SEAM} sw={2.2} strokeDasharray="9 7" o={0.7} />
      <Box x={220} y={470} w={80} h={58} r={12} fill={INK} />
      <Box x={227} y={477} w={66} h={44} r={8} fill="#c98f56" stroke="#8a4f22" sw={2} />
      <Shape d={fivePointStarPath(260, 500, 17)} fill="#6b3613" />
      <BothSides x={260}>
        <At x={390}>
          <Box x={-14} y={440} w={28} h={92} r={5} fill="#4a2410" stroke={INK} sw={3} />
          <Line d="M-8 448V524M8 448V524" stroke={SEAM} sw={1.4} strokeDasharray="5 5" o={0.5} />
          <Box x={-19} y={478} w={38} h={28} r={6} stroke="#7c5310" sw={9} />
          <Box x={-19} y={478} w={38} h={28} r={6} stroke={BRASS} sw={6} />
          <Line d="M0 480V500" stroke={BRASS} sw={5} />
        </At>
      </BothSides>
    </ArtSvg>
  )
}
