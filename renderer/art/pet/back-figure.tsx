/*
 * Draws a pet from behind in one SVG. Appearance and stage become a single input, from which the
 * front's parts and then the geometry are worked out; body and accessories share both. Painting
 * runs from the effect's back layer and the aura of stage 3, through body, back items and
 * headwear, to the effect's front layer. Accessories in the `rosto` slot are left out.
 */
import { useId } from 'react'
import { accessorySlot } from '#shared/pet/accessories.ts'
import { BackItem, HeadAccessory, LayeredEffect, sortWorn } from '../accessories/worn.tsx'
import { ArtSvg } from '../kit/art-svg.tsx'
import { speciesBack } from './back/table.ts'
import { FigureAura, FigureGradients, FigureShadow } from './extras.tsx'
import { figureGeometry, wornGeometry } from './fitting.ts'
import { CENTRE_X, clampStage, FIGURE_BOX, HEAD_RADIUS, HEAD_Y, stageTransform } from './model.ts'
import type { PetFigureProps } from './pet-figure.tsx'
import { speciesParts } from './species/table.ts'
import './pet.css'

export type PetBackFigureProps = Pick<
  PetFigureProps,
  'appearance' | 'stage' | 'accessories' | 'size' | 'calm'
>

/** A pet from behind: no face, and what it wears on its back lies over the body. */
export function PetBackFigure({ appearance, accessories, size = 120, calm, ...props }: PetBackFigureProps) {
  const { species, body: B, accent: A, light: L, pattern } = appearance
  const uid = useId()
  // A missing stage counts as 0. Clamping comes before the stage is used to look up the head's
  // radius.
  const stage = clampStage(props.stage ?? 0)
  const worn = sortWorn(accessories ?? [])
  const { hatted } = worn
  // `droop` is fixed here, while `hatted` comes from the sorted accessories, so sorting has to
  // come first.
  const input = { B, A, L, stage, R: HEAD_RADIUS[stage], hx: CENTRE_X, hy: HEAD_Y, uid, droop: false, hatted }
  // Needed although the face is hidden: fitting reads these parts, and a species' back may reuse
  // some, such as gills.
  const front = speciesParts(species, input)
  const geo = figureGeometry(input, front)

  // The mood class is the same for every pet; only `calm` changes the classes and sets a pace.
  return (
    <ArtSvg
      className={calm ? 'pet-art pet-back mood-idle calm' : 'pet-art pet-back mood-idle'}
      width={size}
      height={size}
      viewBox={FIGURE_BOX}
      overflow="visible"
      pace={calm ? 15 : undefined}
    >
      <FigureGradients uid={uid} accent={A} />
      <FigureShadow stage={stage} />
      {worn.effect && <LayeredEffect id={worn.effect} layer="back" geo={geo} />}
      {stage === 3 && <FigureAura uid={uid} />}
      <g transform={stageTransform(stage)}>
        <g className="pet-body">
          {speciesBack(species, { ...input, ...geo, hy: HEAD_Y, pattern, front })}
          {worn.back.map((id) => (
            <g key={id}>
              {/* As wide as from the front, or a cape would shrink when its pet turns round. No higher: it would hide a blob. */}
              <BackItem id={id} geo={{ ...geo, brx: wornGeometry(id, geo, front).brx, fromBehind: true }} />
            </g>
          ))}
          {worn.head
            .filter((id) => accessorySlot(id) !== 'rosto')
            .map((id) => (
              <g key={id}>
                <HeadAccessory id={id} geo={wornGeometry(id, geo, front)} />
              </g>
            ))}
        </g>
      </g>
      {worn.effect && <LayeredEffect id={worn.effect} layer="front" geo={geo} />}
    </ArtSvg>
  )
}
