/*
 * Finds the drawing for an item id in a map that is filled once, as the module loads, and frames
 * it as a labelled image.
 */
import { type ReactNode, useId } from 'react'
import { ELEMENTS } from '#shared/battle/elements.ts'
import { FOUND_ITEMS, stoneItemId } from '#shared/pet/found-items.ts'
import { ArtSvg } from '../kit/art-svg.tsx'
import { ElementStoneArt } from './element-stone.tsx'
import { FOUND_THINGS } from './found-things.tsx'
import './mail-art.css'

const MAIL_ART = new Map<string, (g: string) => ReactNode>(Object.entries(FOUND_THINGS))
// Each function keeps its own `type`, so one component serves all the stones.
for (const type of ELEMENTS) MAIL_ART.set(stoneItemId(type), (g) => <ElementStoneArt g={g} type={type} />)

/** A small thing that is pinned to a letter. Nothing for one without a drawing. */
export function MailArt({ id, size = 64, late }: { id: string; size?: number; late?: boolean }) {
  // Stays above the early return, as hooks must run in the same order on each render. It keeps
  // gradient ids apart between copies.
  const uid = useId()
  const draw = MAIL_ART.get(id)
  if (!draw) return null
  const name = FOUND_ITEMS.find((item) => item.id === id)?.name
  return (
    <ArtSvg
      className="mail-art"
      viewBox="0 0 64 64"
      width={size}
      height={size}
      late={late}
      role="img"
      aria-hidden={false}
      aria-label={name}
    >
      {draw(uid)}
    </ArtSvg>
  )
}
