import type { CSSProperties } from 'react'
import {
  GRAPHICS_QUALITY_LABELS,
  type GraphicsChoice,
  resolveGraphicsQuality,
  useGraphicsQuality,
} from '#core/graphics/quality.ts'
import { useSession } from '#core/session/store.ts'
import { useSettingsSaver } from '#core/session/try-save.ts'
import { formatPercent } from '#core/text/amounts.ts'
import { Choices, Field, Slider, Toggle } from '#core/ui/controls/controls.tsx'

/** The table and the sheet of a theme, whatever the present one is. */
const swatch = (table: string, sheet: string) => (
  <span className="theme-swatch" style={{ '--a': table, '--b': sheet } as CSSProperties} />
)
const THEMES = [
  { value: 'dark', label: 'Escuro', art: swatch('#1d131e', '#352736') },
  { value: 'light', label: 'Claro', art: swatch('#f2e5df', '#fefbf7') },
  { value: 'system', label: 'Sistema', art: swatch('#1d131e', '#fefbf7') },
] as const

export function AppearanceSettings() {
  const { theme, fontScale, compactMode } = useSession((s) => s.settings)
  const save = useSettingsSaver()
  return (
    <>
      <div className="card">
        <Field label="Tema">
          <Choices
            choices={THEMES}
            value={theme}
            label="Tema"
            onChange={(chosen) => save({ theme: chosen })}
          />
        </Field>
      </div>
      <div className="card">
        <Field label="Tamanho da fonte">
          <Slider
            value={fontScale}
            min={0.8}
            max={1.4}
            step={0.05}
            format={formatPercent}
            onChange={(value) => save({ fontScale: Math.round(value * 100) / 100 })}
          />
        </Field>
        <Toggle
          checked={compactMode}
          onChange={(on) => save({ compactMode: on })}
          label="Modo compacto"
          description="Mensagens mais densas, sem avatares grandes."
        />
      </div>
      <GraphicsSettings />
    </>
  )
}

const GRAPHICS_NOTES: Record<GraphicsChoice, () => string> = {
  auto: () =>
    `Escolhe sozinho (aqui: ${GRAPHICS_QUALITY_LABELS[resolveGraphicsQuality('auto')]}) e desce se ficar lento.`,
  alto: () => 'Sombras, capim, flores, texturas e luz das tochas. Para PC bom.',
  medio: () => 'Quase tudo, com menos capim e sombras mais simples.',
  baixo: () => 'Sem sombra nem capim, para PC fraco ou navegador junto com a call.',
}
const GRAPHICS_CHOICES = (Object.keys(GRAPHICS_QUALITY_LABELS) as GraphicsChoice[]).map((value) => ({
  value,
  label: GRAPHICS_QUALITY_LABELS[value],
}))

export function GraphicsSettings() {
  const { choice, set } = useGraphicsQuality()
  return (
    <div className="card">
      <Field label="Gráficos do mundo">
        <Choices choices={GRAPHICS_CHOICES} value={choice} label="Gráficos do mundo" onChange={set} />
      </Field>
      <small className="muted">{GRAPHICS_NOTES[choice]()}</small>
    </div>
  )
}
