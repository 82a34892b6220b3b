/*
 * Draws a ship's porthole with a turning planet, stars and a satellite behind the glass. The whole
 * drawing is written around zero and moved to the window slot's anchor. Steel rim and bolts come
 * first, then the view clipped to the glass, then glints, latch and handle over the rim. A second
 * clip inside the first cuts the sliding surface to the planet's disc.
 */
import {
  At,
  Box,
  Clip,
  Dot,
  each,
  Line,
  Oval,
  particleHash,
  path,
  Radial,
  seriesPath,
  Shape,
  Sliding,
  times,
  TwinkleStar,
  url,
} from '../../../../kit/index.ts'
import { darker, Glint, Halo, inked, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

const CONTINENTS = 'M-12-6Q-6-12-1-8T-3-1T0 6T-3 16Q-8 10-7 4T-12-6ZM6-9Q13-11 16-4T13 5Q11 12 8 7T5-1T6-9Z'
/**
 * Each entry is x, y and radius, measured from the planet's centre; used for the 'marte' variant
 * in place of the continents.
 */
const CRATERS = [
  [-7, -3, 3.4],
  [4, -7, 2],
  [7, 3, 4],
  [-3, 7, 1.8],
  [-12, 5, 1.4],
]

export function EscotilhaArt({ c: [steel, planet, land], uid, variant }: RoomArtProps) {
  // Each star is a move followed by a line of length zero, which shows as a dot when the line caps
  // are round. Hash values from 0 to 1 spread the stars from -23 to 23, so 0.5 lands on 0;
  // separate second arguments keep x and y from being equal.
  const stars = seriesPath(
    26,
    (star) => path`M${46 * particleHash(star, 2) - 23} ${46 * particleHash(star, 4) - 23}h0`,
  )
  // The surface is drawn twice, 36 units apart, and slides by 36 in 50 s: at the end the second
  // copy lies where the first began, so the loop shows no seam. Changing one 36 means changing
  // both. The shading comes after the sliding part and so stays put while the planet turns beneath
  // it. The 12 bolts sit at radius 27.2, halfway between the rim's edges at 24.4 and 30, offset by
  // 15 degrees.
  return (
    <At {...SLOT_ANCHOR.janela}>
      <Lighting uid={uid} colors={[steel]} />
      <Radial
        id={`${uid}-dusk`}
        cx={0.32}
        cy={0.28}
        r={0.8}
        stops={[
          [0, '#fff', 0.2],
          [0.5, '#020617', 0],
          [1, '#020617', 0.7],
        ]}
      />
      <Dot x={1} y={1.4} r={30} fill="#000" o={0.2} />
      {each([-12, 5], (y) => (
        <Box x={-34} y={y} w={10} h={7} r={1.4} {...inked(darker(steel, 0.2))} />
      ))}
      <Dot r={30} {...lit(uid, steel)} />
      <Dot r={24.4} {...inked(darker(steel, 0.4))} />
      {times(12, (bolt) => (
        <At turn={30 * bolt + 15}>
          <Dot y={-27.2} r={1.4} {...inked(lighter(steel, 0.45), 0.35)} />
        </At>
      ))}
      <Clip id={`${uid}-space`} shape={<Dot r={22.4} />}>
        <Dot r={23} fill="#0b1030" />
        <Line d={stars} stroke="#fff" sw={0.6} o={0.8} />
        <TwinkleStar x={-15} y={-4} />
        <TwinkleStar x={8} y={-17} begin={-1} />
        <Halo id={`${uid}-air`} x={6} y={8} r={23} color={lighter(planet, 0.4)} o={1} />
        <At x={6} y={8}>
          <Clip id={`${uid}-planet`} shape={<Dot r={16} />}>
            <Dot r={16} fill={planet} />
            <Sliding v="0 0;36 0" d={50}>
              {each([0, -36], (x) => (
                <At x={x}>
                  {variant === 'marte' ? (
                    each(CRATERS, ([craterX, y, r]) => (
                      <Dot x={craterX} y={y} r={r} fill={darker(planet, 0.2)} stroke={land} sw={0.9} />
                    ))
                  ) : (
                    <>
                      <Shape d={CONTINENTS} fill={land} />
                      <Glint d="M-16 1h7M-2-4h8m-5 2h6M1 10h7" sw={1.5} o={0.8} />
                    </>
                  )}
                </At>
              ))}
            </Sliding>
            <Oval y={-16} rx={8} ry={3} fill="#f8fafc" />
            <Dot r={16} fill={url(`${uid}-dusk`)} />
          </Clip>
        </At>
        <Sliding v="-9 -11;-6 -13;-9 -11" d={7} ease>
          <At turn={-28}>
            <Shape
              d="M-6.4-1.4h4v2.8h-4ZM2.4-1.4h4v2.8h-4ZM-4.4-1.4v2.8M4.4-1.4v2.8M-2.4 0h4.8M0 0v3.4"
              fill="#2563eb"
              stroke="#bfdbfe"
              sw={0.35}
            />
            <Box x={-1.4} y={-2} w={2.8} h={4} r={0.6} fill="#fde68a" />
          </At>
        </Sliding>
        <Shape d="M-26 6L6-26H14L-26 14Z" fill="#fff" o={0.08} />
      </Clip>
      <Glint d="M-27.6-9A29 29 0 0 1-9-27.6" o={0.7} />
      <Box x={25} y={-3.4} w={7.4} h={6.8} r={1.4} {...inked(darker(steel, 0.2))} />
      <Rod d="M30 0l4 9" color="#ef4444" sw={1.8} />
      <Dot x={30} r={1.5} {...inked(lighter(steel, 0.45), 0.35)} />
    </At>
  )
}
