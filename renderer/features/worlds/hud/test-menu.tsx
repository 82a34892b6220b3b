import { type ReactNode, useState } from 'react'
import { isLocalServer } from '#core/net/local-server.ts'
import { TextInput } from '#core/ui/controls/controls.tsx'
import { Popover } from '#core/ui/layers/popover.tsx'
import { HudButton } from '#core/ui/play/hud.tsx'
import { showToast } from '#core/ui/store.ts'
import { clamp } from '#shared/numbers.ts'
import { FARM_ITEM_IDS, farmItemName, type FarmItemId, FULL_STACK } from '#shared/world/farm/goods/items.ts'
import { FARM_MAX_LEVEL, FARM_MAX_XP, farmXpForLevel } from '#shared/world/farm/levels.ts'
import { TOOL_TIERS } from '#shared/world/farm/tools.ts'
import { formatEspigas } from '../screen/panels/amounts.ts'
import * as farm from '../stores/farm-actions.ts'
import { useFarm } from '../stores/farm.ts'
import './test-menu.css'

type Wish = [label: string, body: object, done: string]

const DAYS: Wish[] = [
  ['Passar um dia', { day: true }, 'Passou um dia de fazenda'],
  ['Montar as obras', { build: true }, 'Obras montadas: quatro hortas, celeiro e estufa'],
  ['Deixar dormir', { night: true, wake: true }, 'A cama deixa dormir agora'],
]

const WORKS: Wish[] = [
  ['Energia e água cheias', { energy: true }, 'Energia e água cheias'],
  ['Crescer as plantas', { grow: true }, 'Tudo pronto para colher'],
  ['Ferreiro pronto', { forgeNow: true }, 'Ferramenta pronta no Ferreiro'],
  ['Limpar o terreno todo', { clearAll: true }, 'Terreno limpo'],
  ['Fazer o mato voltar', { regrow: true }, 'O terreno voltou a crescer'],
  ['Carga no armazém (300)', { charge: 300 }, 'Armazém com 300 de carga'],
  ['Zerar a carga', { charge: 0 }, 'Armazém sem carga'],
  ['Bicho na próxima pedra', { ambush: true }, 'A próxima pedra do fundo (andar 35+) acorda um bicho'],
  ['Chefe volta agora', { boss: true, caveDeep: 40 }, 'O chefe volta agora: o carrinho já leva ao andar 40'],
  ['Arar as hortas', { tillAll: true }, 'Horta arada'],
]

async function ask(body: object, done: string): Promise<void> {
  if (await farm.dev(body)) showToast(done, 'success')
}

function unlockAll(): void {
  void ask(
    { all: true, xp: FARM_MAX_XP, tier: 4, barn: 3, espigas: 100_000, energy: true, caveDeep: 40 },
    'Tudo liberado: nível máximo, irídio, as 6 hortas, pomares, estufa, fábrica, celeiro grande, armazém cheio, botão, enfeites, semeadeira e comedouro automático, a caverna no carrinho e 100 mil Espigas',
  )
}

function setLevel(wanted: number): void {
  const level = clamp(Math.round(wanted) || 1, 1, FARM_MAX_LEVEL)
  void ask({ xp: farmXpForLevel(level), energy: true }, `Nível ${level} de fazendeiro`)
}

