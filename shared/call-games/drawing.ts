import { clamp } from '#shared/numbers.ts'

/** Every coordinate of a stroke is in these units. */
export const ART_CANVAS_W = 1600
export const ART_CANVAS_H = 1000

export const STROKE_LIMITS = {
  /** Numbers in one piece, in one stroke and in a drawing handed in whole. */
  NUMS_PER_SEND: 800,
  NUMS_PER_STROKE: 12_000,
  DRAWING_NUMS: 60_000,
  /** Strokes on a board, and in a drawing handed in whole. */
  STROKES_MAX: 3000,
  DRAWING_STROKES: 600,
  WIDTH_MIN: 2,
  WIDTH_MAX: 64,
} as const

export const STROKE_SHAPES = ['line', 'rect', 'oval', 'fill'] as const

export interface Stroke {
  id: string
  /** Colour. */
  c: string
  /** Width. */
  w: number
  /** The stroke erases what lies under it. */
  e?: boolean
  /** Shape; absent: a freehand line. */
  k?: (typeof STROKE_SHAPES)[number]
  /** Points as x0, y0, x1, y1, … */
  p: number[]
}

/** A stroke as documents and the server keep it. */
export interface StoredStroke extends Stroke {
  /** Its author. */
  u: string
  /** With `e`: it erases everybody's ink, not only its author's. */
  a?: boolean
}

export function cleanStrokeWidth(width: number): number {
  return clamp(Math.round(width), STROKE_LIMITS.WIDTH_MIN, STROKE_LIMITS.WIDTH_MAX)
}

/** A line may run a little over the edge of the drawing. */
export function cleanStrokeCoordinate(value: number): number {
  return clamp(Math.round(value), -40, 1640)
}

/** What of a whole drawing is kept: its strokes up to the first that no longer fits. */
export function fitDrawing(strokes: readonly Stroke[]): Stroke[] {
  const kept: Stroke[] = []
  let numbers = 0
  for (const stroke of strokes) {
    const p = stroke.p.slice(0, Math.min(stroke.p.length & ~1, STROKE_LIMITS.NUMS_PER_STROKE))
    numbers += p.length
    if (kept.length === STROKE_LIMITS.DRAWING_STROKES || numbers > STROKE_LIMITS.DRAWING_NUMS) break
    kept.push({ ...stroke, p })
  }
  return kept
}

export const ART_PALETTE = [
  ...['#f8fafc', '#cbd5e1', '#64748b', '#0f172a', '#fca5a5', '#ef4444', '#b91c1c', '#fdba74'],
  ...['#f97316', '#fde047', '#eab308', '#86efac', '#22c55e', '#15803d', '#7dd3fc', '#0ea5e9'],
  ...['#1d4ed8', '#c4b5fd', '#8b5cf6', '#f0abfc', '#db2777', '#d6a77a', '#92400e', '#57351f'],
] as const

export const BRUSH_SIZES = [3, 7, 14, 26, 44] as const

export const ART_MODES = [
  {
    id: 'classico',
    name: 'Clássico',
    desc: 'Um desenha, a turma chuta. Dicas abrem letras com o tempo. Quem chegar na meta ganha.',
  },
  {
    id: 'relampago',
    name: 'Relâmpago',
    desc: 'Só o primeiro que acertar pontua, e a vez acaba na hora. Dedo rápido no teclado.',
  },
  {
    id: 'sem_dica',
    name: 'Sem dica',
    desc: 'Nada de letras abertas e nada de "quase". Só o desenho e a sua intuição.',
  },
  {
    id: 'fone',
    name: 'Bramblo Art Fone',
    desc: 'Telefone sem fio: escreve, desenha, descreve, desenha... e no fim todo mundo vê o estrago.',
  },
] as const
export type ArtMode = (typeof ART_MODES)[number]['id']

/** The drawing time with which a mode starts. */
export const ART_DEFAULT_SECONDS: Record<ArtMode, number> = {
  classico: 80,
  relampago: 45,
  sem_dica: 80,
  fone: 80,
}

/** A category's id is its place in this list. */
export const ART_CATEGORIES = [
  'Geral',
  'Animais',
  'Comidas e bebidas',
  'Objetos do cotidiano',
  'Profissões',
  'Lugares',
  'Transportes e veículos',
  'Corpo humano',
  'Natureza e clima',
  'Esportes',
  'Objetos e acessórios de fantasia',
  'Personagens e criaturas',
  'Casa e decoração',
  'Roupas e acessórios',
  'Tecnologia e internet',
  'Escola e escritório',
  'Música e instrumentos',
  'Entretenimento e cultura pop',
  'Sentimentos e emoções',
  'Ações e situações',
  'Países e culturas',
  'Objetos estranhos e aleatórios',
  'Festas e datas comemorativas',
  'Construções e arquitetura',
  'Profissões e ferramentas',
  'Coisas difíceis de desenhar',
  'Temas brasileiros',
  'Jogos e brincadeiras',
  'Animais pré-históricos',
  'Itens de luxo e dinheiro',
  'Temas de terror e mistério',
].map((name, id) => ({ id, name }))

export const ART_RULES = {
  PLAYERS_MIN: 2,
  PLAYERS_MAX: 12,
  GUESS_MAX: 60,
  /** Longest phrase of the "fone" mode. */
  PHRASE_MAX: 90,
  CHOOSE_MS: 15_000,
  REVEAL_MS: 6000,
  /** The drawing times and goals that a host may choose. */
  SECONDS: [30, 45, 60, 80, 100, 120],
  TARGETS: [50, 100, 150],
  PHONE_WRITE_MS: 45_000,
  PHONE_DESCRIBE_MS: 45_000,
  /** What the server waits for late answers at the end of a phase. */
  GRACE_MS: 1800,
  MAX_TURNS: 60,
} as const
