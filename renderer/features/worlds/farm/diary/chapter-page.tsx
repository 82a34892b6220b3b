/*
 * Shows one chapter of the diary: the next step on top, then a row for each quest of the chapter.
 * `questState` works out from the farm where a quest stands, and that one state picks the row's
 * icon, tone, tag and what stands at its end. Only a quest in state `pronto` gets a button, which
 * goes through `claim` to the farm's actions.
 */
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Tag } from '#core/ui/play/facts.tsx'
import { Meter } from '#core/ui/play/meter.tsx'
import {
  nextQuest,
  QUEST_STATE_NAMES,
  type QuestState,
  questState,
} from '#shared/world/farm/diary/progress.ts'
import { DIARY_QUESTS, type QuestDef } from '#shared/world/farm/diary/quests.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { ItemRow, ItemRows } from '../../screen/panels/item-row.tsx'
import { playFanfareSound } from '../../sounds/farm-sounds.ts'
import * as farm from '../../stores/farm-actions.ts'

export function ChapterPage({ chapter, state }: { chapter: number; state: FarmState }) {
  // It may belong to another chapter: the box still shows it, but then no row is marked. Rows are
  // compared by identity, so `nextQuest` has to return the very object from `DIARY_QUESTS`.
  const next = nextQuest(state)
  return (
    <>
      {next && (
        <div className="diary-next">
          <small>Próximo passo</small>
          <b>{next.title}</b>
          <p>{next.hint}</p>
        </div>
      )}
      <ItemRows className="diary-quests">
        {DIARY_QUESTS.filter((quest) => quest.chapter === chapter).map((quest) => (
          <Quest key={quest.id} {...{ quest, state }} isNext={quest === next} />
        ))}
      </ItemRows>
    </>
  )
}

type Mark = QuestState['state']

/**
 * States left out get no icon, and `lock` also dims the row.
 */
const MARKS: Partial<Record<Mark, 'check' | 'lock'>> = { pego: 'check', nivel: 'lock', breve: 'lock' }
const TONES: Partial<Record<Mark, string>> = {
  pego: 'var(--toy-green)',
  pronto: 'var(--gold)',
  fazendo: 'var(--toy-blue)',
}

/** A prize may wait far down the page. */
const scrollHere = (row: HTMLElement | null) => {
  // React may call a ref with null when the row goes, hence the `?.`. With `nearest`, a row
  // already in full view doesn't move.
  row?.scrollIntoView({ block: 'nearest' })
}

/**
 * The fanfare waits for the answer, so a refused claim stays silent.
 */
async function claim(id: string): Promise<void> {
  if (await farm.claim(id)) playFanfareSound()
}

function Quest({ quest, state: farmState, isNext }: { quest: QuestDef; state: FarmState; isNext: boolean }) {
  const { id, title, hint, xp, level } = quest
  const { state, have, need } = questState(quest, farmState)
  const mark = MARKS[state]
  return (
    <ItemRow
      ref={isNext && state === 'pronto' ? scrollHere : undefined}
      data-state={state}
      data-next={isNext || undefined}
      dim={mark === 'lock'}
      icon={mark && <Icon name={mark} size={22} strokeWidth={3} />}
      name={title}
      detail={
        <Tag tone={TONES[state]}>{state === 'nivel' ? `Nível ${level}` : QUEST_STATE_NAMES[state]}</Tag>
      }
      end={
        state === 'pronto' ? (
          <BusyButton className="btn" onClick={() => claim(id)}>
            {xp > 0 ? `Pegar +${xp} XP` : 'Concluir'}
          </BusyButton>
        ) : (
          xp > 0 && state !== 'pego' && <b>+{xp} XP</b>
        )
      }
    >
      <p>{hint}</p>
      {state === 'fazendo' && need > 1 && <Progress {...{ have, need }} />}
    </ItemRow>
  )
}

/**
 * The trophies use it too. With 3 of 10, the meter is labelled `3 de 10` and the text beside it
 * reads `3/10`.
 */
export const Progress = ({ have, need }: { have: number; need: number }) => (
  <span className="meter-row">
    <Meter thin label={`${have} de ${need}`} value={have} max={need} />
    {have}/{need}
  </span>
)
