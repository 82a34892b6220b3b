/**
 * Lists the cat's coats and how often each coat and eye colour is drawn. The ids in the list
 * define the type that keys both tables, so the compiler rejects a misspelt variant.
 */
const LATIN = 'Felis catus'

export const CAT_VARIANTS = [
  { id: 'mackerel', name: 'Mackerel tabby', latin: LATIN },
  { id: 'classic', name: 'Classic tabby', latin: LATIN },
  { id: 'ginger', name: 'Ginger tabby', latin: LATIN },
  { id: 'black', name: 'Black', latin: LATIN },
  { id: 'tuxedo', name: 'Tuxedo', latin: LATIN },
  { id: 'calico', name: 'Calico / tortie', latin: LATIN },
  { id: 'grey', name: 'Grey (blue)', latin: LATIN },
] as const

export type CatVariant = (typeof CAT_VARIANTS)[number]['id']

type Odds<Value extends string> = readonly (readonly [value: Value, weight: number])[]

/**
 * The weights add up to 1, so each reads as a share. A variant left out here still compiles but is
 * never drawn, only asked for.
 */
export const VARIANT_ODDS: Odds<CatVariant> = [
  ['mackerel', 0.22],
  ['classic', 0.12],
  ['ginger', 0.14],
  ['black', 0.14],
  ['tuxedo', 0.14],
  ['calico', 0.11],
  ['grey', 0.13],
]

/** Kittens have their own; the last three only come with overrides. */
export type CatEye = 'green' | 'hazel' | 'gold' | 'copper' | 'kitten' | 'blue' | 'aqua' | 'deepCopper'

/**
 * Each row adds up to 1 too. Unlike the list above, this record must have a row for every variant.
 */
export const EYE_ODDS: Readonly<Record<CatVariant, Odds<CatEye>>> = {
  mackerel: [
    ['green', 0.45],
    ['hazel', 0.35],
    ['gold', 0.2],
  ],
  classic: [
    ['green', 0.4],
    ['hazel', 0.35],
    ['gold', 0.25],
  ],
  ginger: [
    ['gold', 0.55],
    ['copper', 0.3],
    ['hazel', 0.15],
  ],
  black: [
    ['gold', 0.45],
    ['copper', 0.3],
    ['green', 0.25],
  ],
  tuxedo: [
    ['gold', 0.4],
    ['green', 0.4],
    ['hazel', 0.2],
  ],
  calico: [
    ['gold', 0.45],
    ['green', 0.35],
    ['copper', 0.2],
  ],
  grey: [
    ['copper', 0.6],
    ['gold', 0.4],
  ],
}
