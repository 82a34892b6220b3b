import { type KeyboardEvent, useState } from 'react'
import { CheckBox } from '#core/ui/controls/check-box.tsx'
import { Slider, TextInput } from '#core/ui/controls/controls.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { centredSquare, type Crop, wholeOf } from './crop.ts'
import { CropStage } from './crop-stage.tsx'
import { type Caption, captionSize, type Stroke } from './render-sticker.ts'
import { StickerPreview } from './sticker-preview.tsx'

/** A picture and what the user made of it. */
export interface Composition {
  picture: ImageBitmap
  crop: Crop
  round: boolean
  strokes: Stroke[]
  captions: Caption[]
}

const STICKER_COLORS = ['#ffffff', '#111111', '#ff4d6d', '#ffc857', '#35e0c2', '#4cc9f0', '#9b4dca']
const CAPTION_MAX = 40

type Tool = 'crop' | 'text' | 'draw'
const TOOLS: { tool: Tool; label: string; icon: IconName; hint: string }[] = [
  {
    tool: 'crop',
    label: 'Recortar',
    icon: 'crop',
    hint: 'Arraste a caixa para escolher o pedaço da imagem; puxe os cantos para mudar o tamanho.',
  },
  { tool: 'text', label: 'Texto', icon: 'type', hint: 'Arraste os textos para mudar de lugar.' },
  {
    tool: 'draw',
    label: 'Rabiscar',
    icon: 'pencil',
    hint: 'Desenhe por cima com o mouse. Textos também podem ser arrastados.',
  },
]

interface WorkbenchProps {
  work: Composition
  onChange: (change: (work: Composition | null) => Composition | null) => void
  isAvatar: boolean
}

/** The picture with its tools. */
export function Workbench({ work, onChange, isAvatar }: WorkbenchProps) {
  const [chosen, setChosen] = useState<{ tool: Tool; of: ImageBitmap }>({ tool: 'crop', of: work.picture })
  const [color, setColor] = useState(STICKER_COLORS[0]!)
  const [size, setSize] = useState(0.025)
  const [text, setText] = useState('')
  // Another picture starts with being cropped.
  const tool = chosen.of === work.picture ? chosen.tool : 'crop'
  const { picture, crop, round, strokes, captions } = work
  const edit = (change: (now: Composition) => Partial<Composition>) =>
    onChange((now) => now && { ...now, ...change(now) })

  const undo = () =>
    edit((now) =>
      now.captions.length && (tool === 'text' || !now.strokes.length)
        ? { captions: now.captions.slice(0, -1) }
        : { strokes: now.strokes.slice(0, -1) },
    )
  const addCaption = () => {
    const trimmed = text.trim()
    if (!trimmed) return
    const caption = { id: Date.now(), text: trimmed, color, size: captionSize(trimmed), x: 0.5, y: 0.82 }
    edit((now) => ({ captions: [...now.captions, caption] }))
    setText('')
  }
  return (
    <div
      className="sticker-bench"
      // Whoever goes on to save means the text that is still in its field, too.
      onBlur={({ relatedTarget }) => tool === 'text' && relatedTarget?.closest('.modal-foot') && addCaption()}
    >
      <div className="sticker-tools">
        {TOOLS.map((entry) => (
          <button
            key={entry.tool}
            type="button"
            className="btn secondary sm"
            aria-pressed={entry.tool === tool}
            onClick={() => setChosen({ tool: entry.tool, of: picture })}
          >
            <Icon name={entry.icon} size={16} />
            {entry.label}
          </button>
        ))}
        <IconButton
          icon="undo"
          label="Desfazer"
          disabled={!strokes.length && !captions.length}
          onClick={undo}
        />
      </div>
      <div className="sticker-stage">
        {tool === 'crop' ? (
          <CropStage
            picture={picture}
            crop={crop}
            onChange={(next) => edit(() => ({ crop: next }))}
            round={round || isAvatar}
            square={isAvatar}
          />
        ) : (
          <StickerPreview
            picture={picture}
            crop={crop}
            round={round}
            strokes={strokes}
            captions={captions}
            pen={tool === 'draw' ? { color, size } : undefined}
            onStrokes={(change) => edit((now) => ({ strokes: change(now.strokes) }))}
            onCaptions={(change) => edit((now) => ({ captions: change(now.captions) }))}
          />
        )}
      </div>
      {tool === 'crop' && !isAvatar && (
        <div className="sticker-options">
          <CheckBox checked={round} onChange={(on) => edit(() => ({ round: on }))}>
            Recorte redondo
          </CheckBox>
          <button
            type="button"
            className="btn secondary sm"
            onClick={() => edit((now) => ({ crop: centredSquare(now.crop) }))}
          >
            Deixar quadrado
          </button>
          <button
            type="button"
            className="btn secondary sm"
            onClick={() => edit(() => ({ crop: wholeOf(picture) }))}
          >
            Imagem inteira
          </button>
        </div>
      )}
      {tool !== 'crop' && <ColorRow value={color} onChange={setColor} />}
      {tool === 'draw' && (
        <Slider label="Espessura" value={size} min={0.008} max={0.08} step={0.004} onChange={setSize} />
      )}
      {tool === 'text' && <CaptionForm text={text} onText={setText} onAdd={addCaption} />}
      <small className="muted">{TOOLS.find((entry) => entry.tool === tool)!.hint}</small>
    </div>
  )
}

function ColorRow({ value, onChange }: { value: string; onChange: (color: string) => void }) {
  return (
    <div className="sticker-colors">
      {STICKER_COLORS.map((color) => (
        <button
          key={color}
          type="button"
          title={color}
          aria-label={color}
          aria-pressed={color === value}
          style={{ background: color }}
          onClick={() => onChange(color)}
        />
      ))}
    </div>
  )
}

interface CaptionFormProps {
  text: string
  onText: (text: string) => void
  onAdd: () => void
}

function CaptionForm({ text, onText, onAdd }: CaptionFormProps) {
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== 'Enter' || event.nativeEvent.isComposing) return
    event.preventDefault()
    onAdd()
  }
  return (
    <div className="sticker-caption">
      <TextInput
        autoFocus
        value={text}
        maxLength={CAPTION_MAX}
        placeholder="Escreva e aperte Enter"
        onChange={(event) => onText(event.currentTarget.value)}
        onKeyDown={onKeyDown}
      />
      <button type="button" className="btn secondary" disabled={!text.trim()} onClick={onAdd}>
        Adicionar
      </button>
    </div>
  )
}
