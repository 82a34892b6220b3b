import { useState } from 'react'
import { Tabs } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { useEvery } from '#core/ui/play/time.ts'
import { loadPet } from '../../state/store.ts'
import type { PetTabProps } from '../../state/tabs.ts'
import { ProfileWait, useFreshProfile } from '../profile-wait.tsx'
import { loadProfile } from '../store.ts'
import { CombatTab } from './combat-tab.tsx'
import { ElementsTab } from './elements-tab.tsx'
import { FighterCard } from './fighter-card.tsx'
import './battle-panel.css'

const RECOVERING_RELOAD_MS = 5000

const TABS = [
  {
    id: 'combat',
    label: (
      <>
        <Icon name="bolt" size={16} /> Combate & Deck
      </>
    ),
  },
  {
    id: 'elements',
    label: (
      <>
        <Icon name="sparkle" size={16} /> Afinidades & Elementos
      </>
    ),
  },
] as const

export function BattlePanel({ pet, openTab }: PetTabProps) {
  const profile = useFreshProfile()
  const [tab, setTab] = useState<(typeof TABS)[number]['id']>('combat')
  const isRecovering = pet.sleeping || (profile !== null && (profile.fainted || profile.hpPct < 100))
  useEvery(isRecovering ? RECOVERING_RELOAD_MS : null, () => {
    void loadProfile({ quiet: true })
    void loadPet()
  })
  if (!profile) return <ProfileWait text="Carregando dados de batalha…" />
  const openShop = () => openTab('shop', 'consumables')
  return (
    <>
      <FighterCard pet={pet} profile={profile} onOpenShop={openShop} />
      <div className="battle-tabs">
        <Tabs tabs={TABS} value={tab} onChange={setTab} label="Abas de batalha" />
      </div>
      {tab === 'combat' ? (
        <CombatTab profile={profile} onOpenShop={openShop} />
      ) : (
        <ElementsTab profile={profile} palette={pet.egg.palette} />
      )}
    </>
  )
}
