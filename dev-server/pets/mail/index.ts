import { findFurniture } from '#shared/pet/furniture/catalog.ts'
import { LETTER_TEMPLATES } from '#shared/pet/letters/catalog.ts'
import type { MailOutcome } from '#shared/pet/mail.ts'
import { weightedPick } from '#shared/random.ts'
import type { App } from '../../core/app.ts'
import { Failure, found } from '../../core/failure.ts'
import { iso } from '../../seed/clock.ts'
import { alike, demoUser } from '../../seed/demo.ts'
import { petHooks } from '../hooks.ts'
import { activePet } from '../pet.ts'
import { givePiece } from '../pieces.ts'
import type { StoredPet } from '../records.ts'
import { petView } from '../views.ts'
import {
  announce,
  deliver,
  letterOffers,
  MAIL,
  mailboxOf,
  mailboxView,
  slipIn,
  type StoredLetter,
  unreadOf,
} from './mailbox.ts'
import { advanceMissions, beginMission, countMissions, MISSIONS, reward } from './missions.ts'
import { OFFERS } from './offers.ts'

const POLAROID = { kind: 'item', item: 'polaroide-bramblo', variant: 'foto' } as const

function drawLetter(app: App, pet: StoredPet): StoredLetter | undefined {
  const left = Object.entries(LETTER_TEMPLATES).filter(([, { weight }]) => weight > 0)
  while (left.length) {
    const [[kind]] = left.splice(
      weightedPick(
        app.random,
        left.map(([, { weight }]) => weight),
      ),
      1,
    )
    const letter = slipIn(app, pet, kind)
    if (letter) return letter
  }
}

/** No mailbox has a timer: whoever looks at one first brings it up to now. */
function advance(app: App, pet: StoredPet): void {
  const now = app.clock.now()
  const box = mailboxOf(app, pet.userId)
  const open = () => box.letters.filter(({ state }) => state === 'open')
  for (const letter of open()) if (Date.parse(letter.expiresAt!) <= now) letter.state = 'expired'
  advanceMissions(app, pet.userId)
  let newest: StoredLetter | undefined
  for (; box.nextAt <= now; box.nextAt += MAIL.everyMs)
    if (open().length < MAIL.mostOpen) newest = drawLetter(app, pet) ?? newest
  // A night's letters, each with its own notice, would push all others off the screen.
  if (newest) announce(app, pet.userId, newest)
}

function accept(app: App, pet: StoredPet, letter: StoredLetter): MailOutcome | undefined {
  if (letter.deal?.k === 'mission') {
    beginMission(app, pet.userId, letter, letter.deal)
    return
  }
  const offer = letterOffers(app).get(letter.kind)!
  const outcome = offer.accept!(app, pet, letter.deal!)
  letter.state = outcome ? 'accepted' : 'gone'
  const { followedBy } = offer
  if (outcome && followedBy) app.clock.after(MAIL.chainMs, () => deliver(app, pet, followedBy))
  return outcome ?? { text: 'Essa peça já tem dono. Nada foi cobrado.' }
}

function answer(app: App, pet: StoredPet, letter: StoredLetter, word: string): MailOutcome | undefined {
  const { state, deal } = letter
  if (word === 'accept' && state === 'open') return accept(app, pet, letter)
  if (word === 'decline' && (state === 'open' || state === 'active')) return void (letter.state = 'declined')
  if (word === 'claim' && state === 'done' && deal?.k === 'mission') {
    letter.state = 'claimed'
    return reward(app, pet, deal)
  }
  throw new Failure(
    409,
    state === 'expired' ? 'Essa proposta já expirou' : 'Essa carta não espera mais essa resposta',
  )
}

export function mail(app: App): void {
  const { routes } = app
  for (const [kind, offer] of Object.entries({ ...OFFERS, ...MISSIONS })) letterOffers(app).set(kind, offer)

  const hooks = petHooks(app)
  hooks.unreadMail = (userId) => unreadOf(app, userId)
  hooks.sendLetter = (userId, kind) => void deliver(app, activePet(app, userId), kind)
  hooks.countForMissions = (userId, goal, amount, match) => countMissions(app, userId, goal, amount, match)
  hooks.onLoad.push((pet) => advance(app, pet))
  app.onLeftCall.push((userId) => advanceMissions(app, userId))

  function lookIn(userId: string) {
    const pet = activePet(app, userId)
    advance(app, pet)
    const { letters } = mailboxOf(app, userId)
    const letter = (id: string) =>
      found(
        letters.find((one) => one.id === id),
        'Essa carta não está na caixa',
      )
    return { pet, letters, letter }
  }
  function markRead(userId: string, letters: StoredLetter[]) {
    for (const letter of letters) letter.readAt ??= iso(app.clock.now())
    return mailboxView(app, userId)
  }

  routes.get('/pets/@me/mail', ({ me }) => mailboxView(app, lookIn(me.id).pet.userId))
  routes.post('/pets/@me/mail/read-all', ({ me }) => markRead(me.id, lookIn(me.id).letters))
  routes.post('/pets/@me/mail/:id/read', ({ me, params }) =>
    markRead(me.id, [lookIn(me.id).letter(params.id)]),
  )
  routes.post('/pets/@me/mail/:id/gift', ({ me, params }) => {
    const { pet, letter } = lookIn(me.id)
    const { gift } = letter(params.id)
    if (!gift || gift.opened) throw new Failure(409, 'Não há presente para abrir nessa carta')
    givePiece(app, pet, POLAROID)
    gift.opened = true
    return { pet: petView(app, pet), mail: mailboxView(app, me.id) }
  })
  routes.post('/pets/@me/mail/:id/:answer', ({ me, params }) => {
    const { pet, letter: find } = lookIn(me.id)
    const letter = find(params.id)
    const outcome = answer(app, pet, letter, params.answer)
    if (outcome) letter.outcome = { text: outcome.text }
    const mailbox = markRead(me.id, [letter])
    return { pet: petView(app, pet), mail: mailbox, outcome }
  })

  alike(app, () => demoMail(app, activePet(app, demoUser(app, 'ana'))))
}

/** A letter of every kind of deal, a running mission and a present. */
function demoMail(app: App, ana: StoredPet): void {
  const lesson = deliver(app, ana, 'missao-minijogos')!
  accept(app, ana, lesson)
  lesson.readAt = lesson.createdAt
  for (const kind of [
    'missao-visita',
    'bartolomeu-procura',
    'coruja-engano',
    'bambu-kit',
    'zeca-troca',
    'barao-colecionador',
    'bau-explorador',
    'lumi-decoracao',
    'gelido-estoque',
    'amora-presente',
    'coruja-cortesia',
  ])
    deliver(app, ana, kind)
  deliver(app, ana, 'coruja_vale_presente')!.gift = {
    name: findFurniture(POLAROID.item)!.name,
    opened: false,
  }
}