/** Brings the farm into states that take weeks to reach. Only a server on this computer does that. */
export function FarmTestMenu() {
  const state = useFarm(({ s, vis }) => (vis ? null : s))
  const [anchor, setAnchor] = useState<Element | null>(null)
  const [isArmed, setArmed] = useState(false)
  if (!state || !isLocalServer()) return null
  const { level, fDay, tools, espigas } = state

  function reset(): void {
    setArmed(!isArmed)
    if (isArmed) void ask({ reset: true }, 'Fazenda recomeçada')
  }
  return (
    <>
      <HudButton
        title="Menu de teste (só no servidor local)"
        aria-haspopup="dialog"
        aria-expanded={anchor !== null}
        onClick={({ currentTarget }) => setAnchor(anchor ? null : currentTarget)}
      >
        Teste
      </HudButton>
      {anchor && (
        <Popover
          anchor={anchor}
          label="Menu de teste da fazenda"
          className="farm-test"
          onClose={() => setAnchor(null)}
        >
          <h3>Menu de teste</h3>
          <div>
            <Act main onClick={unlockAll}>
              Liberar tudo
            </Act>
            <Wishes wishes={[...DAYS, ['Dia +6', { fDay: fDay + 6 }, 'Dia da fazenda +6']]} />
          </div>
          <NumberRow
            label={`Nível (${level})`}
            max={FARM_MAX_LEVEL}
            placeholder={String(level)}
            onSet={(text) => setLevel(Number(text))}
          >
            <Act onClick={() => setLevel(level + 1)}>+1</Act>
          </NumberRow>
          <div role="group" aria-label="Ferramentas">
            <span>Ferramentas</span>
            {TOOL_TIERS.map((name, tier) => (
              <Act
                key={name}
                main={tier === tools.foice}
                onClick={() => void ask({ tier, energy: true }, `Ferramentas de ${name.toLowerCase()}`)}
              >
                {name}
              </Act>
            ))}
          </div>
          <GiveRow />
          <NumberRow
            label={`Espigas (${formatEspigas(espigas)})`}
            min={0}
            onSet={(text) => void ask({ espigas: Number(text) }, `${text} Espigas`)}
          />
          <div>
            <Wishes wishes={WORKS} />
            <Act danger={isArmed} onClick={reset}>
              {isArmed ? 'Clique de novo: zera tudo' : 'Recomeçar a fazenda'}
            </Act>
          </div>
        </Popover>
      )}
    </>
  )
}

interface ActProps {
  main?: boolean
  danger?: boolean
  onClick: () => void
  children: ReactNode
}

const Act = ({ main, danger, onClick, children }: ActProps) => (
  <button
    type="button"
    className={`btn sm ${danger ? 'danger' : main ? '' : 'secondary'}`.trimEnd()}
    onClick={onClick}
  >
    {children}
  </button>
)

const Wishes = ({ wishes }: { wishes: Wish[] }) =>
  wishes.map(([label, body, done]) => (
    <Act key={label} onClick={() => void ask(body, done)}>
      {label}
    </Act>
  ))

interface NumberRowProps {
  label: string
  min?: number
  max?: number
  placeholder?: string
  /** Not called while the field is empty. */
  onSet: (text: string) => void
  children?: ReactNode
}

function NumberRow({ label, min = 1, max, placeholder, onSet, children }: NumberRowProps) {
  const [text, setText] = useState('')
  return (
    <form
      noValidate
      onSubmit={(event) => {
        event.preventDefault()
        if (text) onSet(text)
      }}
    >
      <span>{label}</span>
      <TextInput
        type="number"
        aria-label={label}
        {...{ min, max, placeholder }}
        value={text}
        onChange={(event) => setText(event.currentTarget.value)}
      />
      <button type="submit" className="btn sm secondary">
        Pôr
      </button>
      {children}
    </form>
  )
}

function GiveRow() {
  const [id, setId] = useState<FarmItemId>('madeira')
  const [count, setCount] = useState('20')
  const give = () => {
    const n = clamp(Number(count) || 1, 1, FULL_STACK)
    void ask({ give: { id, n } }, `${farmItemName(id)} na bolsa`)
  }
  return (
    <div role="group" aria-label="Dar item">
      <span>Dar item</span>
      <select
        className="input"
        aria-label="Item"
        value={id}
        onChange={(event) => setId(event.currentTarget.value as FarmItemId)}
      >
        {FARM_ITEM_IDS.map((item) => (
          <option key={item} value={item}>
            {farmItemName(item)}
          </option>
        ))}
      </select>
      <TextInput
        type="number"
        aria-label="Quantos"
        min={1}
        max={FULL_STACK}
        value={count}
        onChange={(event) => setCount(event.currentTarget.value)}
      />
      <Act onClick={give}>Dar</Act>
    </div>
  )
}
