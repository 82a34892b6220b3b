/*
 * Ties each kind of restock game to its texts, its length and the component that plays it. The
 * lengths and most numbers in the instructions are computed from the settings of the game's own
 * rules, so they follow the level and any change of balance. Callers go through minigameOf, which
 * looks for an own key; a kind such as "toString" therefore gets the first game instead of an
 * inherited function.
 */
import type { ComponentType } from 'react'
import type { RestockGameKind } from '#shared/pet/stalls.ts'
import { CatchGame } from './catch/catch-game.tsx'
import { catchSettings } from './catch/rules.ts'
import { OrdersGame } from './orders/orders-game.tsx'
import { ordersSettings } from './orders/rules.ts'
import { PestsGame } from './pests/pests-game.tsx'
import { pestsSettings } from './pests/rules.ts'
import { penaltySeconds, shelvesSettings } from './shelves/rules.ts'
import { ShelvesGame } from './shelves/shelves-game.tsx'
import type { RestockGameProps } from './use-round.ts'

interface Minigame {
  title: string
  subtitle: string
  /** How long it lasts. */
  seconds: (level: number) => number
  /**
   * A tuple, so an entry with two or four steps doesn't compile.
   */
  steps: (level: number) => [string, string, string]
  Game: ComponentType<RestockGameProps>
}

/**
 * The Record type demands an entry for every RestockGameKind, so adding a kind fails to compile
 * until its game is listed here.
 */
const MINIGAMES: Record<RestockGameKind, Minigame> = {
  baratas: {
    title: 'Praga na Despensa',
    subtitle: 'Proteja os produtos das baratas da madrugada',
    seconds: (level) => pestsSettings(level).duration / 1000,
    steps: (level) => [
      `Baratas (${pestsSettings(level).total} nesta rodada) saem dos buracos e correm atrás dos produtos do balcão.`,
      'Toque ou clique nelas para esmagar. Os baratões levam duas pancadas.',
      'Cada mordida estraga um produto. Quanto mais esmagar, mais estoque você repõe.',
    ],
    Game: PestsGame,
  },
  organizar: {
    title: 'Prateleiras',
    subtitle: 'Guarde a entrega no lugar certo',
    seconds: (level) => shelvesSettings(level).duration / 1000,
    // The penalty is computed, but the 12 is plain text and has to be changed by hand along with
    // the rules.
    steps: (level) => [
      'Cada vaga das prateleiras mostra a sombra do produto que fica ali.',
      'Arraste o produto da caixa até a vaga certa (ou toque no produto e depois na vaga).',
      `Errar a vaga custa ${penaltySeconds(level)} segundo(s). Guarde os 12 antes de acabar o tempo.`,
    ],
    Game: ShelvesGame,
  },
  pedidos: {
    title: 'Balcão de Atendimento',
    subtitle: 'Atenda os fregueses antes que percam a paciência',
    seconds: (level) => ordersSettings(level).duration / 1000,
    // The sizes and keys are plain text too: they repeat what orderSize can return and the keys
    // that OrdersGame listens for.
    steps: (level) => [
      `Atenda ${ordersSettings(level).goal} fregueses. Eles pedem de 1 a 3 produtos, mostrados no balão. A barrinha é a paciência deles.`,
      'Toque nos produtos (ou use as teclas 1 a 4) para encher a sacola. Toque num item da sacola para tirá-lo.',
      'Quando a sacola bate exatamente com um pedido, o freguês é atendido na hora.',
    ],
    Game: OrdersGame,
  },
  capturar: {
    title: 'Carroça de Entregas',
    subtitle: 'Apanhe a mercadoria que cai da carroça',
    seconds: (level) => catchSettings(level).duration / 1000,
    steps: (level) => [
      `A carroça passa pela estrada lá em cima jogando mercadoria. Junte ${catchSettings(level).goal} pontos.`,
      'Mova a cesta com o mouse, o dedo ou as setas do teclado para pegar os produtos.',
      'Pedras, botas e latas tiram 2 pontos. A caixa dourada vale 3.',
    ],
    Game: CatchGame,
  },
}

/** A kind that this program doesn't know is played as the first. */
export const minigameOf = (kind: string): Minigame =>
  Object.hasOwn(MINIGAMES, kind) ? MINIGAMES[kind as RestockGameKind] : MINIGAMES.baratas
