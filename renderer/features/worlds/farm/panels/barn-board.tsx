/*
 * Shows the barn as a sheet: the feeder with its stock, the buttons to fill it and to collect
 * products, and a row for each animal. State is read from the farm store, and the buttons go
 * through one act function whose busy flag is shared with the rows. A guest sees the same board
 * without the owner's money and with another text on the feeding button. Until the barn is built,
 * only the sheet's head and the note about the next level appear.
 */
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Meter } from '#core/ui/play/meter.tsx'
import { showToast } from '#core/ui/store.ts'
import { isPowerOff } from '#shared/world/farm/automation.ts'
import { ANIMAL_DAY_HOURS, FEEDER_SIZE } from '#shared/world/farm/goods/animals.ts'
import { bagCount } from '#shared/world/farm/goods/items.ts'
import type { Barn, FarmState } from '#shared/world/farm/state.ts'
import { BARN_LEVELS } from '#shared/world/farm/upgrades.ts'
import { FeedCareIcon } from '../../icons/barn.tsx'
import { NoPowerIcon } from '../../icons/marks.tsx'
import { EspigasChip } from '../../screen/panels/espigas.tsx'
import { FarmSheet } from '../../screen/panels/farm-sheet.tsx'
import { Note } from '../../screen/panels/note.tsx'
import { useFarmAct } from '../../screen/panels/use-farm-act.ts'
import { playCollectSound, playEatSound } from '../../sounds/farm-sounds.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import { AnimalRow } from './animal-row.tsx'
import './barn-board.css'

/**
 * Products waiting with the animals, summed over the barn. It takes the whole state so that the
 * same count can be made before and after collecting.
 */
const readyIn = ({ barn }: FarmState) => barn.animals.reduce((sum, { ready }) => sum + ready, 0)

/** Feed, products and animals: the owner's, or those that a guest helps with. */
export function BarnBoard({ onClose }: { onClose: () => void }) {
  const s = useFarm(({ s }) => s)
  const isVisiting = useFarm(({ vis }) => vis !== null)
  const { busy, act } = useFarmAct()
  // Stands below the hooks, because React needs them called in the same order on every render.
  if (!s) return null
  const { barn } = s
  const { level, cap, animals, pasture } = barn
  // Undefined at the highest level, which hides the note about more room.
  const next = BARN_LEVELS[level + 1]
  const ready = readyIn(s)
  // Three kinds of feed count as one number here: 3, 0 and 2 make 5. At zero the owner's button is
  // disabled, but a guest's is not, since that button offers what the owner has.
  const feed = ['racao', 'racao_premium', 'feno'].reduce((sum, id) => sum + bagCount(s, id), 0)
  // Reports what really reached the bag, as the difference between two counts. The first comes
  // from the render in which the button was clicked, the second from the store after the action.
  // With 7 ready before and 2 left behind, the toast says +5.
  async function collect() {
    // The second count must wait for act to finish, and a failed action ends here without a toast.
    // The variable s would still hold the old state, which is why the store is asked again below.
    if (!(await act(() => farm.barn('collect'), { sound: playCollectSound }))) return
    // What a full bag had no room for is still with the animals.
    showToast(`+${ready - readyIn(useFarm.getState().s!)} na bolsa`, 'success')
  }
  return (
    <FarmSheet
      title="Celeiro"
      sub={level ? `${animals.length} de ${cap} vagas` : 'Ainda não construído'}
      headEnd={!isVisiting && <EspigasChip amount={s.espigas} />}
      onClose={onClose}
      size="lg"
    >
      {next && (
        <Note icon="home">
          Mais vagas ({next.cap}, a partir do nível {next.level}): o Seu Damião, o Marceneiro da Vila, aumenta
          o celeiro.
        </Note>
      )}
      {level > 0 && (
        <>
          <div className="barn-feeder">
            <FeedCareIcon id="racao" size={44} />
            <div>
              <b>Comedouro</b>
              <Meter label="Comedouro" value={barn.feeder} max={FEEDER_SIZE} tone="var(--toy-yellow)" />
              <p>{feederText(barn)}</p>
              <AutomaticFeeder s={s} />
            </div>
          </div>
          <div className="barn-work">
            <BusyButton
              className="btn secondary"
              disabled={busy || (!isVisiting && feed === 0)}
              onClick={() =>
                act(() => farm.barn('feed'), { text: 'Comedouro abastecido', sound: playEatSound })
              }
            >
              {isVisiting ? 'Pôr o que o dono tem' : `Pôr comida da bolsa (${feed})`}
            </BusyButton>
            <BusyButton className="btn" disabled={busy || ready === 0} onClick={collect}>
              {ready ? `Recolher tudo (${ready})` : 'Nada para recolher ainda'}
            </BusyButton>
          </div>
          {animals.length ? (
            <ul className="barn-animals">
              {animals.map((animal) => (
                <AnimalRow key={animal.id} {...{ animal, s, isVisiting, busy, act }} />
              ))}
            </ul>
          ) : (
            <p className="farm-sheet-empty">
              Nenhum bicho ainda: a Dona Marta vende, na Loja de Animais da Vila. Cada um chega sozinho no seu
              cercadinho.
            </p>
          )}
          {pasture.length > 0 && (
            <Note icon="heart">Pasto da memória: {pasture.map(({ name }) => name).join(', ')}.</Note>
          )}
          <p className="farm-sheet-end">
            A cada 4 h de tempo conectado (um dia e uma noite da fazenda) o bicho come do comedouro e produz.
            Sem ração ou sem carinho por alguns dias ele enfraquece e depois adoece; nunca morre.
          </p>
        </>
      )}
    </FarmSheet>
  )
}

/**
 * Lists the stock and how long it lasts. Zero amounts of premium feed and hay drop out in the
 * filter, while plain feed is a non-empty text even at 0 and so stays.
 */
function feederText({ feeder, prem, hay, perDay }: Barn): string {
  // Full days only, from the three kinds together: 10, 2 and 0 at 5 a day give 2 days, shown as
  // twice ANIMAL_DAY_HOURS. When perDay is 0 the division is skipped, and the filter removes the
  // whole phrase.
  const days = perDay && Math.floor((feeder + prem + hay) / perDay)
  return [
    `${feeder} de ração`,
    prem && `${prem} premium`,
    hay && `${hay} de feno`,
    perDay && `dá para ${ANIMAL_DAY_HOURS * days} h conectado (${perDay} a cada ${ANIMAL_DAY_HOURS} h)`,
  ]
    .filter(Boolean)
    .join(' · ')
}

/**
 * Draws nothing on a farm that has no automatic feeder. Otherwise it tells either the charge left
 * or that the power is off, by the same check that the battery panel uses.
 */
function AutomaticFeeder({ s }: { s: FarmState }) {
  if (!s.auto?.feeder) return null
  return (
    <p className="barn-automatic">
      {isPowerOff(s) ? (
        <>
          <NoPowerIcon size={12} /> Comedouro automático sem energia: ponha bateria no armazém
        </>
      ) : (
        <>
          <Icon name="sparkle" size={14} /> Comedouro automático ligado · {s.auto.charge} de carga
        </>
      )}
    </p>
  )
}
