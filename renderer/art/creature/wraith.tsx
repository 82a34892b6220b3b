import { BothSides, Box, Dot, Line, Shape } from '../kit/index.ts'
import type { PlanProps } from './creature-art.tsx'
import { Core } from './pieces.tsx'

const HOLLOW = '#05040d'

/** A mask in an empty cloak. */
export function Wraith({ colors, armour }: PlanProps) {
  const { dark, glow, paint } = colors
  const cloth = { fill: paint('cloak'), stroke: dark, sw: 4 }
  return (
    <>
      <BothSides x={200}>
        <Shape
          d="M236 150C300 130 352 160 384 214L362 214L372 252L346 240L344 284L318 262L306 306L282 270L256 296Z"
          {...cloth}
        />
        <Line
          d="M250 176Q318 168 362 214M250 200Q310 200 346 240M250 226Q296 232 318 262"
          stroke={glow}
          sw={2}
          o={0.35}
        />
      </BothSides>
      <Shape
        d="M200 40C252 40 270 88 268 134C282 190 292 280 300 352L280 334L266 372L246 340L228 380L208 344L192 380L172 340L154 372L134 334L100 352C108 280 118 190 132 134C130 88 148 40 200 40Z"
        {...cloth}
      />
      <Line
        d="M164 196Q150 270 152 336M236 196Q250 270 248 336M184 282Q180 316 184 336M216 282Q220 316 214 336"
        stroke={dark}
        sw={3.5}
        o={0.5}
      />
      <Shape
        d="M200 62C238 62 250 98 248 132C246 166 224 186 200 190C176 186 154 166 152 132C150 98 162 62 200 62Z"
        fill={HOLLOW}
        stroke={glow}
        sw={2.5}
      />
      <Shape
        d="M200 82C230 82 238 104 236 130C234 156 216 176 200 180C184 176 166 156 164 130C162 104 170 82 200 82Z"
        fill={paint('mask')}
        stroke={dark}
        sw={2}
      />
      <BothSides x={200}>
        <Shape d="M202 128Q217 112 233 126Q218 142 202 128Z" fill={dark} />
        <Line d="M218 142L214 160" stroke={dark} sw={2} o={0.5} />
      </BothSides>
      <Line d="M182 156L188 162L194 156L200 162L206 156L212 162L218 156" stroke={dark} sw={3} />
      {armour && (
        <>
          <Shape
            d="M124 276Q200 300 276 276L279 296Q200 322 121 296Z"
            fill={paint('gold')}
            stroke="#7c4a03"
            sw={2.5}
          />
          <Box x={186} y={288} w={28} h={22} r={4} fill={paint('gold')} stroke="#7c4a03" sw={2.5} />
          <Dot x={200} y={299} r={5} fill={glow} stroke="#7c4a03" sw={1.5} />
        </>
      )}
      <Core x={200} y={250} r={20} colors={colors} />
    </>
  )
}
