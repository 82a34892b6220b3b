import { Tag } from '#core/ui/play/facts.tsx'
import { HudCard } from '#core/ui/play/hud.tsx'
import { Meter } from '#core/ui/play/meter.tsx'
import { Piece } from '#core/ui/play/pieces.tsx'
import { nextQuest, questState } from '#shared/world/farm/diary/progress.ts'
import { farmItemName } from '#shared/world/farm/goods/items.ts'
import { DAY_PACE, dayPaceAt, farmLevelProgress } from '#shared/world/farm/levels.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { dishesInBag, eatBestDish, pickFoodToEat } from '../farm/panels/food.ts'
import { ItemIcon } from '../icons/item-icon.tsx'
import { EnergyIcon } from '../icons/marks.tsx'
import { Espigas } from '../screen/panels/espigas.tsx'
import { useWorldKey } from '../screen/hand/use-world-key.ts'
import * as farm from '../stores/farm-actions.ts'
import { useFarm } from '../stores/farm.ts'
import { FarmLifeBar } from './life-bar.tsx'
import { formatRemaining } from './remaining.ts'
import './hud.css'

/** How the farmer is doing, and what to do next. Only at home: a guest sees another's farm. */
export function FarmStatsCard() {
  const state = useFarm(({ s, vis }) => (vis ? null : s))
  return state && <Stats state={state} />
}

/** Of it only the next step, for the village: half of a newcomer's lead there. */
export function NextStepCard() {
  const state = useFarm(({ s }) => s)
  if (!state || !nextQuest(state)) return null
  return (
    <HudCard className="farm-stats">
      <NextStep state={state} />
    </HudCard>
  )
}

function Stats({ state }: { state: FarmState }) {
  const { fDay, safra = 0, espigas } = state
  useWorldKey('KeyC', () => void eatBestDish())
  return (
    <HudCard className="farm-stats">
      <Level {...state} />
      <Energy state={state} />
      <FarmLifeBar state={state} />
      <DayXpBadge {...state} />
      <div className="farm-stats-row">
        <span title="O Dia sobe com um amanhecer vivido aqui, ou dormindo de noite. Nada abre por Dia: é o registro da fazenda.">
          Dia {fDay}
          {safra > 0 && ` · Safra ${safra}`}
        </span>
        <span
          className="farm-stats-espigas"
          title="Espigas: a moeda da fazenda (o Caixa da Vila troca por moedas)"
        >
          <Espigas amount={espigas} size={13} /> Espigas
        </span>
      </div>
      <NextStep state={state} />
    </HudCard>
  )
}

function Level({ level, xp }: Pick<FarmState, 'level' | 'xp'>) {
  const progress = farmLevelProgress({ level, xp })
  const { have, span } = progress ?? { have: 1, span: 1 }
  const title = progress ? `${have} de ${span} de XP para o nível ${level + 1}` : 'Nível máximo'
  return (
    <div title={title}>
      <b>Fazendeiro · Nv {level}</b>
      <Meter thin label={title} value={have} max={span} tone="var(--toy-violet)" />
    </div>
  )
}

const LOW_ENERGY = 0.15

function Energy({ state }: { state: FarmState }) {
  const { energy, energyMax } = state
  const title =
    energy > 0
      ? `Energia ${energy} de ${energyMax} (volta com o tempo conectado)`
      : 'Cansado: cada golpe demora o dobro e rende metade da XP'
  const isLow = energy < LOW_ENERGY * energyMax
  return (
    <div className="meter-row" title={title}>
      <EnergyIcon size={15} />
      <Meter
        label="Energia"
        value={energy}
        max={energyMax}
        tone={isLow ? 'var(--toy-red)' : 'var(--toy-yellow)'}
      />
      {energy}
      <SnackButton state={state} />
    </div>
  )
}

/** Eats the dish that fits best. */
function SnackButton({ state }: { state: FarmState }) {
  const dish = pickFoodToEat(state)
  if (!dish) return null
  const dishes = dishesInBag(state)
  const list = dishes.map(([id, count]) => `${count} ${farmItemName(id)}`).join(', ')
  const title = `Comer ${farmItemName(dish)} (C). Pratos na bolsa: ${list}`
  return (
    <Piece
      className="farm-snack"
      title={title}
      aria-label={title}
      // Dishes are eaten at full energy, too.
      quick={false}
      onClick={() => eatBestDish()}
    >
      <ItemIcon id={dish} size={16} />
      {dishes.reduce((sum, [, count]) => sum + count, 0)}
    </Piece>
  )
}

const PHASE_TONES = ['var(--toy-green)', 'var(--toy-yellow)', 'var(--toy-red)']

const PHASE_TEXTS = [
  (left: string) => `As primeiras horas do dia rendem XP em dobro (mais ${left} hoje).`,
  (left: string) => `XP normal. Depois de mais ${left} hoje, a XP rende menos até amanhã.`,
  () => 'Dia puxado: a XP de ação rende menos até o dia virar. As colheitas e as Espigas não mudam.',
]

/** What work pays at this hour of the player's day. */
function DayXpBadge({ day, beauty }: Pick<FarmState, 'day' | 'beauty'>) {
  const pace = dayPaceAt(day.s)
  const phase = DAY_PACE.indexOf(pace)
  const explained = PHASE_TEXTS[phase](formatRemaining(pace.upto - day.s))
  return (
    <div className="farm-stats-row" title={`${explained} Beleza da fazenda: ${beauty} (energia a mais).`}>
      <Tag tone={PHASE_TONES[phase]}>
        {pace.name} · XP ×{String(pace.mult).replace('.', ',')}
      </Tag>
      {beauty > 0 && <span>Beleza {beauty}</span>}
    </div>
  )
}

function NextStep({ state }: { state: FarmState }) {
  const quest = nextQuest(state)
  if (!quest) return null
  const { state: progress, have, need } = questState(quest, state)
  const isPrize = progress === 'pronto'
  return (
    <Piece
      className="farm-next-step"
      data-prize={isPrize || undefined}
      title="Abrir o diário"
      onClick={() => farm.open('diary')}
    >
      <small>{isPrize ? 'Prêmio no diário!' : 'Próximo passo'}</small>
      <b>{quest.title}</b>
      {!isPrize && need > 1 && (
        <span>
          {have}/{need}
        </span>
      )}
      {!isPrize && quest.chapter === 1 && <p>{quest.hint}</p>}
    </Piece>
  )
}
