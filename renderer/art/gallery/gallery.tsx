import { StrictMode, useState } from 'react'
import { createRoot } from 'react-dom/client'
import { FURNITURE } from '#shared/pet/furniture/catalog.ts'
import { FurnitureThumb } from '../room/thumb.tsx'
import { ROOM_SAMPLES } from './room-samples.tsx'
import { ACCESSORY_SAMPLES, BACK_SAMPLES, PET_SAMPLES, TOOL_SAMPLES, type Samples } from './samples.tsx'
import './gallery.css'

const FURNITURE_SAMPLES: Samples = Object.fromEntries(
  FURNITURE.flatMap(({ id, slot, variants }) =>
    variants.map((variant) => [
      `${slot} ${id} ${variant.id}`,
      (size: number) => <FurnitureThumb slot={slot} item={id} variant={variant.id} size={size} />,
    ]),
  ),
)

const SHELVES = {
  Mascotes: PET_SAMPLES,
  'De costas': BACK_SAMPLES,
  Acessórios: ACCESSORY_SAMPLES,
  Ferramentas: TOOL_SAMPLES,
  Móveis: FURNITURE_SAMPLES,
  Quartos: ROOM_SAMPLES,
}
type Shelf = keyof typeof SHELVES

const LARGE = 200
const THUMBNAIL = 48

function showLight(light: boolean): void {
  document.documentElement.dataset.theme = light ? 'light' : 'dark'
}

function Gallery() {
  const [shelf, setShelf] = useState<Shelf>('Mascotes')
  const [search, setSearch] = useState('')
  const shown = Object.entries(SHELVES[shelf]).filter(([label]) => label.includes(search))
  return (
    <div className="art-gallery">
      <header>
        <select
          aria-label="Desenhos"
          value={shelf}
          onChange={(event) => setShelf(event.target.value as Shelf)}
        >
          {Object.keys(SHELVES).map((name) => (
            <option key={name}>{name}</option>
          ))}
        </select>
        <input
          type="search"
          placeholder="Buscar"
          value={search}
          onChange={(event) => setSearch(event.target.value)}
        />
        <label>
          <input type="checkbox" onChange={(event) => showLight(event.target.checked)} /> Tema claro
        </label>
      </header>
      <main data-shelf={shelf}>
        {shown.map(([label, draw]) => (
          <figure key={label}>
            {draw(LARGE)}
            {shelf !== 'Quartos' && draw(THUMBNAIL)}
            <figcaption>{label}</figcaption>
          </figure>
        ))}
      </main>
    </div>
  )
}

createRoot(document.getElementById('root')!).render(
  <StrictMode>
    <Gallery />
  </StrictMode>,
)
