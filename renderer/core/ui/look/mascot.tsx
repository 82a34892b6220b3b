import { MASCOT_RULES, MASCOT_SVG } from '#shared/art/mascot.ts'
import './mascot.css'

export type MascotMood = 'feliz' | 'dormindo' | 'falando' | 'surpreso' | 'acenando' | 'triste'

interface MascotProps {
  mood?: MascotMood
  size?: number
  animated?: boolean
  className?: string
}

const drawings = new Map<MascotMood, { __html: string }>()

function drawing(mood: MascotMood): { __html: string } {
  let found = drawings.get(mood)
  if (!found) {
    found = { __html: MASCOT_SVG.replace('class="mascote"', `class="mascote m-${mood}"`) }
    drawings.set(mood, found)
  }
  return found
}

export function Mascot({ mood = 'feliz', size = 160, animated = true, className = '' }: MascotProps) {
  const classes = ['mascot', animated && 'animated', className].filter(Boolean).join(' ')
  return (
    <>
      {/* With href and precedence the page gets these rules once, however many mascots it shows. */}
      <style href="mascot" precedence="default">
        {MASCOT_RULES}
      </style>
      <div
        className={classes}
        style={{ width: size }}
        aria-hidden="true"
        dangerouslySetInnerHTML={drawing(mood)}
      />
    </>
  )
}
