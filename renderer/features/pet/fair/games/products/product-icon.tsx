import { memo, useId } from 'react'
import { Dot, Oval } from '#art/kit/index.ts'
import { FOOD } from './food.tsx'
import { GARDEN_AND_TOYS } from './garden.tsx'
import { MAGIC } from './magic.tsx'
import type { ProductDrawing } from './paint.tsx'
import type { ProductId } from './products.ts'

const PRODUCT_ART: Record<ProductId, ProductDrawing> = { ...FOOD, ...MAGIC, ...GARDEN_AND_TOYS }

interface StallProductIconProps {
  id: string
  size?: number
  className?: string
}

/** An unknown one is a grey disc. */
export const StallProductIcon = memo(function StallProductIcon({
  id,
  size = 48,
  className,
}: StallProductIconProps) {
  const p = `p${useId()}`
  const draw = Object.hasOwn(PRODUCT_ART, id) ? PRODUCT_ART[id as ProductId] : undefined
  return (
    <svg aria-hidden className={className} width={size} height={size} viewBox="0 0 64 64">
      <Oval x={32} y={58.5} rx={17} ry={3} fill="#0f172a" o={0.2} />
      {draw ? draw(p) : <Dot x={32} y={32} r={20} fill="#94a3b8" />}
    </svg>
  )
})
