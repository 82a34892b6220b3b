import { Fragment, type ReactNode } from 'react'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Chip } from '#core/ui/play/facts.tsx'
import { Panel } from '#core/ui/play/stage.tsx'
import type { CityNight, CityView, NightKind } from '#shared/call-games/city-view.ts'
import { NOBODY_TARGET } from '#shared/call-games/city.ts'
import { PlayerName } from '../../kit/players.tsx'
import { cityNight, citySkip, cityVote } from '../client.ts'
import { ROLE_ICON, RoleChip } from '../roles.tsx'
import { votersFor } from './looks.ts'

const VERBS: Record<NightKind, string> = { kill: 'Atacar', save: 'Proteger', check: 'Investigar' }

interface DockProps {
  view: CityView
  me: string
  selected?: string
  setSelected: (userId: undefined) => void
}

const named = (userId?: string) => (
  <b>
    <PlayerName userId={userId} />
  </b>
)

export function CityDock(props: DockProps) {
  const { role, gagged, checks = [], players } = props.view
  const player = players.find(({ id }) => id === props.me)
  return (
    <Panel className="city-dock">
      <div className="city-facts">
        {role && <RoleChip role={role} />}
        {gagged && (
          <Chip icon="micOff" title="O microfone volta sozinho quando puder falar">
            <span>Microfone bloqueado</span>
          </Chip>
        )}
      </div>
      <p>
        {!player && 'Você está assistindo. Entre na próxima partida.'}
        {player?.alive && <Instruction {...props} />}
        {player?.alive === false && (
          <>
            <Icon name="micOff" size={16} /> Você está morto. Assista em silêncio (e sem soprar no chat!).
          </>
        )}
      </p>
      {checks.length > 0 && (
        <small className="city-checks" title="Suas investigações">
          <Icon name="search" size={14} />
          {checks.map(({ id, killer }) => (
            <span key={id} className="cut" data-killer={killer}>
              {named(id)}
            </span>
          ))}
        </small>
      )}
      {player?.alive && <Action {...props} />}
    </Panel>
  )
}

function Instruction({ view, me, selected }: DockProps) {
  if (view.phase === 'night') {
    return (
      <>
        {nightText(view, selected)}
        <Partners team={view.night?.team} />
      </>
    )
  }
  if (view.phase === 'day') return 'Conversem! A votação começa quando o tempo acabar.'
  if (view.phase !== 'vote') return '...'
  const vote = view.votes?.[me]
  if (vote === NOBODY_TARGET) return 'Você votou em ninguém.'
  return vote ? <>Seu voto: {named(vote)}. Dá para trocar.</> : 'Toque em quem deve sair da cidade.'
}

function nightText({ night, checks, day }: CityView, selected?: string): ReactNode {
  if (!night?.kind) return 'Zzz... você está dormindo. Ninguém fala à noite.'
  const { kind, done, pick, blocked } = night
  const check = kind === 'check' && checks?.find((result) => result.day === day)
  if (check) {
    return (
      <span data-killer={check.killer}>
        {named(check.id)} {check.killer ? 'É ASSASSINO!' : 'é inocente.'}
      </span>
    )
  }
  if (selected)
    return (
      <>
        {VERBS[kind]} {named(selected)}?
      </>
    )
  if (done)
    return (
      <>
        Escolhido: {named(pick)}. {kind === 'kill' ? 'Dá para trocar até a noite acabar.' : 'Agora durma.'}
      </>
    )
  return (
    <>
      Toque em um mascote para {VERBS[kind].toLowerCase()}.
      {blocked && <> (não pode repetir {named(blocked)})</>}
    </>
  )
}

function Partners({ team = [] }: Pick<CityNight, 'team'>) {
  return team.map(({ id, pick }, at) => (
    <Fragment key={id}>
      {at ? ', ' : ' Parceiro: '}
      {named(id)}
      {pick && <> → {named(pick)}</>}
    </Fragment>
  ))
}

function Action({ view, me, selected, setSelected }: DockProps) {
  const { phase, role, night, skip, votes } = view
  if (phase === 'night' && selected && role && night?.kind) {
    const send = async () => {
      await cityNight(selected)
      setSelected(undefined)
    }
    return (
      <BusyButton onClick={send}>
        <Icon name={ROLE_ICON[role]} size={18} />
        {VERBS[night.kind]}
      </BusyButton>
    )
  }
  if (phase === 'day' && skip) {
    return (
      <BusyButton className="btn secondary" aria-pressed={skip.mine} onClick={() => citySkip()}>
        <Icon name="skipNext" size={18} />
        Votar já ({skip.votes}/{skip.need})
      </BusyButton>
    )
  }
  if (phase !== 'vote') return null
  const abstentions = votersFor(view, NOBODY_TARGET).length
  return (
    <BusyButton
      key="nobody"
      className="btn secondary city-nobody"
      aria-pressed={votes?.[me] === NOBODY_TARGET}
      onClick={() => cityVote(NOBODY_TARGET)}
    >
      Ninguém {abstentions > 0 && `(${abstentions})`}
    </BusyButton>
  )
}
