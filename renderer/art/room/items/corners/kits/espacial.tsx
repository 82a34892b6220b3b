/*
 * Draws two space pieces for the room corner: a telescope on a tripod and a tin rocket hovering on
 * its flame. Each component places itself at the corner anchor, defines gradients under its uid
 * and then paints from back to front. Moving parts are grouped apart from still ones: the
 * telescope's tube sways above fixed legs, and the rocket bobs above smoke that stays on the
 * ground.
 */
import {
  AnimAttr,
  At,
  BothSides,
  Box,
  Clip,
  Dot,
  each,
  fivePointStarPath,
  GroundShadow,
  Line,
  Linear,
  Oval,
  Scaling,
  Shape,
  Sliding,
  TwinkleStar,
  url,
} from '../../../../kit/index.ts'
import { darker, Glint, inked, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { FlameFlicker } from '../../../blocks/fire.tsx'
import { SwayGroup } from '../../../blocks/sway-group.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

export function TelescopioArt({ c: [tube, mount, lens], uid }: RoomArtProps) {
  // The fill comes after the spread so that the metallic gradient wins over a fill supplied by
  // inked, while the outline is kept.
  const barrel = { ...inked(tube), fill: url(`${uid}-tube`) }
  // Thin legs run the full length and thicker ones cover them down to y -16, which looks like
  // sliding sections; both need the same slope. The tube is drawn level, with the big lens at
  // negative x, and then turned by 32 degrees: its end at x -26 lands near (-19, -70), pointing up
  // and left. The round joint is painted after the swaying group and outside it, so it stays still
  // and covers the post.
  return (
    <At {...SLOT_ANCHOR.canto}>
      <Linear id={`${uid}-tube`} stops={[tube, lighter(tube, 0.55), tube, darker(tube, 0.35)]} />
      <GroundShadow cx={2} cy={-0.5} rx={21} />
      <Rod d="M3-40L5-3M-8-17L4-21L14-17" color={mount} sw={1.3} />
      <Rod d="M1-41L-14 0M5-41L20 0" color={tube} sw={1.3} />
      <Rod d="M1-41L-8-16M5-41L14-16M-15 0h2M19 0h2" color={mount} sw={2.4} />
      <Box x={-3} y={-44} w={12} h={4} r={1.4} {...inked(mount)} />
      <Rod d="M3-44V-52" color={mount} sw={4} />
      <SwayGroup x={3} y={-53} deg={2} dur={9}>
        <At x={3} y={-56} turn={32}>
          <Box x={21} y={-1.8} w={6} h={3.6} {...barrel} />
          <Box x={25} y={-2.6} w={2.4} h={5.2} r={0.8} {...inked(mount)} />
          <Box x={12} y={-3.6} w={10} h={7.2} r={0.8} {...barrel} />
          <Rod d="M-2-5v-3M6-5v-3" color={mount} sw={0.8} />
          <Box x={-5} y={-10.4} w={14} h={3} r={1} {...barrel} />
          <Oval x={-5} y={-8.9} rx={0.9} ry={1.7} {...inked(lens, 0.3)} />
          <Box x={-19} y={-5.4} w={32} h={10.8} r={1} {...barrel} />
          {each([-2, 11], (x) => (
            <Box x={x} y={-5.9} w={2.6} h={11.8} r={0.7} {...inked(mount)} />
          ))}
          <Shape d={fivePointStarPath(-9.6, 0.2, 2.8)} {...inked(lens, 0.3)} />
          <Box x={-26} y={-7} w={9} h={14} r={1} {...inked(mount)} />
          <Oval x={-26} rx={3} ry={7} {...barrel} />
          <Oval x={-26.2} rx={2} ry={5.6} fill={lens} />
          <Glint d="M-26.8-3.4q-.8 1.6-.5 3.4" o={0.9} />
        </At>
      </SwayGroup>
      <Dot x={3} y={-49} r={3} {...barrel} />
      <Dot x={3} y={-49} r={1.1} fill={mount} />
      {each(
        [
          [-24, -83, 1.6],
          [-9, -84, 1.1],
          [16, -75, 1.3],
        ],
        ([x, y, r], star) => (
          <TwinkleStar x={x} y={y} r={r} fill={lens} begin={-0.8 * star} />
        ),
      )}
    </At>
  )
}

/**
 * Used both as the visible hull and as the clip for its decoration, so a change of shape carries
 * over to the two. The nose is at y -80 and the base, 18 units wide, at y -20.
 */
const FUSELAGE = 'M0-80C15-68 17-42 9-20H-9C-17-42-15-68 0-80Z'

/** A tin rocket at lift-off, with its wind-up key and a passenger. */
export function FogueteArt({ c: [tin, paint, glass], uid }: RoomArtProps) {
  // The nose colour, stripe and side shadow run past the hull on purpose and are trimmed by the
  // clip. The flame is turned by 180 degrees to point down, and the nozzle painted later covers
  // its root. The key shrinks to 0.15 of its height about y -46, the line of its shaft, which
  // looks like turning; the hull hides where the shaft enters. Puffs are centred at 0.4 - r, so
  // whatever their size they rest on y 0.4 before swelling by 0.8.
  return (
    <At {...SLOT_ANCHOR.canto}>
      <Lighting uid={uid} colors={[tin, paint, glass]} />
      <GroundShadow cx={0} cy={-0.5} rx={23} />
      <Sliding v="0 0;0 -2.4;0 0" d={2.8} ease>
        <At y={-17} turn={180}>
          <FlameFlicker x={0} y={0} s={1.7} outer="#f97316" />
        </At>
        <Scaling about={[0, -46]} v="1 1;1 .15;1 1" d={1.6} b={0.5} ease>
          <Rod d="M12-46h7c0-7 7-5 4.4-1.4L19-46l4.4 1.4C26-41 19-39 19-46" color="#eab308" sw={1.3} />
        </Scaling>
        <BothSides>
          <Shape d="M11-40C22-35 24-22 20-8Q17-19 8-23Z" {...lit(uid, paint)} />
        </BothSides>
        <Shape d="M-6-21H6L7.4-16H-7.4Z" {...inked('#64748b')} />
        <Shape d={FUSELAGE} {...lit(uid, tin)} />
        <Clip id={`${uid}-fuselage`} shape={FUSELAGE}>
          <Shape d="M-14-82H14V-66Q0-62-14-66Z" {...lit(uid, paint)} />
          <Shape d="M-15-30Q0-26 15-30" stroke={paint} sw={5} />
          <Shape d="M-15-30Q0-26 15-30" stroke={tin} sw={2.4} strokeDasharray="2.4" />
          <Shape d="M0-80C9-64 10-42 5-20H20V-80Z" fill="#000" o={0.09} />
          <Line d="M-12-63Q0-60 12-63M-14-36Q0-33 14-36" stroke="#94a3b8" sw={0.8} strokeDasharray="0 2.6" />
        </Clip>
        <Glint d="M-3.4-74q-3 3-4.4 6.4" sw={1.2} o={0.6} />
        <Shape d="M0-36Q3.4-24 0-8Q-3.4-24 0-36Z" {...lit(uid, paint)} />
        <Rod d="M0-80v-2" color="#94a3b8" sw={0.5} />
        <Dot y={-83.4} r={1.5} {...inked('#facc15', 0.3)} />
        <Dot y={-49} r={8.4} {...inked('#94a3b8')} />
        <Dot y={-49} r={6.6} {...lit(uid, glass)} />
        <Line d="M-1.6-50l-1-3M1.6-50l1-3" stroke="#65a30d" sw={0.7} />
        <Oval y={-46.8} rx={4.2} ry={3.9} {...inked('#a3e635', 0.3)} />
        <Line d="M-1.6-47.8v.5M1.6-47.8v.5" stroke="#1c1917" sw={1.2} />
        <Line d="M-1-45.4q1 .9 2 0" stroke="#1c1917" sw={0.4} />
        <Glint d="M-5-50.4q.6-2.6 2.6-3.4" o={0.8} />
      </Sliding>
      {each(
        [
          [-13, 4],
          [13, 4],
          [-7, 5],
          [7, 5.4],
          [0, 4.4],
        ],
        ([x, r], puff) => (
          <Dot x={x} y={0.4 - r} r={r} {...inked('#f1f5f9', 0.25)}>
            <AnimAttr a="r" v={[r, r + 0.8, r]} d={1.4} b={0.4 * puff} />
          </Dot>
        ),
      )}
    </At>
  )
}
