import { useState } from 'react'
import { formatClock } from '#core/text/dates.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { Tag } from '#core/ui/play/facts.tsx'
import { PanelTitle } from '#core/ui/play/stage.tsx'
import { useSecondsLeft } from '#core/ui/play/time.ts'
import { petNeedKey } from '#shared/pet/needs.ts'
import { type Pet, WALKS_PER_DAY } from '#shared/pet/records.ts'
import { type CareState, useCareState } from '../state/care-state.ts'
import { localTime } from '../state/clock.ts'
import { usePetCompanion } from '../state/companion.ts'
import { usePet } from '../state/store.ts'
import type { PetTabProps } from '../state/tabs.ts'
import { MiniBar } from '../widgets/bars.tsx'
import { BuildingNotice, NoticeRow } from '../widgets/notice-row.tsx'
import { Tile, TileGrid } from '../widgets/tile.tsx'
import { type CareButton, careButtons, startCare } from './actions.ts'
import { FeedModal } from './feed-modal.tsx'
import { recallPet, startExpedition } from './walks.ts'
import './care-panel.css'

const NEED_TEXTS = {
  sick: 'Não está muito bem: comida, carinho e descanso ajudam a recuperar.',
  hungry: 'Está com fome.',
  sleepy: 'Está com sono.',
  sad: 'Está precisando de atenção.',
}

interface Notice {
  icon: IconName
  text: string
  warns?: boolean
}

function stateNotice(pet: Pet): Notice | null {
  const { name, expedition } = pet
  if (expedition)
    return {
      icon: 'paw',
      text: `${name} foi passear e volta às ${formatClock(localTime(expedition.until))}.`,
    }
  if (pet.fainted && pet.sleeping)
    return {
      icon: 'heart',
      text: `${name} desmaiou na batalha e está dormindo para recuperar vida (${pet.hpPct ?? 0}%)...`,
    }
  if (pet.fainted)
    return {
      icon: 'heart',
      warns: true,
      text: `${name} desmaiou na batalha! Deixe-o dormindo ou use uma Poção de Vida para recuperar.`,
    }
  const need = petNeedKey(pet)
  return need && { icon: 'heart', warns: true, text: NEED_TEXTS[need] }
}

export function PetCarePanel({ pet }: PetTabProps) {
  const state = useCareState(pet)
  const [isFeeding, setFeeding] = useState(false)
  const notice = stateNotice(pet)
  return (
    <>
      {state.building && <BuildingNotice name={pet.name} />}
      {notice && (
        <NoticeRow icon={notice.icon} className={notice.warns ? 'warns' : undefined}>
          {notice.text}
        </NoticeRow>
      )}
      <section>
        <PanelTitle>Cuidados</PanelTitle>
        <TileGrid className="care-tiles">
          {careButtons(pet, state).map((button) => (
            <CareTile
              key={button.need}
              {...button}
              onClick={startCare(button.action, () => setFeeding(true))}
            />
          ))}
        </TileGrid>
      </section>
      <section>
        <PanelTitle>Aventura</PanelTitle>
        <WalkCard pet={pet} state={state} />
      </section>
      {isFeeding && <FeedModal pet={pet} onClose={() => setFeeding(false)} />}
    </>
  )
}

const formatWait = (seconds: number) => (seconds > 60 ? `${Math.ceil(seconds / 60)} min` : `${seconds} s`)

function CareTile({
  action,
  icon,
  label,
  tone,
  need,
  value,
  blocked,
  onClick,
}: CareButton & { onClick: ReturnType<typeof startCare> }) {
  const wait = useSecondsLeft(
    usePet(({ readyAt }) => (action === 'pet' || action === 'feed' ? readyAt[action] : null)),
  )
  const isReady = !blocked && wait === 0
  return (
    <Tile
      art={<Icon name={icon} size={30} />}
      name={label}
      hint={`${need} ${value}%`}
      tone={tone}
      title={`${need}: ${value}%`}
      disabled={!isReady}
      quick={action === 'pet'}
      onClick={onClick}
    >
      <MiniBar value={value} label={need} />
      <Tag tone={isReady ? 'var(--toy-green)' : 'var(--toy-grey)'}>
        {blocked ?? (wait > 0 ? `Em ${formatWait(wait)}` : action === 'wake' ? 'Dormindo' : 'Pronto')}
      </Tag>
    </Tile>
  )
}

function WalkCard({ pet: { expedition, expeditionsLeft: left }, state }: { pet: Pet; state: CareState }) {
  const isLeaving = usePetCompanion(({ leaving }) => leaving)
  return (
    <div className="play-panel walk-card">
      <span className="item-art">
        <Icon name="paw" size={30} />
      </span>
      {expedition ? (
        <div>
          <h4>Passeando agora</h4>
          <p>
            Volta às {formatClock(localTime(expedition.until))}. Se chamar de volta agora, ele volta de mãos
            vazias.
          </p>
        </div>
      ) : (
        <div>
          <h4>Passeio</h4>
          <p>Sai por 25 minutos e pode voltar com um acessório, um lanche, moedas… ou nada.</p>
          <WalksLeft left={left} />
        </div>
      )}
      {expedition ? (
        <BusyButton className="btn ghost" onClick={() => recallPet()}>
          Chamar de volta
        </BusyButton>
      ) : (
        <BusyButton
          disabled={state.busy !== null || left <= 0 || isLeaving}
          onClick={() => startExpedition()}
        >
          Mandar passear
        </BusyButton>
      )}
    </div>
  )
}

function WalksLeft({ left }: { left: number }) {
  return (
    <small className="walks-left">
      <span
        role="img"
        aria-label={left > 0 ? `${left} de ${WALKS_PER_DAY} passeios hoje` : 'Sem passeios hoje'}
      >
        {Array.from({ length: WALKS_PER_DAY }, (_, at) => (
          <i key={at} data-lit={at < left || undefined} />
        ))}
      </span>
      {left > 0 ? `${left} de ${WALKS_PER_DAY} hoje` : 'Amanhã tem mais'}
    </small>
  )
}
