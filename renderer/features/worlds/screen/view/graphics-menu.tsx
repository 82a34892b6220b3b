import { useState } from 'react'
import {
  GRAPHICS_QUALITY_LABELS,
  type GraphicsChoice,
  type GraphicsLevel,
  useGraphicsQuality,
} from '#core/graphics/quality.ts'
import { arrowKeys } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Popover } from '#core/ui/layers/popover.tsx'
import { HudButton } from '#core/ui/play/hud.tsx'
import './camera-buttons.css'

const LABEL = 'Qualidade dos gráficos'

const hintsWith = (lights: string): [GraphicsChoice, string][] => [
  ['auto', 'Escolhe sozinho e desce se ficar lento'],
  ['alto', `Sombras, capim, flores e luz ${lights}`],
  ['medio', 'Quase tudo, com menos capim'],
  ['baixo', 'Sem sombra nem capim: PC fraco ou navegador'],
]

interface GraphicsMenuProps {
  /** Whose light the best level shows: "das lanternas". */
  lights: string
  /** What is drawn now. */
  level: GraphicsLevel
  onChoose: (choice: GraphicsChoice) => void
}

export function GraphicsMenu({ lights, level, onChoose }: GraphicsMenuProps) {
  const choice = useGraphicsQuality(({ choice }) => choice)
  const [anchor, setAnchor] = useState<Element | null>(null)
  const now = GRAPHICS_QUALITY_LABELS[level]
  return (
    <>
      <HudButton
        className="graphics-button"
        title={`${LABEL} (também em Configurações, Aparência)`}
        aria-haspopup="dialog"
        aria-expanded={anchor !== null}
        onClick={({ currentTarget }) => setAnchor(anchor ? null : currentTarget)}
      >
        <Icon name="sparkle" size={16} />
        <span>
          Gráficos: {GRAPHICS_QUALITY_LABELS[choice]}
          {choice === 'auto' && ` (${now})`}
        </span>
      </HudButton>
      {anchor && (
        <Popover anchor={anchor} align="end" label={LABEL} onClose={() => setAnchor(null)}>
          <div
            className="graphics-choices"
            role="radiogroup"
            aria-label={LABEL}
            onKeyDown={(event) => arrowKeys(event, '[role=radio]', false)}
          >
            {hintsWith(lights).map(([id, hint]) => (
              <button
                key={id}
                type="button"
                role="radio"
                aria-checked={id === choice}
                tabIndex={id === choice ? 0 : -1}
                onClick={() => {
                  setAnchor(null)
                  onChoose(id)
                }}
              >
                <b>
                  {GRAPHICS_QUALITY_LABELS[id]}
                  {id === 'auto' && ` (agora: ${now})`}
                </b>
                <small>{hint}</small>
              </button>
            ))}
          </div>
        </Popover>
      )}
    </>
  )
}
