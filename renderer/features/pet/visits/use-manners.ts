import { useEffect, useEffectEvent, useRef, useState } from 'react'
import type { PetMood } from '#art/pet/model.ts'
import { wallTime } from '#core/graphics/frames.ts'
import { api } from '#core/net/api.ts'
import { showToast } from '#core/ui/store.ts'
import type { RelationAction } from '#shared/pet/relations.ts'
import type { Relation, RoomPet, VisitRoom } from '#shared/pet/social.ts'
import type { AddressOf } from '#shared/protocol/requests.ts'
import { pickPetPhrase } from '../state/phrases.ts'
import { tellRefusal } from '../state/refusal.ts'
import { useUserName } from '../widgets/user-name.ts'
import { GREETING_AFTER_MS, greetingKey } from './relations.ts'
import { openRoom, patchRelation, type SocialAct, usePetSocial } from './store.ts'

const BUBBLE_MS = 3600
const LONG_BUBBLE_MS = 4200
/** An act that is older was over before the view opened. */
const FRESH_ACT_MS = 3000

const ACTS = {
  carinho: {
    line: 'give_carinho',
    reply: 'got_carinho',
    replyMs: 1500,
    moods: ['love', 'love'],
    moodMs: 2000,
  },
  ofender: { line: 'insult', reply: 'got_ofensa', replyMs: 1600, moods: ['angry', 'sad'], moodMs: 2400 },
} as const

type Speaker = Pick<RoomPet, 'userId' | 'name'>
type Passing<T> = Record<string, { value: T; id: number } | undefined>

/** Timers that end with the view. */
function useTimers(): (ms: number, work: () => void) => void {
  const timers = useRef<ReturnType<typeof setTimeout>[]>([])
  useEffect(() => () => timers.current.splice(0).forEach(clearTimeout), [])
  return (ms, work) => void timers.current.push(setTimeout(work, ms))
}

let lastPassing = 0

/** Something that a pet shows for a while, unless a newer one takes its place. By the pet's owner. */
function usePassing<T>() {
  const after = useTimers()
  const [shown, setShown] = useState<Passing<T>>({})
  function show(userId: string, value: T, ms: number): void {
    const id = ++lastPassing
    setShown((all) => ({ ...all, [userId]: { value, id } }))
    after(ms, () => setShown((all) => (all[userId]?.id === id ? { ...all, [userId]: undefined } : all)))
  }
  return [shown, show] as const
}

export type Manners = ReturnType<typeof useManners>

/** What the pets in a room say, feel and do to each other. */
export function useManners({ hostId, host, guests }: VisitRoom, me: Speaker) {
  const after = useTimers()
  const [bubbles, showBubble] = usePassing<{ text: string; answeredBy?: string }>()
  const [moods, showMood] = usePassing<PetMood>()
  const [isBusy, setBusy] = useState(false)
  const hostOwner = useUserName(hostId)
  const arriving = usePetSocial(({ arriving }) => arriving)
  const lastSocial = usePetSocial(({ lastSocial }) => lastSocial)
  const newcomer = guests.find(({ pet }) => pet.userId === arriving)?.pet

  const speak = ({ userId, name }: Speaker, key: string, ms = BUBBLE_MS, answeredBy?: string) =>
    showBubble(userId, { text: pickPetPhrase(key, name, '', { dono: hostOwner }), answeredBy }, ms)

  function feel({ actorId, targetId, action }: Omit<SocialAct, 'at'>): void {
    const {
      moods: [actors, targets],
      moodMs,
    } = ACTS[action]
    showMood(actorId, actors, moodMs)
    showMood(targetId, targets, moodMs)
  }

  // The room comes a moment after the arrival, whose mark may be gone before the greeting is due.
  const greet = useEffectEvent(() => {
    if (!newcomer) return
    const key = greetingKey((newcomer.userId === me.userId ? host : newcomer).relation)
    after(GREETING_AFTER_MS, () => speak(host, key, LONG_BUBBLE_MS))
  })
  useEffect(() => greet(), [newcomer?.userId])

  const watch = useEffectEvent((act: SocialAct | null) => {
    if (act && act.actorId !== me.userId && wallTime() - act.at <= FRESH_ACT_MS) feel(act)
  })
  useEffect(() => watch(lastSocial), [lastSocial])

  /** True when the server has taken it. */
  async function send(
    path: AddressOf<'POST', { relation: Relation }>,
    other: RoomPet,
    body?: object,
  ): Promise<boolean> {
    setBusy(true)
    try {
      patchRelation(other.userId, (await api.post(path, body)).relation)
      return true
    } catch (error) {
      tellRefusal(error)
      if (usePetSocial.getState().room?.hostId === hostId) void openRoom(hostId)
      return false
    } finally {
      setBusy(false)
    }
  }

  async function treat(other: RoomPet, action: RelationAction): Promise<void> {
    const targetId = other.userId
    if (!(await send(`/pets/rooms/${hostId}/social`, other, { action, targetId }))) return
    const { line, reply, replyMs } = ACTS[action]
    speak(me, line, BUBBLE_MS, targetId)
    feel({ actorId: me.userId, targetId, action })
    after(replyMs, () => speak(other, reply))
  }

  async function askOut(other: RoomPet): Promise<void> {
    if (!(await send(`/pets/relations/${other.userId}/love`, other))) return
    speak(me, 'love_ask', LONG_BUBBLE_MS)
    showMood(me.userId, 'love', 3000)
    showToast('Pedido enviado! Agora é esperar a resposta.', 'success')
  }

  async function answerLove(other: RoomPet, answer: 'accept' | 'decline'): Promise<void> {
    if ((await send(`/pets/relations/${other.userId}/love/${answer}`, other)) && answer === 'accept')
      for (const { userId } of [me, other]) showMood(userId, 'love', 3500)
  }

  return { bubbles, moods, isBusy, treat, askOut, answerLove }
}
