import type { Goal } from './goals.ts'
import { DIARY_QUESTS, type QuestDef } from './quests.ts'
import type { FarmState } from '../state.ts'

export const QUEST_STATE_NAMES = {
  pego: 'Feito',
  breve: 'Em breve',
  nivel: 'Bloqueado',
  pronto: 'Pronto!',
  fazendo: 'Fazendo',
} as const

export interface QuestState {
  state: keyof typeof QUEST_STATE_NAMES
  have: number
  need: number
}

export const findQuest = (id: string): QuestDef | undefined => DIARY_QUESTS.find((quest) => quest.id === id)

/** A claimed quest stays done, also when its animal is sold later. */
export function questState(quest: QuestDef, farm: FarmState): QuestState {
  if (farm.claimed.includes(quest.id)) return { state: 'pego', have: 1, need: 1 }
  if (quest.soon || !quest.goal) return { state: 'breve', have: 0, need: 1 }
  if (farm.level < (quest.level ?? 0)) return { state: 'nivel', have: 0, need: 1 }
  const [have, need] = quest.goal(farm)
  return { state: have >= need ? 'pronto' : 'fazendo', have, need }
}

/** A prize that waits comes before what is still to do. */
export function nextQuest(farm: FarmState): QuestDef | null {
  const states = DIARY_QUESTS.map((quest) => questState(quest, farm).state)
  return DIARY_QUESTS[states.indexOf('pronto')] ?? DIARY_QUESTS[states.indexOf('fazendo')] ?? null
}

const OPEN_QUESTS = DIARY_QUESTS.filter(({ soon }) => !soon)

export const diaryProgress: Goal = (farm) => [
  OPEN_QUESTS.filter(({ id }) => farm.claimed.includes(id)).length,
  OPEN_QUESTS.length,
]
