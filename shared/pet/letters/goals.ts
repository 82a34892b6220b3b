import { CASINO_GAME_NAMES } from '#shared/casino/games.ts'

const { blackjack, mines, aviator, roulette, horses } = CASINO_GAME_NAMES

/** The casino games that a mission may ask for. */
export const MISSION_GAME_NAMES = { blackjack, mines, aviator, roulette, horses }
export type MissionGame = keyof typeof MISSION_GAME_NAMES

const GAME_NAMES = new Map<unknown, string>(Object.entries(MISSION_GAME_NAMES))

interface GoalDetails {
  n: number
  targetName?: string | null
  game?: string | null
}

const counted = (n: number, one: string, many: string) => `${n} ${n > 1 ? many : one}`
const target = (name: GoalDetails['targetName']) => name || 'a pessoa indicada'

const GOAL_TEXTS = {
  duel_target: ({ targetName }) => `Terminar um duelo contra ${target(targetName)}`,
  duel_wins: ({ n }) => `Vencer ${counted(n, 'duelo', 'duelos')}`,
  casino_wins: ({ n, game }) =>
    `Vencer ${counted(n, 'rodada', 'rodadas')} de ${GAME_NAMES.get(game) ?? 'cassino'}`,
  auction_sell: () => 'Vender uma peça no leilão',
  wild_wins: ({ n }) => `Vencer ${counted(n, 'mascote selvagem', 'mascotes selvagens')}`,
  minigame_wins: ({ n }) => `Vencer ${counted(n, 'minijogo', 'minijogos')}`,
  call_minutes: ({ n }) => `Passar ${n} minutos em call`,
  visit_target: ({ targetName }) => `Visitar o cômodo de ${target(targetName)}`,
} satisfies Record<string, (details: GoalDetails) => string>

export type MissionGoal = keyof typeof GOAL_TEXTS

const isGoal = (goal: string): goal is MissionGoal => Object.hasOwn(GOAL_TEXTS, goal)

/** Nothing for a goal that this version doesn't know. */
export function missionGoalText(mission: GoalDetails & { goal: string }): string | undefined {
  return isGoal(mission.goal) ? GOAL_TEXTS[mission.goal](mission) : undefined
}
