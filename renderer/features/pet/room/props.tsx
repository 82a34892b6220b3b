import { Box, Dot, each, Line, Oval, Shape, times } from '#art/kit/index.ts'
import { Chip } from '#core/ui/play/facts.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import { formatCountdown, useSecondsLeft } from '#core/ui/play/time.ts'
import { formatClock } from '#core/text/dates.ts'
import type { Pet } from '#shared/pet/records.ts'
import { hitPest, useFlying } from '../companion/pests.ts'
import { localTime } from '../state/clock.ts'
import './props.css'

const FLIGHT_PATHS = 4
const CONFETTI = ['#f472b6', '#facc15', '#22d3ee', '#a3e635']

export function PetMicProp({ muted, isDown }: { muted: boolean; isDown: boolean }) {
  return (
    <svg className="pet-mic" viewBox="0 0 30 50" overflow="visible" role="img">
      <title>{muted ? 'Microfone mutado' : 'Microfone ligado'}</title>
      <Oval x={15} y={47} rx={11} ry={3} fill="#0f172a" o={0.35} />
      <Box x={5} y={43} w={20} h={4} r={2} fill="#334155" />
      {/* Not by a class: the room's photo knows no style sheet. */}
      <g className="pet-mic-arm" style={{ transformOrigin: '15px 44px', rotate: isDown ? '-82deg' : '0deg' }}>
        <Box x={13.6} y={17} w={2.8} h={27} r={1.2} fill="#64748b" />
        <Box x={8.5} y={3} w={13} h={18} r={6.5} fill="#1f2937" stroke="#475569" />
        <Line d="M10 8H20M10 11.5H20M10 15H20" stroke="#64748b" sw={0.9} />
        <Dot x={15} y={23.5} r={1.4} fill={muted ? '#ef4444' : '#22c55e'} />
      </g>
    </svg>
  )
}

function MosquitoArt() {
  return (
    <svg viewBox="0 0 24 20" overflow="visible" aria-hidden>
      <g className="mosq-wings" fill="#e0f2fe" stroke="#94a3b8" strokeWidth={0.6} opacity={0.85}>
        <Oval x={9} y={5} rx={5} ry={3} turn={-25} />
        <Oval x={15} y={5} rx={5} ry={3} turn={25} />
      </g>
      <Line d="M10 10 6 12 5 16M10 13 7.5 19M14 10l4 2 1 4M14 13l2.5 6" stroke="#1f2937" sw={0.7} />
      <Oval x={12} y={11} rx={3} ry={5} fill="#334155" />
      <Dot x={12} y={5.6} r={2.2} fill="#1f2937" />
      <Line d="M12.5 4 15.5 .5" stroke="#1f2937" sw={0.8} />
      {each([11.2, 12.8], (x) => (
        <Dot x={x} y={5.2} r={0.6} fill="#f87171" />
      ))}
    </svg>
  )
}

export function PestSwarm({ pest }: { pest: NonNullable<Pet['pest']> }) {
  return useFlying(pest).map((index) => (
    <button
      key={index}
      type="button"
      className={`pest pest-${index % FLIGHT_PATHS}`}
      aria-label="Acertar o mosquito"
      title="Pega!"
      onClick={(event) => {
        event.stopPropagation()
        hitPest(pest.id, index)
      }}
    >
      <MosquitoArt />
    </button>
  ))
}

export function ButterflyArt() {
  return (
    <svg className="pet-butterfly" viewBox="0 0 24 18" aria-hidden>
      <g className="bf-wing l">
        <Shape d="M12 9C9 0 1 0 1.5 5S7 9.5 12 9z" fill="#f472b6" />
        <Shape d="M12 9C6 9 3 12 5 15.5S11 14 12 9z" fill="#a78bfa" />
      </g>
      <g className="bf-wing r">
        <Shape d="M12 9C15 0 23 0 22.5 5S17 9.5 12 9z" fill="#f472b6" />
        <Shape d="M12 9C18 9 21 12 19 15.5S13 14 12 9z" fill="#a78bfa" />
      </g>
      <Box x={11.3} y={4} w={1.4} h={10} r={0.7} fill="#1f2937" />
    </svg>
  )
}

export function AwaySign({ name, until }: { name: string; until: string }) {
  return (
    <div className="pet-away-sign" title={`${name} foi passear`}>
      <svg viewBox="0 0 120 92" aria-hidden>
        <Box x={56} y={48} w={8} h={42} r={2} fill="#78350f" />
        <Box x={6} y={6} w={108} h={48} r={7} fill="#fef3c7" stroke="#92400e" sw={3} />
        {each([16, 104], (x) => (
          <Dot x={x} y={15} r={2} fill="#92400e" />
        ))}
      </svg>
      <p className="pet-away-text">
        <b>Fui passear!</b> <span>Volto às {formatClock(localTime(until))}</span>
      </p>
    </div>
  )
}

export function BuildChip({ until }: { until: string }) {
  const seconds = useSecondsLeft(localTime(until))
  return (
    <Chip className="pet-build-chip" icon="gavel" title="O cômodo está sendo construído">
      Construindo · {formatCountdown(seconds * 1000)}
    </Chip>
  )
}

export function RevealBurst() {
  return (
    <div className="pet-reveal" aria-hidden>
      {times(7, (index) => (
        <i className="dust" style={cssVars({ index })} />
      ))}
      {times(16, (index) => (
        <i className="confetti" style={cssVars({ index, tone: CONFETTI[index % CONFETTI.length] })} />
      ))}
    </div>
  )
}
