import { useState } from 'react'
import { BusyButton, Spinner } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { isByPointer } from '#core/ui/layers/keyboard.ts'
import { Piece } from '#core/ui/play/pieces.tsx'
import { classes } from '#core/ui/play/style.ts'
import { type Trade, tradePartner } from '#shared/pet/social.ts'
import { useActivePet } from '../state/store.ts'
import { loadFriends, useMyId, usePetSocial } from '../visits/store.ts'
import { NoticeRow } from '../widgets/notice-row.tsx'
import { TimeLeft } from '../widgets/nudge.tsx'
import { useUserName } from '../widgets/user-name.ts'
import { answerTrade, setReviewing } from './actions.ts'
import { useOpenTrades } from './open-trades.ts'
import { TradeInvite } from './trade-dialogs.tsx'
import './trade-list.css'

export function TradeList() {
  const pet = useActivePet()
  const { mine, theirs } = useOpenTrades()
  const [isPicking, setPicking] = useState(false)
  const [partner, setPartner] = useState<string | null>(null)
  const trades = [...mine, ...theirs]

  function openPicker(): void {
    setPicking(true)
    void loadFriends()
  }

  function pick(userId: string): void {
    setPartner(userId)
    setPicking(false)
  }

  return (
    <div className="trade-list">
      {trades.map((trade) => (
        <TradeRow key={trade.id} trade={trade} isMyTurn={mine.includes(trade)} />
      ))}
      {!trades.length && (
        <p>
          Nenhum convite aberto. Ofereça um móvel ou acessório seu a um amigo; ele escolhe o que dá em troca.
        </p>
      )}
      {isPicking ? (
        <FriendPicker onPick={pick} onClose={() => setPicking(false)} />
      ) : (
        <button type="button" className="btn secondary" onClick={openPicker}>
          <Icon name="swap" size={18} />
          Propor troca
        </button>
      )}
      {pet && partner && <TradeInvite pet={pet} userId={partner} onClose={() => setPartner(null)} />}
    </div>
  )
}

function TradeRow({ trade, isMyTurn }: { trade: Trade; isMyTurn: boolean }) {
  const name = useUserName(tradePartner(trade, useMyId()))
  const isOffered = trade.status === 'offered'
  return (
    <NoticeRow
      icon="swap"
      className={classes('trade-row', isMyTurn && 'turn')}
      end={
        <>
          <button
            type="button"
            className={classes('btn sm', !isMyTurn && 'ghost')}
            onClick={() => setReviewing(trade.id)}
          >
            {isMyTurn ? 'Analisar' : 'Ver'}
          </button>
          <BusyButton
            className="btn ghost sm"
            onClick={() => answerTrade(trade.id, isMyTurn ? 'decline' : 'cancel')}
          >
            {isMyTurn ? 'Recusar' : 'Cancelar'}
          </BusyButton>
        </>
      }
    >
      <b>
        {isMyTurn
          ? `${name} ${isOffered ? 'quer negociar' : 'respondeu a sua proposta'}`
          : `Esperando ${name} ${isOffered ? 'responder' : 'aprovar'}`}
      </b>
      {' · '}
      <TimeLeft until={trade.expiresAt} />
    </NoticeRow>
  )
}

function FriendPicker({ onPick, onClose }: { onPick: (userId: string) => void; onClose: () => void }) {
  const friends = usePetSocial(({ friends }) => friends)
  const error = usePetSocial(({ friendsError }) => friendsError)
  return (
    <div className="trade-friends">
      <b>Com quem?</b>
      {!friends && !error && <Spinner />}
      {!friends && error && (
        <>
          <span className="error">{error}</span>
          <BusyButton className="btn secondary sm" onClick={loadFriends}>
            Tentar de novo
          </BusyButton>
        </>
      )}
      {friends?.length === 0 && <p>Nenhum amigo com mascote ainda.</p>}
      {friends?.map(({ userId }) => (
        <FriendChip key={userId} userId={userId} onClick={() => onPick(userId)} />
      ))}
      <button type="button" className="btn ghost sm" autoFocus={!isByPointer()} onClick={onClose}>
        Fechar
      </button>
    </div>
  )
}

function FriendChip({ userId, onClick }: { userId: string; onClick: () => void }) {
  return <Piece onClick={onClick}>{useUserName(userId)}</Piece>
}
