import { useEffect, useState } from 'react'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Chip } from '#core/ui/play/facts.tsx'
import { HudChip } from '#core/ui/play/hud.tsx'
import { KeyCap } from '#core/ui/play/pieces.tsx'
import { PARTY_RULES } from '#shared/party/rules.ts'
import { joinParty, leaveParty, pauseParty } from '../../client.ts'
import { KeyHint, PlayerName } from '../../hud/pieces.tsx'
import { canPauseForAll, isInGame, isPlayer, isUnderWay } from '../../hud/players.ts'
import { usePartyHud } from '../../hud/store.ts'
import type { ScreenProps } from '../phases.ts'

const LEFT_NOTE_MS = 9000

export function SpectatorHint() {
  const [watched, canFly] = usePartyHud(({ spec, specFree }) => [spec, specFree] as const)
  if (watched === null) return null
  if (canFly && !watched)
    return (
      <HudChip>
        Voando livre
        <KeyHint cap="Clique">seguir alguém</KeyHint>
        <KeyHint cap="F">seguir</KeyHint>
        <KeyHint cap="W A S D">voar</KeyHint>
        <KeyHint cap="Espaço">
          / <KeyCap>C</KeyCap> subir e descer
        </KeyHint>
      </HudChip>
    )
  return (
    <HudChip>
      <span>
        Assistindo <PlayerName id={watched} />
      </span>
      <KeyHint cap="Clique">{canFly ? 'próximo' : 'próximo jogador'}</KeyHint>
      {canFly && <KeyHint cap="F">voar livre</KeyHint>}
    </HudChip>
  )
}

export function JoinNextBar({ v, me }: ScreenProps) {
  if (!isUnderWay(v)) return null
  // Who comes back to a game that went on without them would otherwise press keys in vain.
  if (isPlayer(v, me))
    return (
      v.phase === 'play' && !isInGame(v, me) && <Chip className="party-outside">Você está assistindo.</Chip>
    )
  if (v.wait.includes(me))
    return (
      <HudChip className="party-join">
        <span className="cut">Você entra no próximo jogo (começando com 0 pontos).</span>
        <BusyButton className="btn sm secondary" onClick={() => leaveParty()}>
          Desistir
        </BusyButton>
      </HudChip>
    )
  const isFull = v.players.length + v.wait.length >= PARTY_RULES.PLAYERS_MAX
  return (
    <HudChip className="party-join">
      <span className="party-watching">Você está assistindo.</span>
      <BusyButton className="btn sm" disabled={isFull} onClick={joinParty}>
        {isFull ? 'Festa cheia' : 'Entrar no próximo jogo'}
      </BusyButton>
    </HudChip>
  )
}

export function PlayerLeftNote({ v, me }: ScreenProps) {
  const [seen, setSeen] = useState(v.away)
  const [left, setLeft] = useState<{ id: string } | null>(null)
  if (String(v.away) !== String(seen)) {
    const id = v.away.find((awayId) => !seen.includes(awayId))
    setSeen(v.away)
    if (id && isUnderWay(v)) setLeft({ id })
  }
  useEffect(() => {
    if (!left) return
    const timer = setTimeout(() => setLeft(null), LEFT_NOTE_MS)
    return () => clearTimeout(timer)
  }, [left])

  if (!left || v.pause || !v.away.includes(left.id)) return null
  return (
    <HudChip className="play-pop" role="status">
      <span>
        <b>
          <PlayerName id={left.id} />
        </b>{' '}
        saiu da festa.
      </span>
      {canPauseForAll(v, me) && (
        <BusyButton className="btn sm secondary" onClick={() => pauseParty('pause')}>
          <Icon name="pause" size={14} />
          Pausar
        </BusyButton>
      )}
    </HudChip>
  )
}
