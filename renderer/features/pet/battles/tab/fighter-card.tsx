import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Tag } from '#core/ui/play/facts.tsx'
import { SPECIES_STATS } from '#shared/battle/fighters.ts'
import type { BattleProfile } from '#shared/battle/records.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import { formIndexAt, formName, speciesById } from '#shared/pet/species.ts'
import { TypeBadge } from '../../widgets/skill-badges.tsx'
import { battleActions } from '../actions.ts'
import { BattleVitals } from '../skills/battle-vitals.tsx'
import { openSkills, pendingSkills, useBattle } from '../store.ts'

interface FighterCardProps {
  pet: ActivePet
  profile: BattleProfile
  onOpenShop: () => void
}

function trainingBlock({ sleeping, expedition }: ActivePet, { fainted }: BattleProfile, isFighting: boolean) {
  if (fainted) return 'Mascote desmaiado: durma ou use uma Poção de Vida'
  if (isFighting) return 'Já existe uma batalha em andamento'
  if (sleeping) return 'Acorde seu mascote primeiro'
  return expedition ? 'Seu mascote está passeando' : null
}

export function FighterCard({ pet, profile, onOpenShop }: FighterCardProps) {
  const { level, types, active } = profile
  const species = speciesById(pet.appearance.species)
  const form = formName(species.id, formIndexAt(species, level))
  const isWaiting = useBattle(({ waiting }) => waiting !== null)
  // The profile tells of a battle only when it is loaded again.
  const isOpen = useBattle(({ view }) => view !== null && view.phase !== 'over')
  const isFighting = isOpen || (active !== null && active.phase !== 'over')
  const block = trainingBlock(pet, profile, isFighting)
  const waiting = pendingSkills(profile).length
  return (
    <section className="play-panel fighter-card" aria-label="Resumo do Mascote">
      <header>
        <div>
          <b>{pet.name}</b>
          <p>
            Nv {level} · {form} ({species.name}) · {SPECIES_STATS[species.id].style}
          </p>
        </div>
        {types.map((type) => type && <TypeBadge key={type} type={type} small />)}
      </header>
      <div className="fighter-actions">
        <BusyButton
          disabled={block !== null || isWaiting}
          title={block ?? 'Treino contra um mascote de teste: não dá XP, moedas nem gasta passeio'}
          onClick={() => battleActions.training()}
        >
          <Icon name="bolt" size={18} />
          Treinar
        </BusyButton>
        <button type="button" className="btn secondary" onClick={openSkills}>
          <Icon name="sparkle" size={18} />
          Habilidades
          {waiting > 0 && <span className="badge">{waiting}</span>}
        </button>
        <button type="button" className="btn secondary" onClick={onOpenShop}>
          <Icon name="box" size={18} />
          Loja de itens
        </button>
      </div>
      <BattleVitals profile={profile} />
      {profile.fainted && <Fainted pet={pet} profile={profile} onOpenShop={onOpenShop} />}
      {isFighting && <p>Há uma batalha em andamento.</p>}
    </section>
  )
}

const Fainted = ({ pet: { name, sleeping }, profile, onOpenShop }: FighterCardProps) => (
  <div className="fighter-fainted" role="status">
    <Tag icon="moon" tone="var(--toy-violet)">
      {sleeping ? 'Dormindo para recuperar' : 'Desmaiado'}
    </Tag>
    <p>
      {sleeping
        ? `${name} desmaiou e está dormindo para se recuperar (${Math.round(profile.hpPct)}% de vida). Você pode aguardar acordar com a vida cheia ou usar uma Poção de Vida.`
        : `${name} ficou sem vida e não pode lutar nem passear. Coloque-o para dormir por 10 minutos ou use uma Poção de Vida.`}{' '}
      <button type="button" className="link" onClick={onOpenShop}>
        Usar Poção de Vida
      </button>
    </p>
  </div>
)
