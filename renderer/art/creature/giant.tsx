/*
 * Draws the heavy two-legged body plan in the same 400 by 400 box as the beast, leaving horns and
 * eyes to `CreatureArt`. Legs, chest, armour, arms, core and cracks are painted in that order, and
 * the head comes last, over the chest. Limbs are written for the right side and mirrored at x 200.
 */
import { BothSides, Dot, each, Line, Shape } from '../kit/index.ts'
import type { PlanProps } from './creature-art.tsx'
import { Core, IVORY } from './pieces.tsx'

/** A golem: a broad chest on thick legs, with fists that reach its knees. */
export function Giant({ colors, armour }: PlanProps) {
  const { dark, glow, paint } = colors
  // Legs, chest, arms and head are separate shapes that share this look, so a change here reaches
  // them all.
  const skin = { fill: paint('body'), stroke: dark, sw: 4 }
  // The shoulder spikes are there without armour too; armour turns them gold and adds the chest
  // plate.
  const spikes = armour ? paint('gold') : dark
  // In each arm the shoulder ball comes after the spikes and the upper arm, to cover where they
  // join. It has radius 44 around (296, 188), and the spikes' lower corners, (272, 158) and (330,
  // 168), lie about 38 and 39 from that centre, so they stay hidden. Core and cracks follow the
  // armour, or the plate would cover their glow. A claw at x 306 is a triangle from 300 to 312
  // with its tip 20 lower, at y 356.
  return (
    <>
      <BothSides x={200}>
        <Shape
          d="M206 292Q262 288 268 312Q282 346 282 364Q282 376 270 376H222Q211 376 211 364Q211 332 206 292Z"
          {...skin}
        />
        <Line d="M228 376V366M246 376V364M264 376V366" stroke={dark} sw={3} />
        <Shape d="M222 324Q244 316 264 326L262 340Q242 332 224 338Z" fill={dark} o={0.35} />
      </BothSides>
      <Shape
        d="M200 146C266 146 306 170 302 212C298 258 276 300 256 318Q200 334 144 318C124 300 102 258 98 212C94 170 134 146 200 146Z"
        {...skin}
      />
      <Shape
        d="M140 262Q200 298 260 262Q254 292 240 310Q200 322 160 310Q146 292 140 262Z"
        fill={dark}
        o={0.3}
      />
      {armour && (
        <>
          <Shape
            d="M134 176Q200 158 266 176L274 216Q262 262 200 288Q138 262 126 216Z"
            fill={dark}
            stroke={glow}
            sw={2}
          />
          <Shape d="M146 186Q200 172 254 186" stroke={glow} sw={2} o={0.5} />
        </>
      )}
      <BothSides x={200}>
        <Shape d="M286 194C336 190 358 238 352 290L306 296C306 262 298 244 276 238Z" {...skin} />
        <Shape
          d="M298 292Q300 278 328 278Q360 278 364 298Q368 326 352 340Q328 350 306 338Q292 318 298 292Z"
          {...skin}
        />
        <Line d="M314 316V336M330 314V342M346 314V336" stroke={dark} sw={3} o={0.7} />
        {each([306, 322, 338, 352], (x) => (
          <Shape d={`M${x - 6} 336L${x} 356L${x + 6} 336Z`} fill={IVORY} stroke={dark} sw={2} />
        ))}
        <Shape
          d="M272 158L268 128L290 148L306 112L314 150L338 134L330 168Z"
          fill={spikes}
          stroke={dark}
          sw={3}
        />
        <Dot x={296} y={188} r={44} {...skin} />
        <Shape d="M262 202Q296 236 332 204" stroke={dark} sw={3} o={0.4} />
      </BothSides>
      <Core x={200} y={232} r={26} colors={colors} />
      <Line
        className="creature-cracks"
        d="M180 216L164 204L158 188M220 216L238 206L242 190M182 250L170 264L172 280M218 250L232 262L228 282M92 176L104 188L98 204M308 176L296 188L302 204"
        stroke={glow}
        sw={4}
      />
      <Shape
        d="M160 80Q200 66 240 80Q252 100 252 134Q246 156 232 160H168Q154 156 148 134Q148 100 160 80Z"
        {...skin}
      />
      <Shape d="M158 104L196 116Q200 120 204 116L242 104L238 116L208 128H192L162 116Z" fill={dark} o={0.55} />
      <Shape d="M156 148Q200 138 244 148L236 172Q200 186 164 172Z" fill={dark} />
      <BothSides x={200}>
        <Shape d="M216 166L223 142L230 165Z" fill={IVORY} />
      </BothSides>
    </>
  )
}
