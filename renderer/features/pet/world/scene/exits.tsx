import { useCallback, useEffect, useRef } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { reportError } from '#core/ui/loading/report-error.ts'
import { useIsHere } from '#core/ui/loading/use-is-here.ts'
import { Piece } from '#core/ui/play/pieces.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import type { AreaExit, AreaId } from '#shared/world/area-map.ts'
import { distance } from '#shared/world/geometry.ts'
import { walkerPosition } from '#shared/world/walking.ts'
import { petAreas } from '../../state/later-rooms.ts'
import { sceneOfArea, setScene } from '../../state/scene.ts'
import { goToArea, isLedHere, walkTo } from '../walking/actions.ts'
import { mapOf, myWalker, walkTime } from '../walking/store.ts'
import { MAP_W, placeOnMap } from './walker-sprite.tsx'

const CHECK_MS = 120

const EXIT_LABELS: Partial<Record<`${AreaId}>${AreaId}`, string>> = {
  'feira>campo': 'Lago e Fazenda',
  'campo>feira': 'Voltar à feira',
  'campo>lago': 'Vale dos Lagos',
  'lago>campo': 'Voltar ao campo',
  'campo>fazenda': 'Sua fazenda',
  'fazenda>vila': 'Ir à Vila',
}

/** Goes to another area. `isHere` turns false when the user leaves the scene meanwhile. */
export async function takeExit(to: AreaId, isHere: () => boolean): Promise<boolean> {
  try {
    // The next screen takes the pet over, so its code comes first.
    await petAreas.get(to)!.load()
  } catch (error) {
    reportError(error)
    return false
  }
  return isHere() && (await goToArea(to)) && isHere()
}

/**
 * Takes the user's pet through the exits that it reaches. One counts only after the pet has been outside it, or once it
 * is armed by the result: who arrives stands in the exit that leads back.
 */
export function useExitWatcher(area: AreaId, live: boolean): (to: AreaId) => void {
  const armed = useRef(new Set<AreaId>())
  const isHere = useIsHere()
  useEffect(() => {
    if (!live) return
    const exits = (armed.current = new Set())
    let isLeaving = false
    async function check(): Promise<void> {
      const mine = myWalker(area)
      if (!mine || isLeaving) return
      const at = walkerPosition(mine, walkTime())
      for (const { to, at: centre, reach } of mapOf(area)?.exits ?? []) {
        if (!petAreas.has(to)) continue
        if (distance(at, centre) > reach) {
          exits.add(to)
        } else if (isLedHere() && exits.delete(to)) {
          isLeaving = true
          if (await takeExit(to, isHere)) return setScene(sceneOfArea(to))
          isLeaving = false
          return
        }
      }
    }
    const timer = setInterval(() => void check(), CHECK_MS)
    return () => {
      clearInterval(timer)
      armed.current = new Set()
    }
  }, [area, live, isHere])
  return useCallback((to) => void armed.current.add(to), [])
}

const LOW = 260

function arrowTo({ x, y }: { x: number; y: number }) {
  if (x > 400) return { name: 'chevronRight' } as const
  if (x < 80) return { name: 'chevronLeft' } as const
  return { name: 'chevronDown', className: y < 200 ? 'is-up' : undefined } as const
}

interface ExitButtonProps {
  area: AreaId
  exit: AreaExit
  arm: (to: AreaId) => void
}

/** Walks there, and through. */
export function ExitButton({ area, exit: { to, at, sign = at }, arm }: ExitButtonProps) {
  const label = EXIT_LABELS[`${area}>${to}`]
  return (
    <div
      className="wld-exit"
      data-low={sign.y > LOW || undefined}
      style={{ translate: placeOnMap(sign), ...cssVars({ at: sign.x / MAP_W }) }}
    >
      <Piece
        title={label}
        onClick={(event) => {
          event.stopPropagation()
          if (!myWalker(area)) return
          arm(to)
          walkTo(at)
        }}
      >
        <Icon size={12} {...arrowTo(at)} />
        {label}
      </Piece>
    </div>
  )
}
