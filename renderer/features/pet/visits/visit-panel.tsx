import { type ComponentProps, useEffect, useState } from 'react'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { Loaded } from '#core/ui/loading/loaded.tsx'
import { Place, useIsFilled } from '#core/ui/places.tsx'
import { ShopGrid } from '#core/ui/play/items.tsx'
import { useEvery } from '#core/ui/play/time.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import { setScene } from '../state/scene.ts'
import type { PetTabProps } from '../state/tabs.ts'
import { TradeInvite } from '../trades/trade-dialogs.tsx'
import { NoticeRow } from '../widgets/notice-row.tsx'
import { FriendHouse } from './friend-house.tsx'
import { hasAskedMeOut } from './relations.ts'
import { endVisit, loadFriends, loadVisits, sendAway, startVisit, useMyId, usePetSocial } from './store.ts'
import { VisitView } from './visit-view.tsx'
import './visits.css'

const FRIENDS_RELOAD_MS = 12_000

type Spot = 'street' | 'bank' | 'home'

export function PetVisitPanel({ pet, section }: PetTabProps) {
  const me = useMyId()
  const hostId = usePetSocial(({ visit }) => visit?.hostId)
  const [spot, setSpot] = useState<Spot>(section === 'home' ? 'home' : 'street')
  const leave = () => setSpot('street')

  function goTo(next: Spot): void {
    // From the fair or a field it must come home first: a pet is in one place at a time.
    if (next === 'bank') setScene('room')
    setSpot(next)
  }

  useEffect(() => void loadVisits(), [])
  // Again when a visit is over, also one that the host has ended: the house has a place more.
  useEffect(() => void loadFriends(), [hostId])
  useEvery(FRIENDS_RELOAD_MS, () => void loadFriends())

  // Also while one's own pet is out.
  if (spot === 'home') return <VisitView key={me} pet={pet} hostId={me} onLeave={leave} />
  if (hostId)
    return (
      <VisitView key={hostId} pet={pet} hostId={hostId} onLeave={() => void endVisit().then(loadFriends)} />
    )
  if (spot === 'bank') return <Place name="petBankSquare" onLeave={leave} />
  return <Street pet={pet} goTo={goTo} />
}

function RowButton({ icon, children, ...rest }: ComponentProps<typeof BusyButton> & { icon: IconName }) {
  return (
    <BusyButton className="btn secondary sm" {...rest}>
      <Icon name={icon} size={16} />
      {children}
    </BusyButton>
  )
}

function Street({ pet, goTo }: { pet: ActivePet; goTo: (spot: Spot) => void }) {
  const { friends, friendsError, guests } = usePetSocial(({ friends, friendsError, guests }) => ({
    friends,
    friendsError,
    guests,
  }))
  const hasBank = useIsFilled('petBankSquare')
  const [isStarting, setStarting] = useState(false)
  const [partner, setPartner] = useState<string | null>(null)
  const isAway = Boolean(pet.expedition)
  const suitors = friends?.filter(hasAskedMeOut).length ?? 0

  function visit(hostId: string): void {
    setStarting(true)
    void startVisit(hostId).then(() => setStarting(false))
  }

  return (
    <>
      <div className="visit-rows">
        {isAway && (
          <NoticeRow icon="paw">{pet.name} está passeando. Visitas só depois que ele voltar.</NoticeRow>
        )}
        {hasBank && (
          <NoticeRow
            icon="bank"
            end={
              <RowButton icon="door" disabled={isAway} onClick={() => goTo('bank')}>
                Entrar
              </RowButton>
            }
          >
            <b>Banco</b> · encontre os amigos, fale com o dono do banco e com a leiloeira
          </NoticeRow>
        )}
        <NoticeRow
          icon="sofa"
          end={
            <RowButton icon="home" onClick={() => goTo('home')}>
              Abrir
            </RowButton>
          }
        >
          <b>Seu cômodo</b> ·{' '}
          {guests.length
            ? `${guests.length} visita${guests.length > 1 ? 's' : ''} agora`
            : 'ninguém visitando'}
        </NoticeRow>
        {guests.map(({ id, visitor }) => (
          <NoticeRow
            key={id}
            icon="paw"
            end={
              <RowButton icon="door" className="btn danger sm" onClick={() => sendAway(id)}>
                Expulsar
              </RowButton>
            }
          >
            <b>{visitor.name}</b> está visitando você
          </NoticeRow>
        ))}
        {suitors > 0 && (
          <NoticeRow icon="heart">
            Pedido de namoro esperando resposta: visite {suitors > 1 ? 'eles' : 'ele'} para responder.
          </NoticeRow>
        )}
      </div>
      {!friends && (
        <Loaded from={{ value: undefined, loading: false, error: friendsError, reload: loadFriends }}>
          {() => null}
        </Loaded>
      )}
      {friends?.length === 0 && (
        <p className="visit-hint">
          Nenhum amigo com mascote ainda. Quando seus amigos (ou o pessoal dos seus servidores) chocarem os
          ovos, as casas deles aparecem aqui.
        </p>
      )}
      <ShopGrid>
        {friends?.map((friend) => (
          <FriendHouse
            key={friend.userId}
            friend={friend}
            busy={isStarting || isAway}
            onVisit={() => visit(friend.userId)}
            onTrade={() => setPartner(friend.userId)}
          />
        ))}
      </ShopGrid>
      {partner && <TradeInvite pet={pet} userId={partner} onClose={() => setPartner(null)} />}
    </>
  )
}
