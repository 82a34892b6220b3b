import { useId, type CSSProperties } from 'react'
import type { PetAppearance } from '#shared/pet/appearance.ts'
import type { AccessoryGeometry } from '../accessories/geometry.ts'
import { BackItem, HeadAccessory, LayeredEffect, sortWorn } from '../accessories/worn.tsx'
import { ArtSvg } from '../kit/art-svg.tsx'
import type { Pace } from '../kit/clock.ts'
import { BothSides, Dot, each, Oval, path, Shape, SIDES, url } from '../kit/index.ts'
import { BodyPattern, FigureAura, FigureGradients, FigureShadow, MoodExtras } from './extras.tsx'
import { PetEyes, PetMark, PetMouth } from './face.tsx'
import { figureGeometry, headbandGeometry, wornGeometry } from './fitting.ts'
import { Feet, PetArm, PetHeadset } from './limbs.tsx'
import { CENTRE_X, clampStage, FIGURE_BOX, HEAD_RADIUS, HEAD_Y, stageTransform } from './model.ts'
import type { SpeciesParts } from './model.ts'
import { speciesParts } from './species/table.ts'
import './pet.css'
import './moods.css'
import './poses.css'

export interface PetFigureProps {
  appearance: PetAppearance
  stage?: number
  /** One of `PET_MOODS`; any other draws as `idle`. */
  mood?: string
  /** Worn when `accessories` is empty. */
  accessory?: string | null
  /** A later one covers an earlier one. */
  accessories?: readonly string[] | null
  size?: number
  /** Stops the figure's own motion. What it wears goes on, in steps. */
  calm?: boolean
  /** One of `PET_POSES`. The arms show only in a pose. */
  pose?: string | null
  headset?: boolean
  flip?: boolean
  talking?: boolean
  /** 15 for a thumbnail among many. */
  pace?: Pace
  late?: boolean
}

/** A pet from the front. Long ears, hats and tails reach beyond its square. */
export function PetFigure(props: PetFigureProps) {
  const { appearance, mood = 'idle', accessory, accessories, size = 120, calm, pose, flip } = props
  const { body: B, accent: A, light: L } = appearance
  const uid = useId()
  const stage = clampStage(props.stage ?? 0)
  const R = HEAD_RADIUS[stage]
  const worn = sortWorn(accessories?.length ? accessories : accessory ? [accessory] : [])
  const input = {
    B,
    A,
    L,
    stage,
    R,
    hx: CENTRE_X,
    hy: HEAD_Y,
    uid,
    droop: mood === 'tired' || mood === 'sick',
    hatted: worn.hatted,
  }
  const parts = speciesParts(appearance.species, input)
  const geo = figureGeometry(input, parts)
  const { hx, ex, ey, by, brx, bry } = geo
  const [shoulderX, shoulderY] = parts.blob ? [22, 80] : [brx - 3, by - 0.3 * bry]
  const classes = ['pet-art', `mood-${mood}`, calm && 'calm', pose && `pose-${pose}`, flip && 'flip']

  return (
    <ArtSvg
      className={classes.filter(Boolean).join(' ')}
      style={{ '--pet-lid': B } as CSSProperties}
      width={size}
      height={size}
      viewBox={FIGURE_BOX}
      overflow="visible"
      pace={props.pace ?? (calm ? 15 : undefined)}
      late={props.late}
    >
      <FigureGradients uid={uid} accent={A} />
      <FigureShadow stage={stage} />
      {worn.effect && <LayeredEffect id={worn.effect} layer="back" geo={geo} />}
      {stage === 3 && <FigureAura uid={uid} />}
      <g transform={stageTransform(stage)}>
        <g className="pet-body">
          {worn.back.map((id) => (
            <g key={id}>
              <BackItem id={id} geo={wornGeometry(id, geo, parts)} />
            </g>
          ))}
          {parts.back}
          {parts.blob ? (
            <>
              {parts.blob(input)}
              {parts.top}
            </>
          ) : (
            <BodyAndHead appearance={appearance} parts={parts} geo={geo} />
          )}
          {parts.front}
          {parts.eyesOverlay}
          <PetMark kind={appearance.mark} x={hx} y={ey - 0.62 * R} color={A === B ? L : A} />
          <BothSides x={hx}>
            <Oval x={hx + 0.62 * R} y={ey + 0.3 * R} rx={4.5} ry={2.6} fill="#fb7185" o={0.45} />
          </BothSides>
          <PetEyes ex={ex} ey={ey} r={0.15 * R} kind={appearance.eyes} mood={mood} />
          <PetMouth x={hx} y={ey + 0.36 * R} mood={mood} talking={props.talking} />
          {/* A pose brings arms of its own. */}
          {mood === 'hungry' &&
            !pose &&
            !parts.blob &&
            each([52, 68], (x) => (
              <Oval x={x} y={by - 0.05 * bry} rx={6} ry={4.5} fill={B} stroke="#00000033" sw={1} />
            ))}
          {mood === 'wave' && !pose && (
            <Oval
              x={94}
              y={HEAD_Y + 0.7 * R}
              rx={6}
              ry={10}
              fill={B}
              stroke="#00000022"
              className="pet-wave"
            />
          )}
          {mood === 'sick' && (
            <Shape
              d={path`M${hx + 0.7 * R} ${HEAD_Y - 0.5 * R}c1 3 2.3 4.6 2.3 6.7a2.3 2.3 0 0 1 -4.6 0c0 -2.1 1.3 -3.7 2.3 -6.7z`}
              fill="#7dd3fc"
            />
          )}
          {worn.head.map((id) => (
            <g key={id}>
              <HeadAccessory id={id} geo={wornGeometry(id, geo, parts)} />
            </g>
          ))}
          {props.headset && <PetHeadset {...headbandGeometry(geo, parts)} />}
          {pose &&
            each(SIDES, (side) => (
              <PetArm side={side} sx={hx + side * shoulderX} sy={shoulderY} color={B} pose={pose} />
            ))}
        </g>
      </g>
      {worn.effect && <LayeredEffect id={worn.effect} layer="front" geo={geo} />}
      <MoodExtras mood={mood} isWalking={pose === 'walk'} stage={stage} light={L} />
    </ArtSvg>
  )
}

function BodyAndHead({
  appearance,
  parts,
  geo,
}: {
  appearance: PetAppearance
  parts: SpeciesParts
  geo: AccessoryGeometry
}) {
  const { hx, R, bx, by, brx, bry, uid } = geo
  return (
    <>
      <Oval x={bx} y={by} rx={brx} ry={bry} fill={appearance.body} />
      <BodyPattern {...appearance} {...geo} />
      {parts.chest}
      {parts.feet || (
        <Feet spread={0.45 * brx} y={by + 0.85 * bry}>
          <Oval rx={7} ry={4} fill={appearance.body} />
        </Feet>
      )}
      {parts.top}
      <Dot x={hx} y={HEAD_Y} r={R} fill={appearance.body} />
      <Dot x={hx} y={HEAD_Y} r={R} fill={url(`sh${uid}`)} />
    </>
  )
}
