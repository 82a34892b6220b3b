import { useState } from 'react'
import { wallTime } from '#core/graphics/frames.ts'
import { BusyButton, type BusyButtonProps } from '#core/ui/controls/controls.tsx'
import { useIsHere } from '#core/ui/loading/use-is-here.ts'
import { useUserStatus } from '#core/ui/people/user-status.ts'
import { useIsBefore } from '#core/ui/play/time.ts'
import { showToast } from '#core/ui/store.ts'
import type { Pet } from '#shared/pet/records.ts'
import { EMPTY_OFFER, offerSize, type Trade, TRADE_SLOTS, tradePartner } from '#shared/pet/social.ts'
import { useMyId } from '../visits/store.ts'
import { useUserName } from '../widgets/user-name.ts'
import { answerTrade, offerTrade, type TradeAnswer } from './actions.ts'
import { offerThings, stillOwned, toggleTradeThing, tradeSideThings } from './offer.ts'
import { type TradeChoice, TradeWindow } from './trade-window.tsx'

function useChoice(pet: Pet): TradeChoice {
  const [chosen, setChosen] = useState(EMPTY_OFFER)
  const offer = stillOwned(chosen, pet)
  return { pet, offer, toggle: (thing) => setChosen(toggleTradeThing(offer, thing)) }
}

export function TradeInvite({ pet, userId, onClose }: { pet: Pet; userId: string; onClose: () => void }) {
  const owner = useUserName(userId)
  const isOffline = useUserStatus(userId) === 'offline'
  const choice = useChoice(pet)
  const isHere = useIsHere()
  const size = offerSize(choice.offer)

  async function send(): Promise<void> {
    if (!(await offerTrade(userId, choice.offer))) return
    showToast(`Convite enviado para ${owner}. Ele tem 2 minutos para responder.`, 'success')
    if (isHere()) onClose()
  }

  return (
    <TradeWindow
      {...{ choice, onClose }}
      title={`Negociar com ${owner}`}
      give={offerThings(pet, choice.offer)}
      receive={[]}
      receiveHint={`${owner} escolhe`}
      status={
        isOffline
          ? `${owner} está offline agora, e o convite vale só 2 minutos.`
          : size
            ? `${owner} vê a sua oferta e escolhe o que dá em troca; depois você aprova.`
            : `Escolha até ${TRADE_SLOTS} itens seus para oferecer.`
      }
    >
      <button type="button" className="btn secondary" onClick={onClose}>
        Cancelar
      </button>
      <BusyButton disabled={!size} onClick={send}>
        Enviar ({size})
      </BusyButton>
    </TradeWindow>
  )
}

const READ_MS = 700

/** It comes with the friend's answer, perhaps under a press that was to withdraw the offer. */
function AcceptButton({ disabled, ...rest }: BusyButtonProps) {
  const [shownAt] = useState(wallTime)
  const isUnread = useIsBefore(shownAt + READ_MS)
  return <BusyButton disabled={disabled || isUnread} {...rest} />
}

export function TradeReview({ pet, trade, onClose }: { pet: Pet; trade: Trade; onClose: () => void }) {
  const me = useMyId()
  const name = useUserName(tradePartner(trade, me))
  const choice = useChoice(pet)
  const isHere = useIsHere()
  const [isBusy, setBusy] = useState(false)
  const isReceiver = trade.toId === me
  const isOffered = trade.status === 'offered'
  const [mine, theirs] = isReceiver ? [trade.want, trade.give] : [trade.give, trade.want]

  async function send(answer: TradeAnswer): Promise<void> {
    setBusy(true)
    const after = await answerTrade(trade.id, answer, answer === 'counter' ? choice.offer : undefined)
    setBusy(false)
    if (after?.status === 'countered')
      showToast(`Resposta enviada. ${name} tem 2 minutos para aprovar.`, 'success')
    if (after && isHere()) onClose()
  }

  const button = (answer: TradeAnswer, label: string, className = 'btn secondary', disabled = false) => (
    <BusyButton key={answer} className={className} disabled={isBusy || disabled} onClick={() => send(answer)}>
      {label}
    </BusyButton>
  )
  const window = {
    title: `Troca com ${name}`,
    expiresAt: trade.expiresAt,
    give: tradeSideThings(mine, trade.details),
    receive: tradeSideThings(theirs, trade.details),
    onClose,
  }

  if (isOffered && isReceiver)
    return (
      <TradeWindow
        {...window}
        choice={choice}
        give={offerThings(pet, choice.offer)}
        status={`Escolha o que você dá em troca. Depois ${name} aprova.`}
      >
        {button('decline', 'Recusar')}
        {button('counter', 'Enviar', 'btn', !offerSize(choice.offer))}
      </TradeWindow>
    )
  if (!isOffered && !isReceiver)
    return (
      <TradeWindow {...window} status={`${name} respondeu. Confira e aceite se estiver bom.`}>
        {button('decline', 'Recusar')}
        <AcceptButton disabled={isBusy} onClick={() => send('accept')}>
          Aceitar troca
        </AcceptButton>
      </TradeWindow>
    )
  return (
    <TradeWindow
      {...window}
      receiveHint={isOffered ? `${name} escolhe` : undefined}
      status={`Esperando ${name}…`}
    >
      <button type="button" className="btn secondary" onClick={onClose}>
        Fechar
      </button>
      {button('cancel', 'Cancelar convite', 'btn danger')}
    </TradeWindow>
  )
}
