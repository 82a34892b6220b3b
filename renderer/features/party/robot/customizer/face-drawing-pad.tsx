import { type PointerEvent, useEffect, useRef, useState } from 'react'
import { paintInSight } from '#core/graphics/pictures.ts'
import { CheckBox } from '#core/ui/controls/check-box.tsx'
import { SegmentedChoice } from '#core/ui/play/pieces.tsx'
import {
  emptyRobotFace,
  faceCellChar,
  faceCellColor,
  ROBOT_FACE_COLORS,
  ROBOT_FACE_COLUMNS as COLUMNS,
  ROBOT_FACE_ROWS as ROWS,
} from '#shared/party/robots.ts'
import { OptionChips } from './options.tsx'

const CELL_PX = 8
const TOOLS = ['Lápis', 'Borracha', 'Balde'] as const
const COLOR_NAMES = [
  'Ciano',
  'Amarelo',
  'Verde água',
  'Rosa',
  'Branco',
  'Laranja',
  'Lima',
  'Lavanda',
  'Vermelho',
  'Azul',
  'Algodão doce',
  'Cinza',
]

function floodFill(cells: string[], start: number, char: string): void {
  const replaced = cells[start]
  const open = replaced === char ? [] : [start]
  for (const cell of open) {
    if (cells[cell] !== replaced) continue
    cells[cell] = char
    open.push(cell - COLUMNS, cell + COLUMNS)
    if (cell % COLUMNS > 0) open.push(cell - 1)
    if (cell % COLUMNS < COLUMNS - 1) open.push(cell + 1)
  }
}

function paintPad(pen: CanvasRenderingContext2D, cells: string[]): void {
  pen.fillStyle = '#0d0f17'
  pen.fillRect(0, 0, COLUMNS * CELL_PX, ROWS * CELL_PX)
  cells.forEach((char, cell) => {
    pen.fillStyle = ROBOT_FACE_COLORS[faceCellColor(char)] ?? 'rgba(255,255,255,.05)'
    pen.fillRect(
      (cell % COLUMNS) * CELL_PX + 1,
      Math.floor(cell / COLUMNS) * CELL_PX + 1,
      CELL_PX - 2,
      CELL_PX - 2,
    )
  })
}

/** The cells from one to another, without the first. A quick mouse reports only some of those that it crosses. */
function cellsBetween(from: number, to: number): number[] {
  const [x, y] = [from % COLUMNS, Math.floor(from / COLUMNS)]
  const [dx, dy] = [(to % COLUMNS) - x, Math.floor(to / COLUMNS) - y]
  const steps = Math.max(Math.abs(dx), Math.abs(dy))
  return Array.from({ length: steps }, (_, at) => {
    const share = (at + 1) / steps
    return Math.round(y + dy * share) * COLUMNS + Math.round(x + dx * share)
  })
}

function cellUnder({ currentTarget, clientX, clientY }: PointerEvent): number | null {
  const { left, top, width, height } = currentTarget.getBoundingClientRect()
  const column = Math.floor(((clientX - left) / width) * COLUMNS)
  const row = Math.floor(((clientY - top) / height) * ROWS)
  return column >= 0 && column < COLUMNS && row >= 0 && row < ROWS ? row * COLUMNS + column : null
}

interface PadProps {
  value: string
  /** The drawing shows in place of the eyes. */
  on: boolean
  onToggle: (on: boolean) => void
  /** At the end of each stroke. */
  onChange: (code: string) => void
}

export function FaceDrawingPad({ value, on, onToggle, onChange }: PadProps) {
  const [tool, setTool] = useState<(typeof TOOLS)[number]>('Lápis')
  const [color, setColor] = useState(0)
  const canvas = useRef<HTMLCanvasElement>(null)
  const cells = useRef<string[]>([])
  /** Where the stroke has come to; null between strokes. */
  const stroke = useRef<number>(null)
  const erasing = tool === 'Borracha'

  useEffect(() => {
    cells.current = value.split('')
    paintInSight(canvas.current!, (pen) => paintPad(pen, cells.current))
  }, [value])

  function apply(...touched: number[]): void {
    const char = faceCellChar(erasing ? -1 : color)
    for (const cell of touched)
      if (tool === 'Balde') floodFill(cells.current, cell, char)
      else cells.current[cell] = char
    paintInSight(canvas.current!, (pen) => paintPad(pen, cells.current))
  }
  const commit = () => onChange(cells.current.join(''))

  function press(event: PointerEvent): void {
    const cell = cellUnder(event)
    if (cell === null || event.button !== 0) return
    event.currentTarget.setPointerCapture(event.pointerId)
    apply(cell)
    if (tool === 'Balde') commit()
    else stroke.current = cell
  }
  function move(event: PointerEvent): void {
    const cell = cellUnder(event)
    if (cell === null || stroke.current === null) return
    apply(...cellsBetween(stroke.current, cell))
    stroke.current = cell
  }
  function release(): void {
    if (stroke.current !== null) commit()
    stroke.current = null
  }
  function pickColor(index: number): void {
    setColor(index)
    if (erasing) setTool('Lápis')
  }

  return (
    <div className="face-pad">
      <canvas
        ref={canvas}
        width={COLUMNS * CELL_PX}
        height={ROWS * CELL_PX}
        aria-label="Tela do rosto"
        onPointerDown={press}
        onPointerMove={move}
        onPointerUp={release}
        onPointerCancel={release}
      />
      <OptionChips
        label="Cor do desenho"
        list={COLOR_NAMES}
        tones={ROBOT_FACE_COLORS}
        value={erasing ? null : color}
        onPick={pickColor}
      />
      <div className="face-pad-tools">
        <SegmentedChoice label="Ferramenta" options={TOOLS} value={tool} onChange={setTool} />
        <button type="button" className="btn secondary" onClick={() => onChange(emptyRobotFace())}>
          Limpar
        </button>
      </div>
      <CheckBox checked={on} onChange={onToggle}>
        Usar meu desenho no lugar dos olhos
      </CheckBox>
    </div>
  )
}
