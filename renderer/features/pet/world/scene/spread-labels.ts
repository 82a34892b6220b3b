import { useEffect } from 'react'

export interface LabelPart {
  left: number
  right: number
  top: number
  bottom: number
}

const GAP_PX = 2
const CHECK_MS = 250

const collide = (a: LabelPart, b: LabelPart, lift: number) =>
  a.left < b.right && b.left < a.right && a.top - lift < b.bottom && b.top < a.bottom - lift

type Label = readonly LabelPart[]

/** It can still be read without its first or last letters. */
function middleOf({ left, right, ...rest }: LabelPart): LabelPart {
  const edge = (right - left) / 8
  return { ...rest, left: left + edge, right: right - edge }
}

/** By how much a label must sink to come out under what covers it. */
function sinkOf(whole: Label, covers: Label): number {
  const label = whole.map(middleOf)
  let sink = 0
  for (;;) {
    const depths = label.flatMap((part) =>
      covers.filter((cover) => collide(part, cover, -sink)).map((cover) => cover.bottom + GAP_PX - part.top),
    )
    if (!depths.length) return sink
    sink = Math.max(...depths)
  }
}

/**
 * By how much each label must rise to cover none of the others. Those in front keep their place. A label is a list of
 * its parts: what somebody says is wider than their name. What is under the covers sinks first, and rises past them
 * where it comes back; what is at the floor rises over it.
 */
export function liftsOf(all: readonly Label[], covers: Label = [], floor: Label = []): number[] {
  const sinks = all.map((label) => sinkOf(label, covers))
  const labels = all.map((label, at) =>
    label.map((part) => ({ ...part, top: part.top + sinks[at], bottom: part.bottom + sinks[at] })),
  )
  const lifts = labels.map(() => 0)
  const placed = [...floor]
  const foot = (at: number) => Math.max(...all[at].map(({ bottom }) => bottom))
  for (const at of [...labels.keys()].toSorted((a, b) => foot(b) - foot(a))) {
    for (;;) {
      const rises = labels[at].flatMap((part) =>
        [
          ...placed.filter((other) => collide(part, other, lifts[at])),
          ...covers.filter((cover) => collide(middleOf(part), cover, lifts[at])),
        ].map((other) => part.bottom + GAP_PX - other.top),
      )
      if (!rises.length) break
      lifts[at] = Math.max(...rises)
    }
    for (const part of labels[at])
      placed.push({ ...part, top: part.top - lifts[at], bottom: part.bottom - lifts[at] })
  }
  return lifts.map((lift, at) => lift - sinks[at])
}

/**
 * Lets labels rise by `--lift` where they would cover others or what is at the floor, and sink where something covers
 * them. Only those of their children that match `parts` count. Gives by how much each rises.
 */
export function spreadLabels(
  stacks: readonly HTMLElement[],
  parts = '*',
  covers: readonly Element[] = [],
  floor: readonly Element[] = [],
): number[] {
  const lifts = liftsOf(
    stacks.map((stack) => {
      // While it rises, it isn't where it will be; its layout knows nothing of that.
      const risen = stack.parentElement!.getBoundingClientRect().top + stack.offsetTop
      const shift = stack.getBoundingClientRect().top - risen
      return [...stack.children]
        .filter((part) => part.matches(parts))
        .map((part) => {
          const { left, right, top, bottom } = part.getBoundingClientRect()
          return { left, right, top: top - shift, bottom: bottom - shift }
        })
    }),
    covers.map((cover) => cover.getBoundingClientRect()),
    floor.map((piece) => piece.getBoundingClientRect()),
  )
  for (const [at, stack] of stacks.entries()) {
    const lift = `${Math.round(lifts[at])}px`
    if (stack.style.getPropertyValue('--lift') !== lift) stack.style.setProperty('--lift', lift)
  }
  return lifts
}

/** Keeps the names of pets that stand close together apart. `stacks` selects them. */
export function useSpreadLabels(scene: Element | null, enabled: boolean, stacks = '.wld-label > div'): void {
  useEffect(() => {
    if (!scene || !enabled) return
    const spread = () => spreadLabels([...scene.querySelectorAll<HTMLElement>(stacks)])
    const timer = setInterval(spread, CHECK_MS)
    return () => {
      clearInterval(timer)
      // The name that is left alone would stay as high as it had to rise.
      spread()
    }
  }, [scene, enabled, stacks])
}
