/*
 * Lays out the diary as a column of tabs beside one open page. `FarmDiary` waits for the farm's
 * state and draws the frame; `Diary` holds which page is open and builds each tab with the same
 * helper. Chapter tabs sum up their quests by `questState`, the same function that the chapter's
 * rows go by, so a tab's dot and the buttons on its page agree.
 */
import { type ReactNode, useState } from 'react'
import { arrowKeys } from '#core/ui/controls/controls.tsx'
import { Chip } from '#core/ui/play/facts.tsx'
import { FEATS } from '#shared/world/farm/diary/feats.ts'
import { nextQuest, questState } from '#shared/world/farm/diary/progress.ts'
import { DIARY_CHAPTERS, DIARY_QUESTS } from '#shared/world/farm/diary/quests.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { DiaryIcon } from '../../icons/diary-icon.tsx'
import { FarmSheet } from '../../screen/panels/farm-sheet.tsx'
import { useFarm } from '../../stores/farm.ts'
import { RankingPanel } from '../panels/ranking-panel.tsx'
import { ChapterPage } from './chapter-page.tsx'
import { FarmTrophies } from './trophies.tsx'
import './diary.css'

/**
 * A number is the id of a chapter; the two names are the pages that stand outside the chapters.
 */
type Page = number | 'trophies' | 'neighbours'

/** What to do on the farm, what it was worth, and how the neighbours do. */
export function FarmDiary({ onClose }: { onClose: () => void }) {
  const state = useFarm(({ s }) => s)
  return (
    state && (
      <FarmSheet
        title={
          <>
            <DiaryIcon size={42} />
            Diário da fazenda
          </>
        }
        headEnd={<Chip>Nível {state.level} de fazendeiro</Chip>}
        onClose={onClose}
        size="full"
        className="diary"
      >
        <Diary state={state} />
      </FarmSheet>
    )
  )
}

/**
 * Kept apart from `FarmDiary` so that the farm is there at its first render, when the opening page
 * is chosen.
 */
function Diary({ state }: { state: FarmState }) {
  // Chosen once, on opening: claiming a prize may move the next quest to another chapter, but the
  // user stays on this page. Without a next quest it opens at chapter 1.
  const [page, setPage] = useState<Page>(() => nextQuest(state)?.chapter ?? 1)
  // Only the selected tab can be reached with the Tab key; the arrow keys, handled on the list,
  // lead to the others.
  const tab = (id: Page, label: string, name: string, note: string, mark?: ReactNode) => (
    <button
      key={id}
      type="button"
      role="tab"
      aria-selected={id === page}
      tabIndex={id === page ? 0 : -1}
      onClick={() => setPage(id)}
    >
      <small>{label}</small>
      <b>{name}</b>
      <small>{note}</small>
      {mark}
    </button>
  )
  // A farm without `safra` counts as 0, which leaves that part out of the neighbours' note.
  const { fDay, safra = 0, trophies } = state
  return (
    <>
      <div
        className="diary-side"
        role="tablist"
        aria-label="Páginas do diário"
        aria-orientation="vertical"
        onKeyDown={(event) => arrowKeys(event, '[role=tab]')}
      >
        {DIARY_CHAPTERS.map(({ id, name, levels }) => {
          const states = DIARY_QUESTS.filter(({ chapter }) => chapter === id).map(
            (quest) => questState(quest, state).state,
          )
          // With 3 of 8 quests in state `pego`, the tab's note ends in `3/8`.
          const claimed = states.filter((one) => one === 'pego').length
          // The epilogue is the chapter whose id equals the number of chapters, so the ids have to
          // run from 1 without gaps and the epilogue has to be last.
          return tab(
            id,
            id === DIARY_CHAPTERS.length ? 'Epílogo' : `Capítulo ${id}`,
            name,
            `${levels} · ${claimed}/${states.length}`,
            states.includes('pronto') && (
              <span className="diary-dot" role="img" aria-label="Prêmio para pegar" />
            ),
          )
        })}
        {tab('trophies', 'Troféus', 'Coleção da Fazenda', `${trophies.length}/${FEATS.length} feitos`)}
        {tab(
          'neighbours',
          'Vizinhança',
          'Ranking e safra',
          `Dia ${fDay}${safra > 0 ? ` · Safra ${safra}` : ''}`,
        )}
      </div>
      {/* Another page starts at its top. */}
      <div key={page} className="diary-page" role="tabpanel">
        {page === 'trophies' ? (
          <FarmTrophies s={state} />
        ) : page === 'neighbours' ? (
          <RankingPanel />
        ) : (
          <ChapterPage chapter={page} state={state} />
        )}
      </div>
    </>
  )
}
