import type { SVGAttributes } from 'react'

interface LetteringProps extends SVGAttributes<SVGTextElement> {
  size: number
  weight: number
  children: string
}

/** Centred on `x`, standing on `y`. It names its font, since the room's photo has none of the page's. */
export function Lettering({ size, weight, ...text }: LetteringProps) {
  return (
    <text
      textAnchor="middle"
      fontFamily="system-ui, sans-serif"
      fontSize={size}
      fontWeight={weight}
      {...text}
    />
  )
}
