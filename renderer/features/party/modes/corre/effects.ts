/** The runner's sparks, smoke and rings, with their sounds. */
import type { Vector3Like } from 'three'
import type { RunnerObstacle } from '#shared/party/levels/runner.ts'
import { spanOf } from '#shared/party/levels/runner-lookup.ts'
import { RUNNER_POWERS, type RunnerPower } from '#shared/party/runner-rules.ts'
import type { Effects } from '../../core/blocks/effects.ts'
import { between } from '../../core/motion.ts'
import type { Scope } from '../../core/scope.ts'
import { partySynth } from '../../sound/synth.ts'
import type { Death } from './racer.ts'
import { RUNNER_PLAYER_Z } from './track/parts.ts'

type Point = { x: number; y: number }

const inPlay = ({ x, y }: Point, dx = 0, dy = 0) => ({ x: x + dx, y: y + dy, z: RUNNER_PLAYER_Z })

export function puff(fx: Effects, feet: Point, count: number): void {
  fx.sparks.burst(inPlay(feet), count, 3, { color: '#fff', size: 0.14, life: 0.35 })
}

export function boostTrail(fx: Effects, feet: Point, speed: number): void {
  if (Math.random() >= 0.8) return
  const [p, v] = [inPlay(feet, -0.3, between(0.3, 1.5)), { x: -0.6 * speed, y: 0, z: 0 }]
  fx.sparks.emit({ p, v, color: '#ff9f1a', color2: '#ffe27a', size: 0.12, life: 0.35 })
}

export function pickFx(fx: Effects, spot: Point & { k: RunnerPower }): void {
  partySynth.fxs.pick()
  fx.sparks.burst(inPlay(spot), 30, 4, { color: RUNNER_POWERS[spot.k].color, size: 0.18, life: 0.5, drag: 2 })
}

export function crashFx(fx: Effects, feet: Point, kind: Exclude<Death, 'fall'>): void {
  const chest = inPlay(feet, 0.3, 0.9)
  fx.shake.kick(1)
  partySynth.fxs.zap()
  fx.sparks.burst(chest, 50, 5, { color: '#a8dcff', size: 0.14, life: 0.45, drag: 2 })
  partySynth.fxs[kind === 'glass' ? 'crumble' : 'hit']()
  if (kind === 'glass') return fx.dust.burst(chest, 70, 7, { color: '#9fdfff', size: 0.16, life: 1, g: 14 })
  const color = kind === 'saw' ? '#ffe14a' : '#fff'
  fx.sparks.burst(chest, 40, 6, { color, color2: '#ff8a1a', size: 0.18, life: 0.55, g: 8 })
}

function debrisOf(obstacle: RunnerObstacle): [color: string, height: number] {
  if (obstacle.k === 'saw') return ['#d5dbe6', obstacle.y]
  if (obstacle.k === 'box') return ['#dba463', obstacle.h / 2]
  if (obstacle.k === 'plat' || obstacle.k === 'hole') return ['#8d86ad', obstacle.y + obstacle.h / 2]
  return ['#9fdfff', 1.6]
}

export function smashFx(fx: Effects, obstacle: RunnerObstacle): void {
  const [left, right] = spanOf(obstacle)
  const [color, y] = debrisOf(obstacle)
  fx.dust.burst({ x: (left + right) / 2, y, z: 0 }, 46, 7, { color, size: 0.2, life: 0.9, g: 14 })
  partySynth.fxs[obstacle.k === 'glass' ? 'crumble' : 'punch']()
}

export function waveFx(fx: Effects, round: Scope, centre: Vector3Like): void {
  for (const [at, size] of [3, 5.2, 7.4].entries())
    round.after(at * 110, () => fx.rings.spawn(centre, '#9a7cff', size, 0.55, false))
  fx.sparks.burst(centre, 60, 9, { color: '#9a7cff', color2: '#fff', size: 0.2, life: 0.5, drag: 2 })
  partySynth.fxs.blast()
}

/** One frame of a body's sparks and smoke; `heat` falls from 1 to 0. */
export function fryFx(fx: Effects, feet: Vector3Like, lie: number, heat: number, ghost: boolean): void {
  const dimmed = ghost ? 0.35 : 1
  const onBody = () => ({
    x: feet.x + between(-0.65, 0.35) * (0.5 + 1.2 * lie) * lie,
    y: feet.y + (1 - lie) * between(0.3, 1.4) + lie * between(0.2, 0.5),
    z: feet.z + between(-0.2, 0.2),
  })
  if (Math.random() < 0.55 * heat * dimmed)
    fx.sparks.emit({
      p: onBody(),
      v: { x: between(-1.5, 1.5), y: between(1.5, 4), z: between(-0.75, 0.75) },
      spread: 0.1,
      color: Math.random() < 0.5 ? '#a8dcff' : '#ffe14a',
      color2: '#fff',
      size: 0.13,
      life: 0.35,
      g: 9,
      drag: 1.5,
    })
  if (Math.random() < 0.3 * (0.4 + heat) * dimmed)
    fx.dust.emit({
      p: { ...onBody(), y: feet.y + 0.35 + 0.1 * lie },
      v: { x: between(-0.4, -0.1), y: between(0.9, 1.5), z: 0 },
      spread: 0.2,
      color: '#857a75',
      color2: '#bdb9b9',
      size: 0.34,
      grow: 2.2,
      life: 1.3,
      g: -0.6,
      drag: 0.8,
    })
}
