import { createElement, use, useEffect, useEffectEvent, useId, useState } from 'react'
import { arrowKeys } from '#core/ui/controls/controls.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { DialogEntry } from '#core/ui/dialogs/dialog-entry.ts'
import type { DialogProps } from '#core/ui/dialogs/dialog-props.ts'
import { useCloseDialog } from '#core/ui/dialogs/modal.tsx'
import { ErrorBoundary } from '#core/ui/loading/error-boundary.tsx'
import { Waiting } from '#core/ui/loading/loaded.tsx'
import { OrNothing } from '#core/ui/loading/or-nothing.tsx'
import { UntilLoaded } from '#core/ui/loading/until-loaded.tsx'
import { uncover } from '#core/ui/navigation/open-channel.ts'
import { Place } from '#core/ui/places.tsx'
import { GameDialog } from '#core/ui/play/game-dialog.tsx'
import { hasGameInDialog } from '#core/ui/play/playing.ts'
import { showToast, useUi } from '#core/ui/store.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import { InSight } from '../state/in-sight.ts'
import { useActivePet, useCalmMode } from '../state/store.ts'
import type { PetTabId } from '../state/tabs.ts'
import { WalletBadge } from '../widgets/money.tsx'
import { useOfferedTabs } from './offered-tabs.ts'
import { type PanelLayout, usePanelLayout } from './panel-layout.ts'
import { SceneSide } from './scene-side.tsx'
import { SCENES, useShownScene } from './scenes.ts'
import { type PetTab, TAB_BADGES, TAB_PAGES } from './tabs.ts'
import './pet-modal.css'

export function PetModal(place: DialogProps['pet']) {
  const pet = useActivePet()
  const close = useCloseDialog()
  const entry = use(DialogEntry)
  useEffect(() => {
    if (!pet) close()
  }, [pet, close])
  const isFirst = useUi(({ modals }) => modals.find(({ kind }) => kind === 'pet')?.entry === entry)
  return pet && isFirst && <Panel pet={pet} place={place} />
}

/**
 * A toast's "Ver" may open the panel while it is open. Then the open one turns to the tab: a new one would build the
 * pet's world again, and end what the user does there.
 */
function useLaterPanel(
  openTab: (id: string, section?: string) => void,
  showPet: () => void,
  showGame: () => void,
): void {
  const own = use(DialogEntry)
  const later = useUi(({ modals }) => modals.filter((modal) => modal.kind === 'pet')[1])
  const takeOver = useEffectEvent(({ entry, tab, section }: DialogProps['pet'] & { entry: number }) => {
    useUi.getState().closeModal(entry)
    // Another page would take the place of a flight, and its chips with it.
    if (tab && hasGameInDialog()) {
      showGame()
      return showToast('Termine o jogo antes de abrir outra página')
    }
    if (tab) openTab(tab, section)
    else showPet()
    if (!hasGameInDialog()) uncover('O painel abriu', own)
  })
  useEffect(() => {
    if (later) takeOver(later)
  }, [later])
}

function Panel({ pet, place }: { pet: ActivePet; place: DialogProps['pet'] }) {
  const tabs = useOfferedTabs()
  const [chosen, choose] = useState({ ...place, times: 0 })
  const tab = tabs.find(({ id }) => id === chosen.tab) ?? tabs[0]
  const scene = useShownScene()
  const layout = usePanelLayout(tab.id, scene, place.tab !== undefined)
  const titleId = useId()
  const page = TAB_PAGES[tab.id]
  const isRail = layout.mode === 'rail'

  function openTab(id: string, section?: string): void {
    choose(({ times }) => ({ tab: id, section, times: section ? times + 1 : times }))
    layout.expand()
  }
  // A world folds away only the casino's games while they go on. What is played in the world itself needs its room.
  useLaterPanel(openTab, layout.showPet, () => tab.id === 'bets' && layout.expand())

  return (
    <GameDialog
      mood={(!isRail && tab.mood) || (scene === 'room' ? 'pet' : SCENES[scene].mood)}
      calm={useCalmMode()}
      label={`Painel de ${pet.name}`}
      className={`pet-panel is-${layout.mode}`}
    >
      {layout.mode !== 'wide' && <SceneSide pet={pet} withStatus={!isRail} />}
      <div className="pet-side">
        <PanelHead {...{ pet, tab, layout, titleId }} canShrink={layout.is3d || scene === 'room'} />
        <div className="pet-side-body">
          <div className="pet-rail">
            {isRail && (
              <IconButton icon="chevronLeft" size={18} label="Abrir o painel" onClick={layout.expand} />
            )}
            <TabRail tabs={tabs} open={tab.id} onOpen={openTab} />
          </div>
          {/* Hidden, not gone: a game in it goes on. */}
          <div
            key={`${tab.id} ${chosen.times}`}
            className="pet-tab play-ground"
            role="tabpanel"
            aria-labelledby={titleId}
            hidden={isRail}
          >
            <ErrorBoundary label="mascote">
              <InSight value={!isRail}>
                <UntilLoaded fallback={<Waiting />}>
                  {page ? (
                    createElement(page, { pet, openTab, section: chosen.section })
                  ) : (
                    <Place name="petBets" />
                  )}
                </UntilLoaded>
              </InSight>
            </ErrorBoundary>
          </div>
        </div>
      </div>
    </GameDialog>
  )
}

