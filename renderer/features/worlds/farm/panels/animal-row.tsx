/*
 * Draws one barn animal as a list row: its name, hearts, age, health, next product and the buttons
 * that fit its state. The barn board hands down the farm's state and one shared busy flag with its
 * act function, so a running action blocks the buttons of the other rows too. Petting is open to
 * guests, while renaming, curing, breeding and selling are offered to the owner alone. The row
 * changes nothing itself: its buttons call the farm's actions through act, and the new state comes
 * back as props.
 */
import { type KeyboardEvent, useState } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { BusyButton, TextInput } from '#core/ui/controls/controls.tsx'
import { Tag } from '#core/ui/play/facts.tsx'
import { Meter } from '#core/ui/play/meter.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import { useUi } from '#core/ui/store.ts'
import { clamp } from '#shared/numbers.ts'
import {
  ANIMAL_CURES,
  ANIMAL_HEALTH_NAMES,
  ANIMAL_SELL_FACTOR,
  ANIMAL_SUPPLIES,
  BREED_HEARTS,
  describeAnimal,
  MAX_HEARTS,
} from '#shared/world/farm/goods/animals.ts'
import { bagCount } from '#shared/world/farm/goods/items.ts'
import type { BarnAnimal, FarmState } from '#shared/world/farm/state.ts'
import { ProductIcon } from '../../icons/barn.tsx'
import { formatEspigas } from '../../screen/panels/amounts.ts'
import type { FarmAct } from '../../screen/panels/use-farm-act.ts'
import { playFanfareSound } from '../../sounds/farm-sounds.ts'
import * as farm from '../../stores/farm-actions.ts'

/**
 * Rounds up, so one second left still reads as 1 day and 86,401 seconds read as 2.
 */
const daysOf = (seconds: number) => Math.ceil(seconds / 86_400)

/** "45 min", "2 h". */
export function formatShortWait(seconds: number): string {
  // Minutes round up and never fall below 1, so a wait doesn't read as over too early. From 60
  // minutes on, the nearest hour is shown: 89 minutes give "1 h" and 90 give "2 h".
  const minutes = Math.max(1, Math.ceil(seconds / 60))
  return minutes < 60 ? `${minutes} min` : `${Math.round(minutes / 60)} h`
}

interface AnimalRowProps {
  animal: BarnAnimal
  s: FarmState
  isVisiting: boolean
  busy: boolean
  act: FarmAct
}

export function AnimalRow({ animal, s, isVisiting, busy, act }: AnimalRowProps) {
  const { id, sp, health, hungry, petted } = animal
  return (
    <li className="barn-animal" data-health={health}>
      <div className="barn-animal-head">
        <Icon name="paw" size={18} />
        <AnimalName animal={animal} canRename={!isVisiting} busy={busy} act={act} />
        <Hearts count={animal.hearts} />
      </div>
      <p>
        {describeAnimal(sp).name}
        {animal.rare && ' · pelagem rara'}
        {animal.baby
          ? ` · filhote, adulto em ${daysOf(animal.grownIn)} d`
          : ` · ${daysOf(animal.lifeIn)} d de vida`}
      </p>
      <div className="barn-animal-state">
        <Tag tone={HEALTH_TONES[health]}>{ANIMAL_HEALTH_NAMES[health]}</Tag>
        {hungry && (
          <Tag tone="var(--toy-yellow)" icon="food">
            Com fome
          </Tag>
        )}
        <NextProduct animal={animal} />
      </div>
      <div className="barn-animal-acts" role="group" aria-label={animal.name}>
        <BusyButton
          className="btn sm secondary"
          disabled={busy || petted}
          onClick={() => act(() => farm.barnOn('pet', id))}
        >
          <Icon name="heart" size={16} />
          {petted ? 'Carinho feito' : 'Carinho'}
        </BusyButton>
        {!isVisiting && <OwnerActs {...{ animal, s, busy, act }} />}
      </div>
    </li>
  )
}

/**
 * The keys are the health values of the farm's state, so a new one needs its tone here.
 */
const HEALTH_TONES = { ok: 'var(--toy-green)', fraco: 'var(--toy-yellow)', doente: 'var(--toy-red)' }

/**
 * Chooses by state which buttons the owner gets. An animal that isn't well gets only its cure, a
 * young one gets nothing, and a healthy adult may be bred or sold. The order matters: health comes
 * first, so a sick baby can still be cured.
 */
