import { type ReactNode, useEffect } from 'react'
import { arrowKeys } from '#core/ui/controls/controls.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { isKeyFor } from '#core/ui/layers/keyboard.ts'
import { ART_PALETTE, BRUSH_SIZES } from '#shared/call-games/drawing.ts'
import { COLOR_NAMES } from './color-names.ts'
import { type ToolName, type ToolStore, useBoardTool } from './tools.ts'
import './board-toolbar.css'

/** `path`: a line on 24 × 24 units. */
const TOOLS: { id: ToolName; name: string; key: string; path: string }[] = [
  {
    id: 'pen',
    name: 'Lápis',
    key: 'B',
    path: 'M3 21l1.5-5.5L16.5 3.5a2.8 2.8 0 0 1 4 4L8.5 19.5zM14.5 5.5l4 4',
  },
  {
    id: 'eraser',
    name: 'Borracha',
    key: 'E',
    path: 'M21 21H8l-4.5-4.5a2 2 0 0 1 0-2.8L13 4a2 2 0 0 1 2.8 0l4.7 4.7a2 2 0 0 1 0 2.8L11 21M7 10l7.5 7.5',
  },
  {
    id: 'fill',
    name: 'Balde de tinta',
    key: 'G',
    path: 'M7 2l11 10-7 7a2 2 0 0 1-2.8 0L3 13.8A2 2 0 0 1 3 11l6.5-6.5M2.5 12H18M20 16c-1 1.5-2 2.7-2 3.8a2 2 0 0 0 4 0c0-1.1-1-2.3-2-3.8',
  },
  { id: 'line', name: 'Linha reta', key: 'L', path: 'M4 20L20 4' },
  { id: 'rect', name: 'Retângulo', key: 'R', path: 'M3 5h18v14H3z' },
  { id: 'oval', name: 'Círculo', key: 'O', path: 'M21 12a9 9 0 1 1-18 0a9 9 0 1 1 18 0' },
  {
    id: 'pick',
    name: 'Conta-gotas',
    key: 'I',
    path: 'M3 21l1.5-1.5v-3L13 8M4.5 19.5h3L16 11M11.5 6.5l6 6M14 7l3.5-3.5a2.1 2.1 0 0 1 3 3L17 10',
  },
]

const dotSize = (width: number) => Math.min(26, 4 + 0.55 * width)

export interface BoardToolbarProps {
  onUndo?: () => void
  /** Buttons after its own. */
  extra?: ReactNode
  /** Whether the keyboard picks tools and undoes. */
  keys?: boolean
  tool?: ToolStore
}

export function BoardToolbar({
  onUndo,
  extra,
  keys = true,
  tool: useTool = useBoardTool,
}: BoardToolbarProps) {
  const { c: color, w: width, t: chosen } = useTool()
  useToolKeys(keys, useTool, onUndo)
  const isOwnColor = !ART_PALETTE.some((listed) => listed === color)
  const chooseColor = (c: string) =>
    useTool.setState(({ t }) => ({ c, t: t === 'eraser' || t === 'pick' ? 'pen' : t }))

  return (
    <div className="board-toolbar">
      <Group label="Ferramenta">
        {TOOLS.map(({ id, name, key, path }) => (
          <Option
            key={id}
            title={`${name} (${key})`}
            on={id === chosen}
            choose={() => useTool.setState({ t: id })}
          >
            <svg width="18" height="18" viewBox="0 0 24 24" aria-hidden="true">
              <path d={path} />
            </svg>
          </Option>
        ))}
      </Group>
      <div className="board-colors">
        <Group label="Cor">
          {ART_PALETTE.map((listed, at) => (
            <Option
              key={listed}
              title={COLOR_NAMES[listed]}
              on={listed === color}
              tabStop={isOwnColor && at === 0}
              background={listed}
              choose={() => chooseColor(listed)}
            />
          ))}
        </Group>
        <label
          className="own-color"
          title="Outra cor"
          data-on={isOwnColor || undefined}
          style={isOwnColor ? { background: color } : undefined}
        >
          <input
            type="color"
            aria-label="Escolher outra cor"
            value={color}
            onChange={({ target }) => chooseColor(target.value)}
          />
        </label>
      </div>
      <Group label="Grossura">
        {BRUSH_SIZES.map((w) => (
          <Option key={w} title={`Grossura ${w}`} on={w === width} choose={() => useTool.setState({ w })}>
            <i style={{ width: dotSize(w), background: color }} />
          </Option>
        ))}
      </Group>
      {(onUndo || extra) && (
        <div className="board-extras">
          {onUndo && (
            <IconButton icon="undo" size={18} label="Desfazer (Ctrl + Z)" onClick={() => onUndo()} />
          )}
          {extra}
        </div>
      )}
    </div>
  )
}

function Group({ label, children }: { label: string; children: ReactNode }) {
  return (
    <div role="radiogroup" aria-label={label} onKeyDown={(event) => arrowKeys(event, '[role=radio]')}>
      {children}
    </div>
  )
}

interface OptionProps {
  title: string
  on: boolean
  /** Tab stops here though it is not the chosen one. */
  tabStop?: boolean
  background?: string
  choose: () => void
  children?: ReactNode
}

function Option({ title, on, tabStop, background, choose, children }: OptionProps) {
  return (
    <button
      type="button"
      role="radio"
      title={title}
      aria-label={title}
      aria-checked={on}
      tabIndex={on || tabStop ? 0 : -1}
      style={{ background }}
      onClick={choose}
    >
      {children}
    </button>
  )
}

function useToolKeys(enabled: boolean, tool: ToolStore, onUndo?: () => void): void {
  useEffect(() => {
    if (!enabled) return
    function onKeyDown(event: KeyboardEvent): void {
      if (!isKeyFor(document.querySelector('.board-toolbar'), event) || event.altKey) return
      const letter = event.key.toUpperCase()
      if (!event.ctrlKey && !event.metaKey) {
        const named = TOOLS.find(({ key }) => key === letter)
        if (named) tool.setState({ t: named.id })
      } else if (letter === 'Z' && onUndo) {
        event.preventDefault()
        onUndo()
      }
    }
    addEventListener('keydown', onKeyDown)
    return () => removeEventListener('keydown', onKeyDown)
  }, [enabled, tool, onUndo])
}
