import * as z from 'zod'
import { integer } from '#shared/protocol/fields.ts'
import { fnv1a } from '#shared/random.ts'

// A saved look holds places in these lists: entries keep their place, new ones go to the end.

/** The first eight are the party's player colours. */
export const ROBOT_BODY_COLORS = [
  { hex: 0xff4f6d, name: 'Morango' },
  { hex: 0x3d8bff, name: 'Mirtilo' },
  { hex: 0x2fd27a, name: 'Limão' },
  { hex: 0xffa62b, name: 'Manga' },
  { hex: 0x9b6bff, name: 'Uva' },
  { hex: 0x18c6d6, name: 'Turquesa' },
  { hex: 0xff7ac0, name: 'Chiclete' },
  { hex: 0xf3efe6, name: 'Baunilha' },
  { hex: 0xe8322f, name: 'Pimenta' },
  { hex: 0x1f3d8a, name: 'Marinho' },
  { hex: 0x14804a, name: 'Floresta' },
  { hex: 0xffd84a, name: 'Banana' },
  { hex: 0x6b3fa0, name: 'Berinjela' },
  { hex: 0xb8f2e6, name: 'Menta' },
  { hex: 0xffb3a7, name: 'Pêssego' },
  { hex: 0x8a5a3c, name: 'Chocolate' },
  { hex: 0x2b2d36, name: 'Carvão' },
  { hex: 0x9aa3b5, name: 'Prata' },
  { hex: 0xd9a52b, name: 'Ouro' },
  { hex: 0xc0e83a, name: 'Ácido' },
] as const

export const ROBOT_LED_COLORS = [
  { hex: 0x7cf7ff, name: 'Ciano' },
  { hex: 0xffe066, name: 'Amarelo' },
  { hex: 0x6effc8, name: 'Verde água' },
  { hex: 0xff5d8f, name: 'Rosa' },
  { hex: 0xffb3f0, name: 'Algodão doce' },
  { hex: 0x8ef0ff, name: 'Gelo' },
  { hex: 0xff6b3d, name: 'Laranja' },
  { hex: 0x9dff5c, name: 'Lima' },
  { hex: 0xb78bff, name: 'Lavanda' },
  { hex: 0xffffff, name: 'Branco' },
  { hex: 0xff3b3b, name: 'Vermelho' },
  { hex: 0x4d7bff, name: 'Azul' },
] as const

export const ROBOT_FINISHES = ['Verniz', 'Fosco', 'Metálico', 'Perolado', 'Neon'] as const

export const ROBOT_HATS = [
  'Antena',
  'Boné de hélice',
  'Orelhas de coelho',
  'Chapéu de festa',
  'Chifrinhos',
  'Fone grandão',
  'Laço',
  'Nada',
  'Cartola',
  'Chapéu de caubói',
  'Gorro',
  'Auréola',
  'Moicano',
  'Chapéu de chef',
  'Capacete viking',
  'Flor',
  'Orelhas de gato',
  'Chifre de unicórnio',
  'Chapéu de pirata',
  'Coroa de flores',
] as const

export const ROBOT_EYES = [
  'Redondo',
  'Oval',
  'Quadrado',
  'Coração',
  'Estrela',
  'Sonolento',
  'Bravo',
  'Ciclope',
  'Pixel',
  'Brilhante',
  'Piscadinha',
  'Óculos escuros',
] as const

export const ROBOT_CHEST_ICONS = [
  'Círculo',
  'Coração',
  'Estrela',
  'Raio',
  'Sorriso',
  'Equalizador',
  'Nada',
] as const

export const ROBOT_BACKS = ['Nada', 'Capa', 'Jetpack', 'Asinhas', 'Mochila', 'Cauda'] as const
export const ROBOT_FEET = ['Botinhas', 'Tênis', 'Rodinhas', 'Molas'] as const
export const ROBOT_HANDS = ['Bolinha', 'Garra', 'Luva de boxe'] as const

/** The drawn face is a text of one character per cell, row by row. */
export const ROBOT_FACE_COLUMNS = 48
export const ROBOT_FACE_ROWS = 32
const FACE_CELLS = ROBOT_FACE_COLUMNS * ROBOT_FACE_ROWS

/** "0" is an empty cell, the others stand for `ROBOT_FACE_COLORS` in order. */
export const ROBOT_FACE_ALPHABET = '0123456789abc'

export const ROBOT_FACE_COLORS = [
  '#7cf7ff',
  '#ffe066',
  '#6effc8',
  '#ff5d8f',
  '#ffffff',
  '#ff6b3d',
  '#9dff5c',
  '#b78bff',
  '#ff3b3b',
  '#4d7bff',
  '#ffb3f0',
  '#8a8f9c',
] as const

const indexOf = (list: readonly unknown[]) => integer(0, list.length - 1)

/** The look as it is saved. */
export const robotLookSchema = z.object({
  body: indexOf(ROBOT_BODY_COLORS),
  /** Colour of the eyes, the chest and the details. */
  led: indexOf(ROBOT_LED_COLORS),
  fin: indexOf(ROBOT_FINISHES),
  hat: indexOf(ROBOT_HATS),
  eyes: indexOf(ROBOT_EYES),
  chest: indexOf(ROBOT_CHEST_ICONS),
  back: indexOf(ROBOT_BACKS),
  feet: indexOf(ROBOT_FEET),
  hands: indexOf(ROBOT_HANDS),
  /** The drawn face shows in place of the eyes. */
  drawOn: z.boolean(),
  draw: z
    .string()
    .regex(new RegExp(`^[${ROBOT_FACE_ALPHABET}]{${FACE_CELLS}}$`), 'O desenho do rosto está incompleto')
    .nullable(),
})
export type RobotLook = z.infer<typeof robotLookSchema>

/** The colour's place in `ROBOT_FACE_COLORS`; below 0 the cell is empty. */
export const faceCellColor = (char: string): number => ROBOT_FACE_ALPHABET.indexOf(char) - 1

export const faceCellChar = (color: number): string => ROBOT_FACE_ALPHABET[color + 1] ?? '0'

export const emptyRobotFace = (): string => '0'.repeat(FACE_CELLS)

/** Lights that go with each player colour. */
const SLOT_LEDS = [1, 0, 1, 3, 2, 4, 5, 6]

/** The look of someone who never saved one; `slot` is their player colour. */
export function defaultRobotLook(userId: string, slot: number): RobotLook {
  const hash = fnv1a(userId)
  const body = slot % 8
  return {
    body,
    led: SLOT_LEDS[body]!,
    fin: 0,
    hat: hash % 7,
    eyes: (hash >>> 4) % 3,
    chest: 0,
    back: 0,
    feet: 0,
    hands: 0,
    drawOn: false,
    draw: null,
  }
}
