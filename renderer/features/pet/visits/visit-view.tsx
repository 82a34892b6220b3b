import { type ReactNode, useEffect, useRef, useState } from 'react'
import { api } from '#core/net/api.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Waiting } from '#core/ui/loading/loaded.tsx'
import { reportError } from '#core/ui/loading/report-error.ts'
import { useRetry } from '#core/ui/play/time.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import { mayAskOut, ROOM_PETS_MAX, type RoomPet, type VisitRoom } from '#shared/pet/social.ts'
import { VisitGame } from '../games/visit-game.tsx'
import { RoomPhotoRow } from '../room/photo/photo-row.tsx'
import { FloorsBar, goToStorey } from '../room/storeys.tsx'
import { useCareState } from '../state/care-state.ts'
import { TradeInvite } from '../trades/trade-dialogs.tsx'
import { NoticeRow } from '../widgets/notice-row.tsx'
import { useUserName } from '../widgets/user-name.ts'
import type { SocialAction } from './action-menu.tsx'
import { RelationMeter } from './relation-meter.tsx'
import { hasAskedMeOut, petsInRoom } from './relations.ts'
import { closeRoom, openRoom, sendAway, useMyId, usePetSocial } from './store.ts'
import { useManners } from './use-manners.ts'
import { VisitRoomScene } from './visit-room.tsx'

const RETRY_MS = 5000

/** The room of `hostId`, which may be the user's own. Another host needs another `key`. */
export function VisitView({ pet, hostId, onLeave }: { pet: ActivePet; hostId: string; onLeave: () => void }) {
  const isHost = useMyId() === hostId
  const room = usePetSocial(({ room }) => (room?.hostId === hostId ? room : null))
  const [opponent, setOpponent] = useState<RoomPet | null>(null)
  const [partner, setPartner] = useState<string | null>(null)
  useEffect(() => {
    void openRoom(hostId)
    return closeRoom
  }, [hostId])
  useRetry(room ? null : RETRY_MS, () => void openRoom(hostId))

  if (opponent) return <VisitGame {...{ pet, hostId }} other={opponent} onClose={() => setOpponent(null)} />
  const leave = (
    <button type="button" className="btn secondary sm" onClick={onLeave}>
      <Icon name="door" size={16} />
      {isHost ? 'Voltar' : 'Ir embora'}
    </button>
  )
  return (
    <>
      {room ? (
        <OpenRoom {...{ pet, room, leave }} onPlay={setOpponent} onTrade={setPartner} />
      ) : (
        <div className="visit-waiting">
          <Waiting />
          {leave}
        </div>
      )}
      {partner && <TradeInvite pet={pet} userId={partner} onClose={() => setPartner(null)} />}
    </>
  )
}

interface OpenRoomProps {
  pet: ActivePet
  room: VisitRoom
  leave: ReactNode
  onPlay: (other: RoomPet) => void
  onTrade: (userId: string) => void
}

function OpenRoom({ pet, room, leave, onPlay, onTrade }: OpenRoomProps) {
  const { hostId, host, guests } = room
  const me = useMyId()
  const owner = useUserName(hostId)
  const manners = useManners(room, { userId: me, name: pet.name })
  const { busy } = useCareState(pet)
  const scene = useRef<HTMLDivElement>(null)
  const [picked, setPicked] = useState<string>()

  const isHost = me === hostId
  const { storeys } = host.home
  const visitOf = (userId: string) => guests.find((guest) => guest.pet.userId === userId)
  const storeyOf = (userId: string) => (userId === hostId ? storeys?.at : visitOf(userId)?.at) ?? 0
  const storey = isHost || visitOf(me) ? storeyOf(me) : (storeys?.home ?? 0)
  const layout = host.floors?.[storey] ?? host.home
  const pets = petsInRoom(room).filter(({ userId, away }) => !away && storeyOf(userId) === storey)
  const others = pets.filter(({ userId }) => userId !== me)
  const measured = others.length === 1 ? others[0] : others.find(({ userId }) => userId === picked)

  function climb(at: number): unknown {
    if (isHost) return goToStorey(at)
    const visit = visitOf(me)
    return visit && api.post(`/pets/visits/${visit.visitId}/floor`, { at }).catch(reportError)
  }

  function actionsFor(other: RoomPet): SocialAction[] {
    const { relation, userId } = other
    const counted = (id: 'carinho' | 'jogar' | 'ofender', isBlocked: boolean) => ({
      id,
      note: relation ? `${relation.left[id]} hoje` : undefined,
      disabled: isBlocked || !relation?.left[id],
    })
    const actions: SocialAction[] = [
      {
        ...counted('carinho', manners.isBusy),
        icon: 'heart',
        label: 'Carinho',
        run: () => manners.treat(other, 'carinho'),
      },
      {
        ...counted('jogar', other.sleeping || busy !== null),
        icon: 'gamepad',
        label: 'Jogar contra',
        run: () => onPlay(other),
      },
      {
        ...counted('ofender', manners.isBusy),
        icon: 'bolt',
        label: 'Ofender',
        look: 'danger',
        run: () => manners.treat(other, 'ofender'),
      },
      { id: 'negociar', icon: 'swap', label: 'Negociar', run: () => onTrade(userId) },
    ]
    if (relation && mayAskOut(relation))
      actions.push({
        id: 'namoro',
        icon: 'heart',
        label: 'Pedir em namoro',
        look: 'love',
        run: () => manners.askOut(other),
      })
    const visit = isHost && visitOf(userId)
    if (visit)
      actions.push({
        id: 'sair',
        icon: 'door',
        label: 'Expulsar',
        look: 'danger',
        run: () => sendAway(visit.visitId),
      })
    return actions
  }

  return (
    <>
      <header className="visit-head">
        {storeys && <FloorsBar {...storeys} at={storey} owner={isHost} onGo={climb} />}
        <h3>
          {isHost ? 'Seu cômodo' : `Cômodo de ${host.name} (de ${owner})`} · {pets.length} de {ROOM_PETS_MAX}
        </h3>
        {leave}
      </header>
      {others.filter(hasAskedMeOut).map((suitor) => (
        <NoticeRow
          key={suitor.userId}
          icon="heart"
          end={
            <>
              <button
                type="button"
                className="btn sm"
                disabled={manners.isBusy}
                onClick={() => void manners.answerLove(suitor, 'accept')}
              >
                Aceitar
              </button>
              <button
                type="button"
                className="btn ghost sm"
                disabled={manners.isBusy}
                onClick={() => void manners.answerLove(suitor, 'decline')}
              >
                Recusar
              </button>
            </>
          }
        >
          <b>{suitor.name}</b> pediu {pet.name} em namoro!
        </NoticeRow>
      ))}
      <VisitRoomScene
        key={JSON.stringify([storey, layout.size, layout.view])}
        ref={scene}
        {...{ pet, hostId, layout, pets, manners, actionsFor }}
        onPick={setPicked}
      />
      {/* Under the room: above it, its coming would move the pet away from under the pointer. */}
      {measured && <RelationMeter rel={measured.relation} name={measured.name} />}
      <footer className="visit-foot">
        <p className="visit-hint">
          {others.length ? 'Clique em um mascote para interagir.' : isHost && 'Ninguém visitando agora.'}
        </p>
        <RoomPhotoRow
          sceneRef={scene}
          caption={`${pets.map(({ name }) => name).join(', ')} · cômodo de ${host.name}`}
        />
      </footer>
    </>
  )
}
