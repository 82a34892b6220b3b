/*
 * Throws bits of eggshell from a point and removes them when their life is over. Each burst adds a
 * batch to the state and sets one timer for the whole batch; the random values go out as CSS
 * variables, which leaves the motion to the stylesheet.
 */
import { useCallback, useState } from 'react'
import { cssVars } from '#core/ui/play/style.ts'
import type { PetPalette } from '#shared/pet/palettes.ts'
import { later } from '../state/timers.ts'

const SHARDS_MAX = 40
const KINDS = {
  small: { speed: [25, 45], rise: 10, size: [3, 5], lifeMs: 800 },
  big: { speed: [90, 140], rise: 40, size: [10, 14], lifeMs: 1300 },
}

/** Where they start, as CSS lengths within the stage. */
type Origin = { x: string; y: string }

/**
 * Shared by all bursts, so React keys don't repeat among shards in the air.
 */
let lastId = 0

function makeShard({ x, y }: Origin, kind: keyof typeof KINDS, { base, second, shine }: PetPalette) {
  const { rise, lifeMs, ...ranges } = KINDS[kind]
  // The second number is the width of the range, not its end: a big shard's speed runs from 90 to
  // 230.
  const [speed, size] = [ranges.speed, ranges.size].map(([least, more]) => least + more * Math.random())
  const direction = 2 * Math.PI * Math.random()
  const style = cssVars({
    x,
    y,
    dx: `${Math.cos(direction) * speed}px`,
    dy: `${Math.sin(direction) * speed * 0.7 - rise}px`,
    rot: `${(Math.random() - 0.5) * 540}deg`,
    size: `${size}px`,
    tone: Math.random() < 0.65 ? base : Math.random() < 0.5 ? second : shine,
    life: `${lifeMs}ms`,
  })
  return { id: ++lastId, style }
}

/** The flying bits of shell, and the function that throws more. */
export function useShards(palette: PetPalette) {
  const [shards, setShards] = useState<ReturnType<typeof makeShard>[]>([])
  const burst = useCallback(
    (count: number, origin: Origin, kind: keyof typeof KINDS) => {
      const batch = Array.from({ length: count }, () => makeShard(origin, kind, palette))
      // Beyond 40 the oldest shards go first. Their timer may still run later and simply finds
      // them gone.
      setShards((flying) => [...flying, ...batch].slice(-SHARDS_MAX))
      later(KINDS[kind].lifeMs, () => setShards((flying) => flying.filter((shard) => !batch.includes(shard))))
    },
    [palette],
  )
  return [shards.map(({ id, style }) => <i key={id} className="egg-shard" style={style} />), burst] as const
}
