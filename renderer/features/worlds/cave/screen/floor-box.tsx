/*
 * Shows the floor, a line of news and the torch in a HUD card, and stays empty until the farm's
 * state is there. Most comes straight from that state; the torch's seconds come from a timed hook,
 * so its line counts down between two answers of the server.
 */
import { HudButton, HudCard } from '#core/ui/play/hud.tsx'
import { Meter } from '#core/ui/play/meter.tsx'
import { formatCountdown } from '#core/ui/play/time.ts'
import { CAVE_FLOORS, isDarkFloor } from '#shared/world/cave/map.ts'
import { GEAR_ITEMS } from '#shared/world/farm/goods/supplies.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { useFarm } from '../../stores/farm.ts'
import { lightTorch, torchesAtHand, useTorchSeconds } from './torch.ts'

/** How deep the pet is, what it looks for there, and its light. */
export function FloorBox() {
  const state = useFarm(({ s }) => s)
  if (!state) return null
  const { floor, deep } = state.cave
  const news = newsOf(state)
  return (
    <HudCard className="cave-floor">
      <p>
        <b>Andar {floor}</b> de {CAVE_FLOORS} · mais fundo: {deep}
      </p>
      {news && <p className="cave-news">{news}</p>}
      <TorchLine state={state} />
    </HudCard>
  )
}

/**
 * Gives false where there is nothing to tell, and the card then leaves the line out. Floor 7 with
 * ladder -1 gives the hint about the stones; floor 40 with boss 1 gives "em 1 dia".
 */
function newsOf({ cave: { floor, ladder, boss = 0 } }: FarmState): string | false {
  if (floor < CAVE_FLOORS) return ladder < 0 && 'Uma das pedras esconde a escada'
  return boss > 0 && `O chefe volta em ${boss} ${boss === 1 ? 'dia' : 'dias'}`
}

function TorchLine({ state }: { state: FarmState }) {
  const { torch, cave } = state
  const seconds = useTorchSeconds()
  const isDark = isDarkFloor(cave.floor)
  // The seconds can reach 0 while the state still holds the burnt torch, so both are asked. On a
  // lit floor without a torch nothing is drawn.
  if (!torch || !seconds) return isDark && <LightButton torches={torchesAtHand(state)} />

  // The fallback of 1 keeps the meter's maximum above 0 for gear without a burning time.
  const { guard, burnS = 1 } = GEAR_ITEMS[torch.k]
  const name = guard ? 'Tocha de cristal' : 'Tocha'
  const note = isDark ? guard && ' · nada ataca' : ' · parada'
  return (
    <div
      className="cave-torch"
      title={isDark ? 'Queimando' : 'Parada: só queima do andar 35 ao 39'}
      data-idle={!isDark || undefined}
    >
      {name}: {formatCountdown(seconds * 1000)}
      {note}
      <Meter
        thin
        label={name}
        value={Math.min(seconds, burnS)}
        max={burnS}
        tone={guard ? 'var(--toy-blue)' : 'var(--toy-yellow)'}
      />
    </div>
  )
}

const LightButton = ({ torches }: { torches: number }) => (
  <HudButton title="Tecla T" disabled={!torches} onClick={() => lightTorch()}>
    {torches ? `Acender tocha (T) · ${torches}` : 'Escuro: sem tocha na vaga'}
  </HudButton>
)
