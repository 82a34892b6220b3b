/** The objects of the two memory games. */
export const ROOM_PROP_KINDS = [
  'abajur',
  'relogio',
  'vaso',
  'ursinho',
  'livros',
  'globo',
  'trofeu',
  'patinho',
  'caneca',
  'cubo',
  'porquinho',
  'foguete',
  'radio',
  'ampulheta',
] as const
export type RoomPropKind = (typeof ROOM_PROP_KINDS)[number]

export const ROOM_PROP_VARIANTS = 3

export interface RoomProp {
  k: RoomPropKind
  /** Which of the kind's colours. */
  c: number
}

/** By place, the number of the piece that stands there, or `EMPTY_PLACE`. */
export type Arrangement = number[]
export const EMPTY_PLACE = -1

export const exchanged = (arrangement: Arrangement, one: number, other: number): Arrangement =>
  arrangement.with(one, arrangement[other]).with(other, arrangement[one])

export const bothEmpty = (arrangement: Arrangement, one: number, other: number): boolean =>
  arrangement[one] === EMPTY_PLACE && arrangement[other] === EMPTY_PLACE
