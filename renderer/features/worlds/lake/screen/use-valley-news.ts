/*
 * Looks at the walker every 700 ms while the valley is ready, and derives rain from the strongest
 * biome and a sign from a change of spot or biome. A ref remembers the previous look, so that a
 * sign appears on arrival and not on every look; a second effect takes it down after 4200 ms.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { serverNow } from '#features/pet/world/index.ts'
import { later } from '#features/pet/index.ts'
import { BIOME_INFO, biomeWeights, BIOMES, type BiomeId, isRainingIn } from '#shared/world/lake/biomes.ts'
import { spotNear } from '#shared/world/lake/ground.ts'
import type { SpotId } from '#shared/world/lake/spots.ts'
import { walkerNow } from '../../screen/entry/start-world.ts'

const LOOK_EVERY_MS = 700
const SHOWN_MS = 4200
/** So much of it makes a biome worth naming. */
const DEEP_IN = 0.62

export interface ValleySign {
  title: string
  about: string
  biome: BiomeId
}

/** What the valley tells a pet that walks through it: where it has come, and whether it rains there. */
export function useValleyNews(isReady: boolean, isNight: boolean) {
  const [isRaining, setRaining] = useState(false)
  const [sign, setSign] = useState<ValleySign | null>(null)
  const last = useRef<{ spot?: SpotId; biome?: BiomeId }>({})

  const look = useEffectEvent(() => {
    const me = walkerNow('lago')
    if (!me) return
    const weights = biomeWeights(me)
    const biome = BIOMES.reduce((best, other) => (weights[other] > weights[best] ? other : best))
    setRaining(isRainingIn(biome, serverNow(), isNight))

    const before = last.current
    const spot = spotNear(me)
    if (spot && spot.id !== before.spot) setSign({ title: spot.name, about: spot.about, biome: spot.biome })
    const isDeep = weights[biome] > DEEP_IN
    // Where the visit began needs no sign.
    if (isDeep && before.biome && biome !== before.biome) {
      const { name, about } = BIOME_INFO[biome]
      // Set after the spot's sign, so when both change in one look the biome's is shown.
      setSign({ title: name, about, biome })
    }
    // A spot is forgotten once left, so coming back names it again. A biome is kept across
    // borders: walking from `prado` to `bosque`, it stays `prado` at 0.5 each and changes once
    // `bosque` passes 0.62.
    last.current = { spot: spot?.id, biome: isDeep ? biome : before.biome }
  })
  useEffect(() => {
    if (!isReady) return
    const timer = setInterval(() => look(), LOOK_EVERY_MS)
    return () => clearInterval(timer)
  }, [isReady, isNight])

  useEffect(() => {
    if (sign) return later(SHOWN_MS, () => setSign(null))
  }, [sign])
  return { isRaining, sign }
}
