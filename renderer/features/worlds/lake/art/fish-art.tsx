/*
 * Draws a fish as an SVG in layers: glow behind, figure in the middle, glitter on top. Paints
 * defines gradients and a filter under ids that begin with uid, and the parts of the figure refer
 * to them by the same uid. Species other than the skeleton go through frameOf, which turns the
 * look into measures, and on to a form picked by look.form. The still flag stops the aura's pulse
 * and the glitter and is handed to the skeleton, but FishFrame does not carry it, so animated
 * patterns and extras go on.
 */
import { useId } from 'react'
import { ArtSvg } from '#art/kit/art-svg.tsx'
import { curvedStarPath, Fade, Linear, Oval, Radial, Shape, times, url } from '#art/kit/index.ts'
import type { FishDef } from '#shared/world/fish.ts'
import { FISH_RARITIES, type FishRarity } from '#shared/world/lake/fish-kinds.ts'
import { Crest } from './fish/extras.tsx'
import { frameOf, scatter, type FishFrame } from './fish/frame.ts'
import { OTHER_FORMS } from './fish/other-forms.tsx'
import { SkeletonFish } from './fish/skeleton-fish.tsx'
import { StandardFish } from './fish/standard-fish.tsx'

export interface FishArtProps {
  species: FishDef
  /** Its width; it is two thirds as high. */
  size?: number
  /** Without the glitter that shows how rare it is. */
  still?: boolean
}

/** Facing right. Fins and glow may reach beyond its box. */
export function FishArt({ species, size = 120, still = false }: FishArtProps) {
  const { id, look, rarity } = species
  // Differs between the fish of one page, which keeps the gradients of one from painting another.
  const uid = `fa${useId()}`
  const glitter = still ? undefined : GLITTER[rarity]
  return (
    <ArtSvg viewBox="0 0 120 80" width={size} height={(2 * size) / 3} overflow="visible">
      <Paints uid={uid} species={species} />
      {rarity === 'lendario' && (
        <Oval x={60} y={40} rx={62} ry={40} fill={url(`${uid}aura`)}>
          {!still && <Fade v={[0.55, 1, 0.55]} d={2.4} />}
        </Oval>
      )}
      {rarity === 'epico' && <Oval x={60} y={40} rx={56} ry={34} fill={url(`${uid}aura`)} o={0.5} />}
      <g filter={rarity === 'lendario' ? url(`${uid}gold`) : undefined} opacity={look.ghost && 0.72}>
        {id === 'peixe_esqueleto' ? (
          <SkeletonFish uid={uid} still={still} />
        ) : (
          <Figure {...frameOf(species, uid)} />
        )}
      </g>
      {glitter && <Glitter {...glitter} />}
    </ArtSvg>
  )
}

function Figure(fish: FishFrame) {
  // A form without an entry falls back to StandardFish. Crest comes second so that what grows on
  // the back lies over the body.
  const Form = OTHER_FORMS[fish.look.form] ?? StandardFish
  return (
    <>
      <Form {...fish} />
      <Crest {...fish} />
    </>
  )
}

function Paints({ uid, species: { look, rarity } }: { uid: string; species: FishDef }) {
  // The aura and gold paints are made under the same rarities that FishArt uses them for, so
  // change both places together. The gold filter grows the outline by 1.4 units, fills it with
  // gold and lays the fish on top, which leaves a thin rim.
  const glow = FISH_RARITIES[rarity].color
  return (
    <defs>
      <Linear
        id={`${uid}body`}
        stops={[
          [0, look.color],
          [0.55, look.color],
          [1, look.belly],
        ]}
      />
      <Linear
        id={`${uid}fin`}
        dir="diagonal"
        stops={[
          [0, look.fin, 0.95],
          [1, look.fin, 0.7],
        ]}
      />
      <Linear
        id={`${uid}shade`}
        stops={[
          [0, '#000', 0.18],
          [0.35, '#000', 0],
          [0.8, '#000', 0],
          [1, '#000', 0.12],
        ]}
      />
      {(rarity === 'epico' || rarity === 'lendario') && (
        <Radial
          id={`${uid}aura`}
          stops={[
            [0.3, glow, 0.55],
            [1, glow, 0],
          ]}
        />
      )}
      {rarity === 'lendario' && (
        <filter id={`${uid}gold`} x="-20%" y="-20%" width="140%" height="140%">
          <feMorphology in="SourceAlpha" operator="dilate" radius={1.4} result="grown" />
          <feFlood floodColor="#fbbf24" />
          <feComposite in2="grown" operator="in" />
          <feMerge>
            <feMergeNode />
            <feMergeNode in="SourceGraphic" />
          </feMerge>
        </filter>
      )}
    </defs>
  )
}

/**
 * Rarities left out get no glitter.
 */
const GLITTER: Partial<Record<FishRarity, { count: number; fill: string }>> = {
  epico: { count: 5, fill: '#e9d5ff' },
  lendario: { count: 8, fill: '#fff3b0' },
}

/**
 * Stars are invisible until their own Fade begins. For k = 1 the place is 14 + 95 * 0.41 = 52.95
 * across and 8 + 64 * 0.67 = 50.88 down, with a cycle of 2.1 seconds that starts after 0.37.
 */
const Glitter = ({ count, fill }: { count: number; fill: string }) =>
  times(count, (k) => (
    <Shape
      d={curvedStarPath(14 + 95 * scatter(41, k), 8 + 64 * scatter(67, k), 2 + (k % 3), 0.16)}
      fill={fill}
      o={0}
    >
      <Fade v={[0, 1, 0]} d={1.6 + 0.5 * (k % 3)} begin={0.37 * k} />
    </Shape>
  ))
