import { Fragment, type ReactNode } from 'react'
import { typeColor } from '#art/elements.ts'
import { formatNumber, formatPercent } from '#core/text/amounts.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Panel } from '#core/ui/play/stage.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import {
  type ElementId,
  ELEMENTS,
  FIVE_CYCLE,
  FOUR_CYCLE,
  isElement,
  STRONG_AGAINST,
  weaknessesOf,
} from '#shared/battle/elements.ts'
import { PALETTE_PERKS } from '#shared/battle/fighters.ts'
import type { BattleProfile } from '#shared/battle/records.ts'
import { BATTLE_RULES } from '#shared/battle/rules.ts'
import { paletteById } from '#shared/pet/palettes.ts'
import { TypeBadge } from '../../widgets/skill-badges.tsx'

const { superEffective, notVeryEffective, stab } = BATTLE_RULES

/** 1.3: "+30%" */
const change = (factor: number) => `${factor > 1 ? '+' : ''}${formatPercent(factor - 1)}`

export function ElementsTab({ profile, palette }: { profile: BattleProfile; palette: string }) {
  const elements = profile.types.filter(isElement)
  const { id, name } = paletteById(palette)
  return (
    <div className="elements-tab">
      <Panel
        title="Passiva da Cor do Ovo"
        className="palette-perk"
        style={cssVars({ tone: typeColor(elements.at(-1)) })}
      >
        <p>
          <b>Cor {name}:</b> {PALETTE_PERKS[id]}.
        </p>
      </Panel>
      <Panel title="Vantagens do seu Mascote">
        <p>
          Golpes de tipos que você vence causam <b>{formatNumber(superEffective)}x de dano</b> (
          {change(superEffective)}). Golpes contra tipos dos quais você perde causam apenas{' '}
          <b>{formatNumber(notVeryEffective)}x de dano</b> ({change(notVeryEffective)}). Golpes do mesmo
          elemento do seu mascote (STAB) recebem <b>{change(stab)} de dano extra</b>.
        </p>
        {elements.map((type) => (
          <TypeBeats key={type} type={type} />
        ))}
      </Panel>
      <Panel title="Guia dos Ciclos Elementais">
        <Cycle name="Ciclo Primário:" types={FIVE_CYCLE} />
        <Cycle name="Ciclo Místico:" types={FOUR_CYCLE} />
        <details>
          <summary>Ver matriz completa de todos os {ELEMENTS.length} tipos</summary>
          {ELEMENTS.map((type) => (
            <TypeBeats key={type} type={type} />
          ))}
        </details>
      </Panel>
    </div>
  )
}

const Cycle = ({ name, types }: { name: string; types: readonly ElementId[] }) => (
  <p className="type-row">
    <b>{name}</b>
    {types.map((type) => (
      <Fragment key={type}>
        <TypeBadge type={type} small />
        <Icon name="play" size={11} role="img" aria-hidden={false} aria-label="vence" />
      </Fragment>
    ))}
    <TypeBadge type={types[0]} small />
  </p>
)

const TypeBeats = ({ type }: { type: ElementId }) => (
  <p className="type-row">
    <TypeBadge type={type} small />
    <Types verb="vence" types={STRONG_AGAINST[type]} />
    <Types verb="perde para" types={weaknessesOf(type)} />
  </p>
)

const Types = ({ verb, types }: { verb: ReactNode; types: ElementId[] }) => (
  <span>
    {verb}
    {types.length ? types.map((type) => <TypeBadge key={type} type={type} small />) : ' nenhum'}
  </span>
)
