import { type ComponentType, memo } from 'react'
import type { RoomKind } from '#shared/pet/room.ts'
import { At, Box, cyclePick, Dot, path, seriesPath, Shape, times, url } from '../kit/index.ts'
import { FloorBand, WallBand } from './blocks/bands.tsx'

function CosyWall() {
  return (
    <g>
      <WallBand fill="#a5b4fc" />
      {times(12, (stripe) => (
        <Box x={20 * stripe} w={10} h={104} fill="#b4c0fd" />
      ))}
      <Box y={58} w={240} h={4} fill="#818cf8" o={0.6} />
    </g>
  )
}

function CabinWall() {
  return (
    <g>
      <WallBand fill="#8b5a2b" />
      {times(8, (log) => (
        <At y={13 * log}>
          <Box w={240} h={12} r={6} fill={log % 2 ? '#9a6532' : '#a36d38'} />
          <Shape d="M0 9H240" stroke="#6b4423" o={0.5} />
          <Dot x={30 + ((53 * log) % 200)} y={6} r={2} fill="#6b4423" o={0.6} />
        </At>
      ))}
    </g>
  )
}

function GlasshouseWall({ uid }: { uid: string }) {
  const bars = seriesPath(6, (bar) => `M${48 * bar} 0V104`)
  return (
    <g>
      <WallBand fill={url(`sky${uid}`)} />
      <Shape d={`${bars}M0 36H240M0 72H240`} stroke="#e2e8f0" sw={3} o={0.9} />
      <Shape d="M0 104Q30 96 55 96T110 100T150 99.6T210 95.5Q228 95.5 240 98V104Z" fill="#4ade80" o={0.5} />
      <Shape d="M10 6H30L6 34H-8ZM58 6H72L48 30H38ZM154 40H172L150 66H138Z" fill="#fff" o={0.18} />
    </g>
  )
}

function NeonWall({ uid }: { uid: string }) {
  return (
    <g>
      <WallBand fill="#1e1036" />
      <Shape d={seriesPath(12, (line) => `M${10 + 20 * line} 0V104`)} stroke="#2e1a52" />
      <Box y={22} w={240} h={3} fill="#22d3ee" filter={url(`glow${uid}`)} />
      <Box y={84} w={240} h={2.5} fill="#f472b6" filter={url(`glow${uid}`)} />
    </g>
  )
}

const STONES = ['#71809a', '#6b7a91', '#5f6d84']

function CastleWall() {
  return (
    <g>
      <WallBand fill="#64748b" />
      {times(7, (course) =>
        times(9, (stone) => (
          <Box
            x={30 * stone - 15 * (course % 2) + 1}
            y={15 * course + 1}
            w={28}
            h={13}
            r={2}
            fill={cyclePick(STONES, course + stone)}
          />
        )),
      )}
      <Box w={240} h={8} fill="#475569" o={0.6} />
    </g>
  )
}

function BuildingSiteWall() {
  return (
    <g>
      <WallBand fill="#9ca3af" />
      <Shape d="M20 14h46v30H20ZM150 30h60v24H150ZM90 60h40v26H90Z" fill="#b8bec7" />
      <Shape
        d="M24 18h38v22H24ZM150 30L210 54M210 30L150 54"
        stroke="#6b7280"
        sw={1.2}
        strokeDasharray="4 3"
      />
      <Shape d="M170 70h8v5h-8ZM184 76h12v5h-12ZM198 82h7v5h-7Z" fill="#b45309" o={0.7} />
    </g>
  )
}

/** `squeeze` is the share of their distance that joints keep at the wall. */
const jointsPath = (apart: number, squeeze: number) =>
  seriesPath(
    240 / apart + 1,
    (joint) => path`M${120 + (apart * joint - 120) * squeeze} 104L${apart * joint} 150`,
  )

const Tiles = () => <Shape d={`M0 112H240M0 124H240M0 138H240${jointsPath(20, 0.72)}`} sw={1.2} />
const LightGrid = () => <Shape d={`M0 114H240M0 128H240M0 146H240${jointsPath(20, 0.6)}`} sw={0.8} o={0.5} />
const BarePlanks = () => <Shape d={jointsPath(30, 0.78)} sw={1.4} />
const Planks = () => (
  <>
    <BarePlanks />
    <Shape d="M0 126H240" sw={1.4} o={0.35} />
  </>
)

interface Shell {
  Wall: ComponentType<{ uid: string }>
  Pattern: ComponentType
  floor: string
  lines: string
  skirting: string
}

const SHELLS: Record<RoomKind, Shell> = {
  aconchego: { Wall: CosyWall, Pattern: Planks, floor: '#d6a36a', lines: '#c48f55', skirting: '#f8fafc' },
  cabana: { Wall: CabinWall, Pattern: Planks, floor: '#6b4423', lines: '#5a381c', skirting: '#4a2f17' },
  estufa: { Wall: GlasshouseWall, Pattern: Tiles, floor: '#c2673b', lines: '#b45a30', skirting: '#e2e8f0' },
  neon: { Wall: NeonWall, Pattern: LightGrid, floor: '#140b26', lines: '#22d3ee', skirting: '#7c3aed' },
  castelo: { Wall: CastleWall, Pattern: Tiles, floor: '#475569', lines: '#3f4b5e', skirting: '#334155' },
  obra: {
    Wall: BuildingSiteWall,
    Pattern: BarePlanks,
    floor: '#a8a29e',
    lines: '#8b8580',
    skirting: '#78716c',
  },
}

const shellOf = (room: string) => SHELLS[room as RoomKind] ?? SHELLS.aconchego

/** The bare wall of a kind of room. It needs the `SceneDefs` of the same `uid`. */
export const WallShell = memo(function WallShell({ room, uid }: { room: string; uid: string }) {
  const { Wall } = shellOf(room)
  return <Wall uid={uid} />
})

export const FloorShell = memo(function FloorShell({ room }: { room: string }) {
  const { Pattern, floor, lines, skirting } = shellOf(room)
  return (
    <g>
      <FloorBand fill={floor} />
      <g fill="none" stroke={lines}>
        <Pattern />
      </g>
      <Box y={101} w={240} h={5} fill={skirting} o={room === 'neon' ? 0.9 : undefined} />
    </g>
  )
})
