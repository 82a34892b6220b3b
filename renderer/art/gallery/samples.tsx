import type { ReactElement } from 'react'
import { ACCESSORIES } from '#shared/pet/accessories.ts'
import { PET_EYES, PET_MARKS, PET_PATTERNS, type PetAppearance } from '#shared/pet/appearance.ts'
import { PET_PALETTES } from '#shared/pet/palettes.ts'
import { PET_SPECIES, type SpeciesId } from '#shared/pet/species.ts'
import { FARM_TOOLS, TOOL_TIERS, type FarmToolId } from '#shared/world/farm/tools.ts'
import { cyclePick } from '../kit/index.ts'
import { PetBackFigure } from '../pet/back-figure.tsx'
import { PET_MOODS, PET_POSES } from '../pet/model.ts'
import { PetFigure, type PetFigureProps } from '../pet/pet-figure.tsx'
import { ToolIcon } from '../tools/tool-icon.tsx'

/** Drawings by their labels, for the gallery and the contact sheets. */
export type Samples = Record<string, (size: number) => ReactElement>

export function sampleLook(
  species: SpeciesId,
  palette: number,
  look?: Partial<PetAppearance>,
): PetAppearance {
  const { base, second, shine } = cyclePick(PET_PALETTES, palette)
  return {
    species,
    body: base,
    accent: second,
    light: shine,
    eyes: 'redondo',
    mark: 'nenhuma',
    pattern: 'liso',
    ...look,
  }
}

const sample = (label: string, props: PetFigureProps) =>
  [label, (size: number) => <PetFigure {...props} size={size} />] as const

const cat = (look?: Partial<PetAppearance>) => ({ appearance: sampleLook('gato', 3, look), stage: 1 })

export const PET_SAMPLES: Samples = Object.fromEntries([
  ...PET_SPECIES.flatMap(({ id, forms }, at) =>
    forms.map((_, stage) => sample(`${id} ${stage}`, { appearance: sampleLook(id, at), stage })),
  ),
  ...PET_MOODS.map((mood) => sample(`humor ${mood}`, { ...cat(), mood })),
  ...PET_POSES.map((pose) => sample(`pose ${pose}`, { ...cat(), pose })),
  ...PET_EYES.map((eyes) => sample(`olhos ${eyes}`, cat({ eyes }))),
  ...PET_MARKS.map((mark) => sample(`marca ${mark}`, { ...cat({ mark }), stage: 0 })),
  ...PET_PATTERNS.map((pattern) => sample(`pelagem ${pattern}`, cat({ pattern }))),
  ...(['slime', 'fantasma', 'broto'] as const).flatMap((species) =>
    ['bone', 'coroa'].map((accessory) =>
      sample(`${species} de ${accessory}`, { appearance: sampleLook(species, 2), stage: 1, accessory }),
    ),
  ),
  sample('em chamada', { ...cat(), headset: true, talking: true }),
  sample('espelhado', { ...cat(), mood: 'sleep', flip: true }),
])

/** Every species from behind: its forms, and the patterns that show there. */
export const BACK_SAMPLES: Samples = Object.fromEntries(
  PET_SPECIES.flatMap(({ id }, at) =>
    (
      [
        ['liso', [0, 1, 2, 3]],
        ['pintas', [1]],
        ['listras', [1]],
        ['estrelas', [1]],
      ] as const
    ).flatMap(([pattern, stages]) =>
      stages.map((stage) => {
        const appearance = sampleLook(id, at, { pattern })
        const draw = (size: number) => <PetBackFigure appearance={appearance} stage={stage} size={size} />
        return [`${id} ${stage} ${pattern}`, draw]
      }),
    ),
  ),
)

/** A round head, long ears and a blob, each young and grown: where a hat sits wrongly, it shows on one. */
const MODELS = [
  ['gato', 3],
  ['coelho', 4],
  ['slime', 7],
] as const

export const ACCESSORY_SAMPLES: Samples = Object.fromEntries(
  ACCESSORIES.flatMap(({ id }) =>
    MODELS.flatMap(([species, palette]) =>
      [0, 2].map((stage) =>
        sample(`${id} ${species} ${stage}`, {
          appearance: sampleLook(species, palette),
          stage,
          accessory: id,
        }),
      ),
    ),
  ),
)

export const TOOL_SAMPLES: Samples = Object.fromEntries(
  (Object.keys(FARM_TOOLS) as FarmToolId[]).flatMap((tool) =>
    TOOL_TIERS.map((_, tier) => [
      `${tool} ${tier}`,
      (size: number) => <ToolIcon tool={tool} tier={tier} size={size} />,
    ]),
  ),
)
