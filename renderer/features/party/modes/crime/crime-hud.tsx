import { usePersonInCall } from '#core/call/person-in-call.ts'
import { plural } from '#core/text/amounts.ts'
import { HudCard, HudChip, HudSpot } from '#core/ui/play/hud.tsx'
import { classes } from '#core/ui/play/style.ts'
import { Shout } from '#core/ui/play/voices.tsx'
import { PARTY_RULES } from '#shared/party/rules.ts'
import type { PartyView } from '#shared/party/views.ts'
import { CRIME_FULL_POINTS, type CrimeView } from '#shared/party/views/crime.ts'
import type { HudProps } from '../../core/mode.ts'
import { PartyClock } from '../../hud/clock.tsx'
import { CrimeChecks, HudBoard, HudRow, HudTop, PartyHud, PlayerDot, PlayerName } from '../../hud/pieces.tsx'
import { type CrimeRole, crimeRole } from './roles.ts'
import '../room/room-hud.css'
import './crime-hud.css'

const { CRIME_SWAPS, CRIME_MOVES } = PARTY_RULES

interface Case {
  v: PartyView
  me: string
  crime: CrimeView
  role: CrimeRole
  villainName: string
}

function messageOf({ crime: { phase, swaps = [], moves }, me, role, villainName }: Case): string {
  const left = CRIME_MOVES - (moves?.[me] ?? 0)
  switch (phase) {
    case 'prep':
      return {
        villain: 'Você é o VILÃO desta rodada!',
        detective: `Você é DETETIVE. O vilão é ${villainName}`,
        watcher: `Vilão da vez: ${villainName}`,
      }[role]
    case 'look':
      return {
        villain: 'Aguarde: os detetives estão decorando o quarto',
        detective: 'DECORE onde está cada coisa!',
        watcher: 'Os detetives estão decorando o quarto',
      }[role]
    case 'hide':
      return role === 'villain'
        ? `Sua vez! Troque 3 pares de lugar (${swaps.length}/3)`
        : `${villainName} está mexendo nas coisas...`
    case 'guess':
      return {
        villain: 'Os detetives estão procurando as suas trocas',
        detective:
          left > 0
            ? `O que mudou? Ponha de volta (${plural(left, 'troca', 'trocas')})`
            : 'Feito! Esperando os outros detetives...',
        watcher: 'Os detetives estão procurando as trocas',
      }[role]
    case 'reveal':
      return 'Revelação: as trocas do vilão'
  }
}

export function CrimeHud({ v, me }: HudProps) {
  return v.crime ? <CaseHud v={v} me={me} crime={v.crime} /> : null
}

function CaseHud({ v, me, crime }: Pick<Case, 'v' | 'me' | 'crime'>) {
  const { phase, round, rounds } = crime
  const role = crimeRole(v, crime, me)
  const facts = { v, me, crime, role, villainName: usePersonInCall(crime.villain).name }
  return (
    <PartyHud
      className={classes('room-hud', `cr-${phase}`, role === 'villain' && 'is-villain')}
      overlay={phase === 'hide' && role === 'detective' && <ClosedEyes {...facts} />}
    >
      <HudTop message={messageOf(facts)} messageKey={phase}>
        <HudChip>
          Rodada {round} de {rounds}
        </HudChip>
        {phase !== 'prep' && phase !== 'reveal' && <PartyClock v={v} big />}
      </HudTop>
      <HudSpot at="bottom">
        {phase === 'look' && <LookDock {...facts} />}
        {phase === 'hide' && role === 'villain' && <VillainDock {...facts} />}
        {phase === 'guess' && (role === 'detective' ? <DetectiveDock {...facts} /> : <Progress {...facts} />)}
        {phase === 'reveal' && <Results {...facts} />}
      </HudSpot>
    </PartyHud>
  )
}

function ClosedEyes({ v, villainName }: Case) {
  return (
    <div className="crime-eyes">
      <svg viewBox="0 0 120 60" aria-hidden="true">
        <path d="M10 16Q60 58 110 16M22 25l-6 8M39 33l-5 14M60 37v15M81 33l5 14M98 25l6 8" />
      </svg>
      <Shout>Olhos fechados!</Shout>
      <p>
        <b>{villainName}</b> está trocando as coisas de lugar. Nada de espiar.
      </p>
      <PartyClock v={v} big />
    </div>
  )
}

function LookDock({ role, villainName }: Case) {
  const text = {
    villain: 'Você não precisa decorar nada. Quando a luz apagar, troque 3 pares de coisas de lugar.',
    detective: `Quando a luz apagar, ${villainName} troca 3 pares de lugar. Depois você tem 20 s e 3 trocas para pôr tudo de volta.`,
    watcher: `Os detetives decoram; depois ${villainName} troca 3 pares de lugar.`,
  }[role]
  return <HudCard className="room-dock">{text}</HudCard>
}

function Allowance({ label, used, total }: { label: string; used: number; total: number }) {
  return (
    <span className="crime-allowance" role="img" aria-label={`${label}: ${total - used} de ${total}`}>
      {label}
      {Array.from({ length: total }, (_, index) => (
        <i key={index} className={classes(index < used && 'is-used')} />
      ))}
    </span>
  )
}

function VillainDock({ crime: { swaps = [] } }: Case) {
  return (
    <HudCard className="room-dock">
      <Allowance label="Trocas" used={swaps.length} total={CRIME_SWAPS} />
      <span className="hint">O que você não trocar, o jogo troca sozinho</span>
    </HudCard>
  )
}

function DetectiveDock({ me, crime: { moves, ok = [] } }: Case) {
  return (
    <HudCard className="room-dock">
      <Allowance label="Suas trocas" used={moves?.[me] ?? 0} total={CRIME_MOVES} />
      <span>
        Acertos <CrimeChecks n={ok.length} />
      </span>
      <span className="hint roomy">Clique numa coisa e depois em outra para trocar</span>
    </HudCard>
  )
}

function Progress({ v, role, crime: { villain, oks, moves } }: Case) {
  const detectives = v.players.filter(
    ({ id }) => id !== villain && (role === 'watcher' || (v.roster?.includes(id) ?? true)),
  )
  return (
    <HudCard className="room-dock">
      {detectives.map(({ id }) => (
        <span key={id}>
          <PlayerDot v={v} id={id} />
          <span className="cut">
            <PlayerName id={id} />
          </span>
          <CrimeChecks n={oks?.[id] ?? 0} />
          <small className="hint">
            {moves?.[id] ?? 0}/{CRIME_MOVES}
          </small>
        </span>
      ))}
    </HudCard>
  )
}

function Results({ v, me, crime: { res = {}, totals } }: Case) {
  const rows = Object.entries(res).sort(([, a], [, b]) => b - a)
  if (!rows.length) return null
  return (
    <HudBoard className="room-results play-pop">
      {rows.map(([id, points]) => (
        <HudRow key={id} v={v} id={id} me={me}>
          {points === CRIME_FULL_POINTS && <span className="crime-found">achou tudo!</span>}
          <b>+{points}</b>
          <small>{totals[id] ?? 0}</small>
        </HudRow>
      ))}
    </HudBoard>
  )
}