function OwnerActs({ animal, s, busy, act }: Omit<AnimalRowProps, 'isVisiting'>) {
  const { id, sp, name, health, baby, hearts, ready, breedIn } = animal
  const { price, breedCost } = describeAnimal(sp)
  if (health !== 'ok') {
    // The check above rules out 'ok', so health is a valid key of the cures here. With none of
    // that item in the bag the button stays visible but disabled, and its title says where to buy
    // it.
    const item = ANIMAL_CURES[health]
    const hasItem = bagCount(s, item) > 0
    return (
      <BusyButton
        className="btn sm"
        title={hasItem ? undefined : 'Compre na Farmácia, na Vila'}
        disabled={busy || !hasItem}
        onClick={() =>
          act(() => farm.barnOn('cure', id), { text: `${name} melhorou!`, sound: playFanfareSound })
        }
      >
        Dar {ANIMAL_SUPPLIES[item].name.toLowerCase()}
      </BusyButton>
    )
  }
  // A kind without a price can't be sold, and this return withholds breeding from it as well.
  if (baby || !price) return null
  // Worked out once, so the button's title and the confirmation name the same amount.
  const amount = formatEspigas(price * ANIMAL_SELL_FACTOR)
  // Only opens the question. The sale is sent when the owner confirms, and the button that leads
  // here is hidden while a product waits to be collected.
  const sell = () =>
    useUi.getState().openModal({
      kind: 'confirm',
      title: 'Vender bicho',
      body: `Vender ${name} por ${amount} Espigas?`,
      confirmLabel: 'Vender',
      onConfirm: () => act(() => farm.sellAnimal(id), { text: 'Vendido', sound: null }),
    })
  return (
    <>
      {hearts >= BREED_HEARTS && (
        <BusyButton
          className="btn sm secondary"
          title={
            breedIn > 0
              ? `Descansando: mais ${daysOf(breedIn)} d`
              : `Tentar cria: ${formatEspigas(breedCost)} Espigas e 1 ração de cria, 70% de chance. Precisa de outro adulto igual com 5 corações.`
          }
          disabled={busy || breedIn > 0 || bagCount(s, 'racao_cria') === 0 || s.espigas < breedCost}
          onClick={() =>
            act(() => farm.breed(id), {
              text: 'O veterinário fez o que pôde: veja se chegou filhote',
              sound: null,
            })
          }
        >
          Cria · {formatEspigas(breedCost)}
        </BusyButton>
      )}
      {ready === 0 && (
        <button
          type="button"
          className="btn sm secondary"
          title={`A Dona Marta paga ${amount} Espigas`}
          disabled={busy}
          onClick={sell}
        >
          Vender
        </button>
      )}
    </>
  )
}

const NAME_LENGTH = 16

function AnimalName({
  animal: { id, name },
  canRename,
  busy,
  act,
}: Pick<AnimalRowProps, 'animal' | 'busy' | 'act'> & { canRename: boolean }) {
  // Null means that the name is only shown, while any string, even an empty one, means that it is
  // being edited. Testing for null instead of truthiness keeps the field open when the user clears
  // it. Leaving the field drops the draft, so Enter is the only way to save.
  const [draft, setDraft] = useState<string | null>(null)
  const onKeyDown = (event: KeyboardEvent) => {
    // Keys typed into the name must not reach the handlers of the elements around it.
    event.stopPropagation()
    // While an input method is composing a character, Enter accepts that character and must not
    // save the name.
    if (event.nativeEvent.isComposing || (event.key !== 'Enter' && event.key !== 'Escape')) return
    // Escape gives up the name, not the whole board.
    event.preventDefault()
    // This closes the field at once, but draft keeps this render's value, so the call below still
    // sends the typed name.
    setDraft(null)
    if (event.key === 'Enter' && draft !== null) void act(() => farm.nameAnimal(id, draft), { sound: null })
  }
  if (draft !== null)
    return (
      <TextInput
        autoFocus
        aria-label={`Nome de ${name}`}
        value={draft}
        maxLength={NAME_LENGTH}
        onFocus={(event) => event.currentTarget.select()}
        onChange={(event) => setDraft(event.currentTarget.value)}
        onKeyDown={onKeyDown}
        onBlur={() => setDraft(null)}
      />
    )
  return (
    <>
      <b className="cut">{name}</b>
      {canRename && (
        <IconButton icon="pencil" label="Dar nome" size={15} disabled={busy} onClick={() => setDraft(name)} />
      )}
    </>
  )
}

/**
 * Five icons stand for two hearts apiece, and clamp turns the rest of the count into how full an
 * icon is. With a count of 5 they get 1, 1, 0.5, 0 and 0. The label carries the exact number for
 * screen readers.
 */
const Hearts = ({ count }: { count: number }) => (
  <span
    className="barn-hearts"
    role="img"
    aria-label={`${count} de ${MAX_HEARTS} corações`}
    title={`${count} de ${MAX_HEARTS} corações`}
  >
    {[0, 2, 4, 6, 8].map((from) => (
      <i key={from} style={cssVars({ at: clamp((count - from) / 2, 0, 1) })} />
    ))}
  </span>
)

function NextProduct({ animal: { sp, next, nextIn, ready } }: { animal: BarnAnimal }) {
  const { product, makes } = describeAnimal(sp)
  // False when nothing is left to wait for: the title then leaves the time out, and React draws
  // nothing in its place. Products that are ready take this spot with their number.
  const wait = nextIn > 0 && formatShortWait(nextIn)
  const title = `Próximo: ${makes}${wait ? `, em ${wait} de tempo conectado (se tiver ração)` : ''}`
  return (
    <span className="meter-row" title={title}>
      {product && <ProductIcon p={product} size={18} />}
      <Meter label={title} value={next} tone="var(--toy-green)" thin />
      {ready > 0 ? <b>{ready}</b> : wait}
    </span>
  )
}
