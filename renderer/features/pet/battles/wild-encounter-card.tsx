import { useState } from 'react'
import { PetFigure } from '#art/pet/pet-figure.tsx'
import { agreeing } from '#core/text/agreeing.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { useEvery, useSecondsLeft } from '#core/ui/play/time.ts'
import type { WildEncounter } from '#shared/battle/records.ts'
import { formIndexAt, speciesById } from '#shared/pet/species.ts'
import { localTime } from '../state/clock.ts'
import { useCalmMode } from '../state/store.ts'
import { NudgePlace } from '../widgets/nudge.tsx'
import { battleActions } from './actions.ts'
import { loadProfile, useBattle } from './store.ts'
import './wild-encounter-card.css'

export function WildEncounterCard() {
  const encounter = useBattle(({ profile, view }) => (view ? null : profile?.encounter))
  const smoke = useBattle(({ profile }) => profile?.items.smoke ?? 0)
  return encounter && <Encounter key={encounter.expiresAt} {...encounter} smoke={smoke} />
}

function Encounter({ species, appearance, level, expiresAt, smoke }: WildEncounter & { smoke: number }) {
  const { name } = speciesById(species)
  const seconds = useSecondsLeft(localTime(expiresAt))
  const calm = useCalmMode()
  const [isBusy, setBusy] = useState(false)
  // The server has decided by then.
  useEvery(seconds ? null : 1000, () => void loadProfile({ quiet: true }))
  if (!seconds) return null

  const choose = (act: () => Promise<unknown>) => async () => {
    setBusy(true)
    await act()
    setBusy(false)
  }
  return (
    <NudgePlace>
      <div className="wild-card" data-play="battle" role="alertdialog" aria-label="Mascote selvagem">
        <PetFigure
          appearance={appearance}
          stage={formIndexAt(species, level)}
          accessories={[]}
          size={96}
          mood="angry"
          calm={calm}
        />
        <div>
          <b>
            {agreeing(name, 'Um', 'Uma')} {name} selvagem apareceu!
          </b>
          <p>
            Nível {level} · <span className="wild-card-time">{seconds}s</span> para decidir. Sem resposta, a
            fuga falha e seu mascote volta machucado.
          </p>
          <footer>
            <button type="button" className="btn" disabled={isBusy} onClick={choose(battleActions.wildFight)}>
              <Icon name="bolt" size={16} />
              Batalhar
            </button>
            <button
              type="button"
              className="btn secondary"
              disabled={isBusy}
              onClick={choose(() => battleActions.wildFlee(false))}
            >
              <Icon name="logout" size={16} />
              Fugir
            </button>
            {smoke > 0 && (
              <button
                type="button"
                className="btn secondary"
                title="Fuga garantida"
                disabled={isBusy}
                onClick={choose(() => battleActions.wildFlee(true))}
              >
                Bomba de Fumaça ({smoke})
              </button>
            )}
          </footer>
        </div>
      </div>
    </NudgePlace>
  )
}
