import { type MouseEvent, type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react'
import { paintInSight } from '#core/graphics/pictures.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { hasKeyboard } from '#core/ui/layers/keyboard.ts'
import { KeyCap } from '#core/ui/play/pieces.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import { showToast } from '#core/ui/store.ts'
import { clamp } from '#shared/numbers.ts'
import type { BuildRequest as Placement } from '#shared/protocol/requests/farm.ts'
import { BUILD_MOVE_COST, BUILDINGS, type PlacedBuild } from '#shared/world/farm/land/buildings.ts'
import { buildSize, buildTiles } from '#shared/world/farm/land/footprints.ts'
import { FARM_COLS, FARM_ROWS, tileIndex } from '#shared/world/farm/land/grid.ts'
import { checkBuildPlace } from '#shared/world/farm/land/placement.ts'
import { walkerNow } from '../../screen/entry/start-world.ts'
import { FarmSheet } from '../../screen/panels/farm-sheet.tsx'
import { playBlockedSound, playFanfareSound } from '../../sounds/farm-sounds.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import { drawPlan, PLAN_HEIGHT, PLAN_LEGEND, PLAN_WIDTH, type Plan } from './plan-drawing.ts'
import { MoveBuildPanel, WaitingBuilds } from './planner-lists.tsx'
import './planner.css'

interface Tile {
  column: number
  row: number
}

function tileUnder({ currentTarget, clientX, clientY }: MouseEvent): Tile {
  const { left, top, width, height } = currentTarget.getBoundingClientRect()
  return {
    column: Math.floor(((clientX - left) / width) * FARM_COLS),
    row: Math.floor(((clientY - top) / height) * FARM_ROWS),
  }
}

type Rotation = Placement['r']

const isSamePlace = (a: PlacedBuild, b: PlacedBuild) => a.x === b.x && a.y === b.y && a.r === b.r

function refuse(text: string): void {
  playBlockedSound()
  showToast(text, 'error')
}

/** The farm from above: what waits gets a place, or what stands moves for a fee. */
export function BuildPlanner({ onClose }: { onClose: () => void }) {
  const kits = useFarm(({ s }) => s?.kits)
  const espigas = useFarm(({ s }) => s?.espigas ?? 0)
  const layout = useFarm(({ l }) => l)
  const isMoving = useFarm(({ bm }) => bm)
  const [wanted, setWanted] = useState(() => useFarm.getState().bk)
  const [chosenAt, setChosenAt] = useState<number | null>(null)
  const [rotation, setRotation] = useState<Rotation>(0)
  const [pointer, setPointer] = useState<Tile | null>(null)
  const [marked, setMarked] = useState<Placement | null>(null)
  const table = useRef<HTMLDivElement>(null)
  const { busy, submit } = useSubmit()
  // It stands still while a dialog is open.
  const [pet] = useState(() => walkerNow('fazenda'))
  if (!kits) return null

  const chosen = chosenAt === null ? null : layout.builds[chosenAt]
  // Its last copy may just have found its place.
  const waiting = wanted && kits.includes(wanted) ? wanted : (kits[0] ?? null)
  const kind = isMoving ? (chosen?.k ?? null) : waiting

  function placeAt({ column, row }: Tile): Placement | null {
    if (!kind) return null
    const { w, h } = buildSize(kind, rotation)
    return {
      k: kind,
      x: clamp(column - Math.floor(w / 2), 0, FARM_COLS - w),
      y: clamp(row - Math.floor(h / 2), 0, FARM_ROWS - h),
      r: rotation,
    }
  }
  function problemOf(place: PlacedBuild | null): string | null {
    if (!place) return null
    if (chosen && isSamePlace(place, chosen)) return 'A obra já está aí: escolha outro lugar ou gire'
    return checkBuildPlace(place, { ...layout, builds: layout.builds.filter((build) => build !== chosen) })
  }
  const standingAt = ({ column, row }: Tile) =>
    layout.builds.findIndex((build) => buildTiles(build).includes(tileIndex(column, row)))

  const candidate = marked ?? (pointer && placeAt(pointer))
  const problem = problemOf(candidate)
  const isShort = isMoving && espigas < BUILD_MOVE_COST
  const pointed = isMoving && !chosen && pointer ? layout.builds[standingAt(pointer)] : null

  function turn(): void {
    const next = ((rotation + 1) % 4) as Rotation
    setRotation(next)
    setMarked(marked && { ...marked, r: next })
  }
  function forget(): void {
    setMarked(null)
    setChosenAt(null)
  }
  function onClick(event: MouseEvent): void {
    const tile = tileUnder(event)
    if (isMoving && !chosen) {
      const at = standingAt(tile)
      if (at < 0) return
      setChosenAt(at)
      return setRotation(layout.builds[at].r as Rotation)
    }
    if (marked) return setMarked(null)
    const place = placeAt(tile)
    const why = problemOf(place)
    if (why) refuse(why)
    else setMarked(place)
  }
  async function confirm(): Promise<void> {
    if (!marked || busy) return
    if (problem) return refuse(problem)
    const name = BUILDINGS[marked.k].name.toLowerCase()
    await submit(async () => {
      const answer = await (chosenAt === null
        ? farm.build(marked)
        : farm.moveBuild(chosen?.at ?? chosenAt, marked))
      if (farm.isRefused(answer)) return answer.err && refuse(answer.err)
      playFanfareSound()
      const text = chosen
        ? `Mudança feita: ${name} no lugar novo (${BUILD_MOVE_COST} Espigas)`
        : `Obra pronta: ${name} no lugar!`
      showToast(text, 'success')
      forget()
    })
  }

  return (
    <FarmSheet
      title={isMoving ? 'Mudar obras de lugar' : 'Mapa da fazenda'}
      sub={
        isMoving
          ? `Clique numa obra e escolha o lugar novo. Cada mudança custa ${BUILD_MOVE_COST} Espigas; a horta leva junto o que está plantado.`
          : 'Escolha o lugar de cada obra. O lugar precisa estar limpo; se não estiver, feche, limpe e volte.'
      }
      label="Mapa de obras"
      onClose={onClose}
      closesOutside={false}
      className="planner"
    >
      <PlannerKeys
        within={table}
        onBack={marked ? () => setMarked(null) : chosen ? forget : null}
        onTurn={turn}
        onConfirm={marked && (() => void confirm())}
      />
      <div ref={table} className="planner-table">
        <PlanMap
          plan={{ layout, pet, chosen, pointed, candidate, isBad: problem !== null }}
          canPlace={kind !== null}
          onPoint={setPointer}
          onClick={onClick}
          onTurn={turn}
        />
        <div className="planner-side">
          {isMoving ? (
            <MoveBuildPanel chosen={chosen} espigas={espigas} onOther={forget} />
          ) : (
            <WaitingBuilds
              kits={kits}
              selected={kind}
              onSelect={(next) => {
                setWanted(next)
                setMarked(null)
              }}
            />
          )}
          {kind && (
            <div className="planner-place">
              <p>{BUILDINGS[kind].hint}</p>
              {BUILDINGS[kind].door && (
                <p>A setinha é a porta: ela não pode ficar de costas para a fazenda.</p>
              )}
              <button
                type="button"
                className="btn secondary"
                title="Girar (R ou botão direito)"
                onClick={turn}
              >
                Girar <KeyCap>R</KeyCap>
              </button>
              <p
                className="planner-verdict"
                data-bad={isShort || problem !== null || undefined}
                role="status"
              >
                {isShort
                  ? `Faltam Espigas: a mudança custa ${BUILD_MOVE_COST}`
                  : !candidate
                    ? 'Passe o mouse no mapa'
                    : (problem ??
                      (!marked
                        ? 'Clique para marcar o lugar'
                        : isMoving
                          ? 'Mudar para cá?'
                          : 'Construir aqui?'))}
              </p>
              {marked && (
                <div className="planner-answer">
                  <BusyButton
                    className="btn"
                    disabled={busy || problem !== null || isShort}
                    onClick={confirm}
                  >
                    {isMoving ? `Mudar para cá · ${BUILD_MOVE_COST}` : 'Construir aqui'}
                  </BusyButton>
                  <button type="button" className="btn secondary" onClick={() => setMarked(null)}>
                    Outro lugar
                  </button>
                </div>
              )}
            </div>
          )}
        </div>
      </div>
    </FarmSheet>
  )
}

interface PlannerKeysProps {
  within: RefObject<HTMLElement | null>
  /** Escape takes back one step; null where it closes the planner. */
  onBack: (() => void) | null
  onTurn: () => void
  onConfirm: (() => void) | null
}

function PlannerKeys({ within, onBack, onTurn, onConfirm }: PlannerKeysProps) {
  const onKey = useEffectEvent((event: KeyboardEvent) => {
    const { code, key, target, repeat, ctrlKey, metaKey, altKey } = event
    // A dialog above has its own use for them.
    if (event.defaultPrevented || ctrlKey || metaKey || altKey || !hasKeyboard(within.current)) return
    // Those buttons answer by themselves.
    const isAnswering = target instanceof Element && target.closest('.planner-answer') !== null
    const act =
      key === 'Escape'
        ? onBack
        : code === 'KeyR'
          ? onTurn
          : key === 'Enter' && !isAnswering
            ? onConfirm
            : null
    if (!act) return
    event.preventDefault()
    event.stopPropagation()
    if (!repeat) act()
  })
  useEffect(() => {
    const listen = (event: KeyboardEvent) => onKey(event)
    addEventListener('keydown', listen, true)
    return () => removeEventListener('keydown', listen, true)
  }, [])
  return null
}

interface PlanMapProps {
  plan: Plan
  canPlace: boolean
  onPoint: (tile: Tile | null) => void
  onClick: (event: MouseEvent) => void
  onTurn: () => void
}

function PlanMap({ plan, canPlace, onPoint, onClick, onTurn }: PlanMapProps) {
  const canvas = useRef<HTMLCanvasElement>(null)
  const { layout, chosen, pointed, candidate, isBad } = plan
  const spot = candidate && `${candidate.k} ${candidate.x} ${candidate.y} ${candidate.r}`
  const draw = useEffectEvent(() => paintInSight(canvas.current!, (pen) => drawPlan(pen, plan)))
  useEffect(() => draw(), [layout, chosen, pointed, spot, isBad])

  const last = useRef('')
  function onPointerMove(event: MouseEvent): void {
    const tile = tileUnder(event)
    const key = `${tile.column} ${tile.row}`
    if (key !== last.current) onPoint(tile)
    last.current = key
  }
  return (
    <figure className="planner-map">
      <canvas
        ref={canvas}
        width={PLAN_WIDTH}
        height={PLAN_HEIGHT}
        data-aims={canPlace || undefined}
        onPointerMove={onPointerMove}
        onPointerDown={onPointerMove}
        onPointerLeave={() => {
          last.current = ''
          onPoint(null)
        }}
        onClick={onClick}
        onContextMenu={(event) => {
          event.preventDefault()
          onTurn()
        }}
      />
      <figcaption>
        <span style={cssVars({ tone: PLAN_LEGEND.free })}>Dá para construir</span>
        <span data-round style={cssVars({ tone: PLAN_LEGEND.debris })}>
          Mato, galho, pedra: limpe antes
        </span>
        <span style={cssVars({ tone: PLAN_LEGEND.taken })}>Caminho, casa e lago</span>
        {plan.pet && (
          <span data-round style={cssVars({ tone: PLAN_LEGEND.pet })}>
            Você
          </span>
        )}
      </figcaption>
    </figure>
  )
}
