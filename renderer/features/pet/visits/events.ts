import { wallTime } from '#core/graphics/frames.ts'
import { myId, useSession } from '#core/session/store.ts'
import { openModal, showToast } from '#core/ui/store.ts'
import { isActive } from '#shared/pet/records.ts'
import type { RelationEvent, SocialEvent, Visit, VisitEnd } from '#shared/pet/social.ts'
import { pickOne } from '#shared/random.ts'
import { react } from '../state/reactions.ts'
import { usePet } from '../state/store.ts'
import { later } from '../state/timers.ts'
import { GREETING_AFTER_MS, greetingKey } from './relations.ts'
import { dropVisit, loadVisits, markArriving, openRoom, patchRelation, usePetSocial } from './store.ts'

const see = (section?: string) => ({
  label: 'Ver',
  run: () => void openModal({ kind: 'pet', tab: 'visit', section }),
})

/** These handlers are there from the start; the pet's phrases need not be. */
const say = (keyOrText: string, ms: number) =>
  void import('../state/speech.ts').then((speech) => speech.say(keyOrText, ms))

function grumble(): string {
  const { user } = useSession.getState()
  return pickOne(Math.random, [
    `Tira esse cara daqui, ${user?.displayName || user?.username || ''}.`,
    'Não acredito que ele conseguiu entrar aqui…',
    'Quem deixou ele entrar?',
    'Hmpf. Você de novo.',
  ])
}

function greet({ visitor }: Visit): void {
  const key = greetingKey(visitor.relation)
  say(key === 'visit_hate' ? grumble() : key, 5000)
  react(key === 'visit_hate' ? 'grumpy' : key === 'visit_love' ? 'love' : 'happy', 2500)
}

export function onPetVisit(visit: Visit): void {
  if (visit.visitorId === myId()) return usePetSocial.setState({ visit })
  if (visit.hostId !== myId()) return
  usePetSocial.setState(({ guests }) => ({
    guests: [
      ...guests.filter(({ id, visitorId }) => id !== visit.id && visitorId !== visit.visitorId),
      visit,
    ],
  }))
  markArriving(visit.visitorId)
  later(GREETING_AFTER_MS, () => greet(visit))
  const { pet } = usePet.getState()
  if (isActive(pet)) showToast(`${visit.visitor.name} veio visitar ${pet.name}!`, 'info', see('home'))
}

export function onPetVisitEnd({ id, expelled }: VisitEnd): void {
  const { visit, guests } = usePetSocial.getState()
  if (expelled && visit?.id === id) showToast(`${visit.host.name} pediu para o seu mascote sair do cômodo.`)
  usePetSocial.setState({ guests: guests.filter((guest) => guest.id !== id) })
  dropVisit(id)
}

export function onPetVisitMove({ id, at }: { id: string; at: number }): void {
  usePetSocial.setState(({ guests }) => ({
    guests: guests.map((guest) => (guest.id === id ? { ...guest, at } : guest)),
  }))
}

export function onPetRoom({ hostId }: { hostId: string }): void {
  if (usePetSocial.getState().room?.hostId === hostId) void openRoom(hostId)
  if (hostId === myId()) void loadVisits()
}

export function onPetSocial({ actorId, targetId, action, relation }: SocialEvent): void {
  if (relation) patchRelation(actorId, relation)
  usePetSocial.setState({ lastSocial: { actorId, targetId, action, at: wallTime() } })
  if (targetId !== myId()) return
  if (action === 'carinho') react('love', 1800)
  else react('grumpy', 2400)
  say(action === 'carinho' ? 'got_carinho' : 'got_ofensa', 3200)
}

export function onPetRelation({ userId, relation }: RelationEvent): void {
  const before = usePetSocial.getState().friends?.find((friend) => friend.userId === userId)?.relation
  patchRelation(userId, relation)
  if (relation.loveRequestedBy === userId) {
    showToast('Pediram o seu mascote em namoro!', 'info', see())
  } else if (relation.love && !before?.love) {
    react('love', 3000)
    showToast('Pedido de namoro aceito!', 'success')
  } else if (before?.loveRequestedBy && !relation.loveRequestedBy && !relation.love) {
    showToast('O pedido de namoro foi recusado')
  }
}

/** What happened while the connection was down has sent no event. */
export function reloadVisits(): void {
  const { room } = usePetSocial.getState()
  if (room) void openRoom(room.hostId)
  void loadVisits()
}
