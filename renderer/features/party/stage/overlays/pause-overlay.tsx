import { BusyButton } from '#core/ui/controls/controls.tsx'
import { GoButton } from '#core/ui/play/pieces.tsx'
import { Ring } from '#core/ui/play/ring-clock.tsx'
import { Cover } from '#core/ui/play/stage.tsx'
import { Countdown, Shout } from '#core/ui/play/voices.tsx'
import { PARTY_RULES } from '#shared/party/rules.ts'
import type { PartyPause } from '#shared/party/views.ts'
import { pauseParty } from '../../client.ts'
import { useViewCountdown } from '../../hud/clock.tsx'
import { displayNameOf, isPresent } from '../../hud/players.ts'
import type { ScreenProps } from '../phases.ts'

type PauseProps = ScreenProps & { pause: PartyPause }

export function PauseOverlay(props: PauseProps) {
  const { go, gone, back } = props.pause
  const State = typeof go === 'number' ? Resuming : !gone ? Paused : back ? Returned : Gone
  return (
    <Cover role="alert" className="party-dialog">
      <State {...props} />
    </Cover>
  )
}

const goneName = ({ pause: { gone = '' }, me }: PauseProps) => (gone === me ? 'Você' : displayNameOf(gone))

function Resuming({ pause }: PauseProps) {
  const left = useViewCountdown(pause.go) ?? 0
  return (
    <>
      <Countdown value={Math.max(1, Math.ceil(left / 1000))} />
      <p>Voltando...</p>
    </>
  )
}

function Gone(props: PauseProps) {
  const { v, me, pause } = props
  const left = useViewCountdown(pause.ask ?? null)
  return (
    <>
      <Shout>{goneName(props)} saiu da atividade.</Shout>
      <div className="party-actions">
        <b>{left === null ? 'Aguardando...' : 'Ele vai voltar?'}</b>
        {left !== null && (
          <Ring left={Math.ceil(left / 1000)} total={PARTY_RULES.PAUSE_ASK_MS / 1000} hotAt={3} />
        )}
      </div>
      {isPresent(v, me) && (
        <div className="party-actions">
          {left !== null && <GoButton onClick={() => pauseParty('yes')}>Sim, vai voltar</GoButton>}
          <BusyButton className="btn secondary" onClick={() => pauseParty('no')}>
            {left === null ? 'Menti, ele não volta' : 'Não volta'}
          </BusyButton>
        </div>
      )}
    </>
  )
}

function Returned(props: PauseProps) {
  const { v, me, pause } = props
  const voters = v.cast ?? v.players.map(({ id }) => id).filter((id) => isPresent(v, id))
  const picks = pause.picks ?? {}
  const pick = (choice: 'go' | 'redo') => ({
    disabled: Boolean(picks[me]),
    'data-done': picks[me] === choice || undefined,
    onClick: () => pauseParty(choice),
  })
  return (
    <>
      <Shout>{goneName(props)} voltou!</Shout>
      <p>Todo mundo pronto para voltar de onde parou?</p>
      {voters.includes(me) && (
        <div className="party-actions">
          <GoButton icon="check" {...pick('go')}>
            Continuar de onde parou
          </GoButton>
          {v.phase === 'play' && (
            <BusyButton className="btn secondary" {...pick('redo')}>
              Reiniciar o jogo
            </BusyButton>
          )}
        </div>
      )}
      <p className="muted">
        {Object.keys(picks).length}/{voters.length} prontos
      </p>
    </>
  )
}

function Paused({ v, me, pause: { by } }: PauseProps) {
  return (
    <>
      <Shout>Pausado</Shout>
      <p>{by ? `${displayNameOf(by)} pausou a festa para todo mundo.` : 'A festa está pausada.'}</p>
      {isPresent(v, me) && (
        <div className="party-actions">
          <GoButton icon="play" onClick={() => pauseParty('go')}>
            Despausar
          </GoButton>
        </div>
      )}
    </>
  )
}