interface PanelHeadProps {
  pet: ActivePet
  tab: PetTab
  layout: PanelLayout
  titleId: string
  /** The scene beside it is worth the whole dialog. */
  canShrink: boolean
}

const SWITCHES = {
  hidePet: {
    icon: 'chevronLeft',
    label: 'Recolher mascote',
    title: 'Recolher o mascote para a mesa ficar maior',
  },
  showPet: { icon: 'chevronRight', label: 'Mostrar mascote', title: 'Mostrar o mascote ao lado' },
  fullRoom: {
    icon: 'maximize',
    label: 'Quarto em tela cheia',
    title: 'Quarto em tela cheia: o painel vira uma coluna de ícones',
  },
  fullWorld: {
    icon: 'chevronRight',
    label: 'Recolher painel',
    title: 'Recolher o painel para o 3D ficar maior',
  },
} as const

function PanelHead({ pet, tab, layout, titleId, canShrink }: PanelHeadProps) {
  const close = <IconButton icon="x" className="modal-close" label="Fechar" onClick={useCloseDialog()} />
  const isWide = layout.mode === 'wide'
  if (layout.mode === 'rail') return <header className="play-head">{close}</header>
  return (
    <header className="play-head">
      <div className="pet-side-title">
        <h2 id={titleId} className="play-logo">
          {tab.label}
        </h2>
        <p>{tab.hint.replace('{name}', pet.name || 'seu mascote')}</p>
      </div>
      <div className="play-head-end">
        {tab.id === 'bets' && (
          <IconButton
            {...SWITCHES[isWide ? 'showPet' : 'hidePet']}
            onClick={() => layout.setBetsWide(!isWide)}
          />
        )}
        {canShrink && !isWide && (
          <IconButton {...SWITCHES[layout.is3d ? 'fullWorld' : 'fullRoom']} onClick={layout.shrink} />
        )}
        {tab.id === 'bets' && (
          <OrNothing>
            <Place name="petBetsHead" />
          </OrNothing>
        )}
        <WalletBadge chips={pet.chips ?? 0} coins={pet.coins} />
        {close}
      </div>
    </header>
  )
}

function TabRail({ tabs, open, onOpen }: { tabs: PetTab[]; open: PetTabId; onOpen: (id: PetTabId) => void }) {
  return (
    <div
      className="pet-tabs"
      role="tablist"
      aria-label="Seções do painel"
      aria-orientation="vertical"
      onKeyDown={(event) => arrowKeys(event, '[role=tab]')}
    >
      {tabs.map(({ id, icon, label, group }, at) => {
        const Badge = TAB_BADGES[id]
        return (
          <button
            key={id}
            type="button"
            role="tab"
            title={label}
            aria-selected={id === open}
            autoFocus={id === open}
            tabIndex={id === open ? 0 : -1}
            data-group={(at > 0 && group !== tabs[at - 1].group) || undefined}
            onClick={() => onOpen(id)}
          >
            <Icon name={icon} size={20} />
            <span className="pet-tab-label">{label}</span>
            <OrNothing>{Badge && <Badge />}</OrNothing>
          </button>
        )
      })}
    </div>
  )
}
