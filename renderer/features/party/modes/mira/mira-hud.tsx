import { plural } from '#core/text/amounts.ts'
import { HudChip, HudSpot } from '#core/ui/play/hud.tsx'
import type { MiraView } from '#shared/party/views/blind-aim.ts'
import type { HudProps } from '../../core/mode.ts'
import { PartyClock } from '../../hud/clock.tsx'
import { HudTop, PartyHud } from '../../hud/pieces.tsx'
import { type PartyHudState, usePartyHud } from '../../hud/store.ts'

function messageOf({ alive }: MiraView, me: string, doing: PartyHudState['me']): string {
  if (doing === 'locked') return 'Travado! Esperando os tiros...'
  if (doing === 'fell') return 'Você caiu! Volta em 2 segundos, se der tempo.'
  if (alive.includes(me)) return 'Posicione-se e mire. Ninguém te vê!'
  return 'Você está assistindo. Ninguém aparece até travar!'
}

export function MiraHud({ v, me }: HudProps) {
  const doing = usePartyHud((hud) => hud.me)
  const { mira, rnd } = v
  if (!mira) return null
  const isFiring = mira.phase === 'fire'
  const message = isFiring ? undefined : messageOf(mira, me, doing)
  return (
    <PartyHud>
      <HudTop message={message} messageKey={message}>
        <HudChip>
          {rnd && `Rodada ${rnd.n} de ${rnd.of} · `}tiroteio {mira.round} ·{' '}
          {plural(mira.alive.length, 'vivo', 'vivos')}
        </HudChip>
        {/* A line lower, it would lie over the names at the far edge. */}
        {isFiring ? (
          <HudChip role="status">Fogo! Cada um atira na sua vez.</HudChip>
        ) : (
          <PartyClock v={v} big />
        )}
      </HudTop>
      {isFiring && mira.nextR && (
        <HudSpot at="bottom">
          <HudChip>Próxima rodada: a plataforma encolhe.</HudChip>
        </HudSpot>
      )}
    </PartyHud>
  )
}
