/*
 * Describes the boss of each element and finds one by its id. The table is keyed by `ElementId`,
 * and each entry repeats its key in `type`, so a boss that is passed around alone still tells its
 * element. `caveBossOf` takes ids that may be unknown or absent: it tests them against the table's
 * own keys and answers with an entry in any case, so its callers need no branch for a missing
 * boss.
 */
import type { ElementId } from '#shared/battle/elements.ts'
import type { PaletteId } from '#shared/pet/palettes.ts'
import { isIdOf } from '#shared/tables.ts'

/**
 * The table below gives each of these to exactly one boss.
 */
export type BossFx = 'ember' | 'frost' | 'leaf' | 'dust' | 'bubble' | 'ray' | 'smoke' | 'rune' | 'star'

export interface CaveBoss {
  /**
   * Has to equal the entry's key. The compiler doesn't compare the two: it accepts any element
   * here, so a copied entry with the old `type` would still compile.
   */
  type: ElementId
  name: string
  title: string
  /**
   * An id of the pets' palettes, while the four colours below are literal hex values.
   */
  palette: PaletteId
  /** The colours and particles of its picture. */
  body: string
  dark: string
  glow: string
  eye: string
  fx: BossFx
  /** It greets its challenger with one of these. */
  lines: readonly string[]
}

/**
 * As a full `Record` it fails to compile when an element is left out or a key isn't one. Some
 * lines name floors: the boss of fire speaks of forty, the one of shadow of floor 35. They are
 * plain text, so they have to be edited by hand when `CAVE_FLOORS` or the first dark floor
 * changes.
 */
export const CAVE_BOSSES: Record<ElementId, CaveBoss> = {
  fogo: {
    type: 'fogo',
    name: 'Brasaurus',
    title: 'o Coração do Vulcão',
    palette: 'brasa',
    body: '#9a2412',
    dark: '#2a0a06',
    glow: '#fb923c',
    eye: '#fde047',
    fx: 'ember',
    lines: [
      'Quarenta andares para virar churrasquinho? Que gentileza.',
      'Sente esse calor? É a minha paciência acabando.',
      'Eu derreti a última picareta que entrou aqui. E o dono dela.',
    ],
  },
  gelo: {
    type: 'gelo',
    name: 'Geleon',
    title: 'a Coroa do Gelo Eterno',
    palette: 'abismo',
    body: '#2563eb',
    dark: '#0b1430',
    glow: '#7dd3fc',
    eye: '#e0f2fe',
    fx: 'frost',
    lines: [
      'Trouxe casaco? Não? Que pena.',
      'Faz mil anos que ninguém me acorda. Faz mil anos que ninguém sai daqui.',
      'Seu medo eu já congelei. Agora é a sua vez.',
    ],
  },
  natureza: {
    type: 'natureza',
    name: 'Raizel',
    title: 'o Devorador de Raízes',
    palette: 'broto',
    body: '#166534',
    dark: '#052e16',
    glow: '#86efac',
    eye: '#fef08a',
    fx: 'leaf',
    lines: [
      'Você arranca mato lá em cima. Aqui embaixo, o mato arranca você.',
      'Minhas raízes chegam até a sua horta. Bonita, aliás.',
      'Adubo. Você vai virar adubo.',
    ],
  },
  terra: {
    type: 'terra',
    name: 'Granitus',
    title: 'o Punho da Montanha',
    palette: 'creme',
    body: '#78716c',
    dark: '#1c1917',
    glow: '#fcd34d',
    eye: '#fbbf24',
    fx: 'dust',
    lines: [
      'Você quebrou pedra o caminho todo. Agora tenta quebrar EU.',
      'Cada pedra desta caverna é um primo meu. Você machucou a família.',
      'Eu não me mexo há séculos. Não preciso.',
    ],
  },
  agua: {
    type: 'agua',
    name: 'Abissara',
    title: 'a Maré Sem Fundo',
    palette: 'lagoa',
    body: '#0f766e',
    dark: '#042f2e',
    glow: '#5eead4',
    eye: '#ccfbf1',
    fx: 'bubble',
    lines: [
      'Prende a respiração. Vai demorar.',
      'O lago da sua fazenda? É só uma gotinha minha.',
      'Ninguém nada contra a maré. Muito menos você.',
    ],
  },
  luz: {
    type: 'luz',
    name: 'Solarys',
    title: 'o Olho que Não Pisca',
    palette: 'perola',
    body: '#ca8a04',
    dark: '#422006',
    glow: '#fef9c3',
    eye: '#ffffff',
    fx: 'ray',
    lines: [
      'Não precisava de tocha. Eu sou a luz daqui.',
      'Olha bem para mim. É a última coisa bonita que você vai ver.',
      'Eu vi cada passo seu desde o andar um.',
    ],
  },
  sombra: {
    type: 'sombra',
    name: 'Umbrakk',
    title: 'o Sussurro do Breu',
    palette: 'noite',
    body: '#312e81',
    dark: '#05040f',
    glow: '#a78bfa',
    eye: '#f0abfc',
    fx: 'smoke',
    lines: [
      'Aquele barulho no escuro, lá no andar 35? Era eu.',
      'Você tem medo do escuro. Eu SOU o escuro.',
      'Shhh. Não acorde os outros. Eles também perderam.',
    ],
  },
  arcano: {
    type: 'arcano',
    name: 'Arcanox',
    title: 'o Guardião das Runas',
    palette: 'chiclete',
    body: '#86198f',
    dark: '#2e0530',
    glow: '#f0abfc',
    eye: '#fdf4ff',
    fx: 'rune',
    lines: [
      'As runas disseram que você vinha. Também disseram como acaba.',
      'Feitiço de proteção? Que fofo. Eu leio esse aí ao contrário.',
      'Pergaminho nenhum vai te salvar aqui.',
    ],
  },
  cosmico: {
    type: 'cosmico',
    name: 'Nebulor',
    title: 'o Devorador de Estrelas',
    palette: 'galaxia',
    body: '#4338ca',
    dark: '#0c0a24',
    glow: '#c4b5fd',
    eye: '#fde68a',
    fx: 'star',
    lines: [
      'Eu caí do céu antes de existir caverna. Fiz este buraco com a cara.',
      'Já engoli estrelas maiores que você.',
      'Faz um pedido. Vai precisar.',
    ],
  },
}

/**
 * Besides testing, it narrows a string to `ElementId`, which lets the lookup below compile. The
 * match is exact: 'gelo' finds Geleon, while 'Gelo', an empty string and null all end at
 * Brasaurus.
 */
const isBoss = isIdOf(CAVE_BOSSES)

/** The one of fire stands in for a boss that this version doesn't know. */
export const caveBossOf = (type: string | null | undefined): CaveBoss =>
  CAVE_BOSSES[isBoss(type) ? type : 'fogo']

/** From the boss's rising to its battle. */
export const BOSS_INTRO_MS = 6500
