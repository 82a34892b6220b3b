import { type MouseEvent, useEffect, useEffectEvent, useState } from 'react'
import type { Pet, PetActionResult } from '#shared/pet/records.ts'
import { react } from '../state/reactions.ts'
import { tellRefusal } from '../state/refusal.ts'
import { sendForPet, showGains } from '../state/requests.ts'
import { say } from '../state/speech.ts'
import { patchPet, usePet } from '../state/store.ts'
import { later } from '../state/timers.ts'
import './energy-drink.css'

async function drink(boostId: string): Promise<void> {
  try {
    showGains(await sendForPet<PetActionResult>('post', `/pets/@me/boost/${boostId}`))
    react('excited', 2500)
    say('Energia lá em cima! Bora jogar mais!', 5000)
  } catch (error) {
    tellRefusal(error)
  }
}

/** Stands in the room while the server offers a boost. */
export function EnergyDrink({ pet: { boost } }: { pet: Pet }) {
  const [dismissed, setDismissed] = useState<string>()
  const boostId = boost?.id
  const secondsAtFirstSight = useEffectEvent(() => boost?.seconds ?? 0)
  useEffect(() => {
    if (!boostId) return
    // Its time also runs while the room is out of sight.
    later(secondsAtFirstSight() * 1000, () => {
      // Out of the record, or the next room that opens would offer it anew.
      if (usePet.getState().pet?.boost?.id === boostId) patchPet({ boost: undefined })
    })
  }, [boostId])
  if (!boostId || boostId === dismissed) return null

  const take = (event: MouseEvent) => {
    event.stopPropagation()
    setDismissed(boostId)
    void drink(boostId)
  }
  return (
    <button
      type="button"
      className="energy-drink"
      title="Pegue o energético!"
      aria-label="Pegar o energético"
      onClick={take}
    >
      <svg aria-hidden width={26} height={40} viewBox="0 0 26 40">
        <rect x={2} y={4} width={22} height={35} rx={4} fill="#0f172a" stroke="#38bdf8" strokeWidth={1.5} />
        <rect x={4} y={1} width={18} height={4.5} rx={2} fill="#cbd5e1" />
        <rect x={2.7} y={13} width={20.6} height={17} fill="#22d3ee" />
        <path
          d="M15 11.5 8 23h4.5L11 31.5 18 20h-4.5z"
          fill="#facc15"
          stroke="#0f172a"
          strokeLinejoin="round"
        />
        <rect x={4.5} y={7} width={2.5} height={29} rx={1.2} fill="#fff" opacity={0.25} />
      </svg>
    </button>
  )
}
