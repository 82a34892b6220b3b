import { Tag } from '#core/ui/play/facts.tsx'
import { Meter } from '#core/ui/play/meter.tsx'
import { LOVE_POINTS_NEEDED, type Relation, TOP_SCORE } from '#shared/pet/social.ts'
import { RELATION_LABELS, relationColour } from './relations.ts'

/** Even the worst relation shows its colour. */
const LEAST_FILL = 4

export function RelationMeter({
  rel,
  compact,
  name,
}: {
  rel: Relation | null
  compact?: boolean
  name?: string
}) {
  if (!rel) return null
  const label = RELATION_LABELS[rel.level] ?? 'Relação'
  const title = `${label} (${rel.score})`
  const tone = relationColour(rel)
  const bar = (
    <Meter
      label={title}
      value={Math.max(LEAST_FILL, (rel.score + TOP_SCORE) / 2)}
      max={100}
      tone={tone}
      thin
    />
  )
  return (
    <div className="relation-meter" title={title}>
      {!compact && (
        <header>
          <b>{name ? `Você e ${name}` : 'Relação'}</b>
          <Tag tone={tone} icon={rel.love ? 'heart' : undefined}>
            {label}
          </Tag>
        </header>
      )}
      {bar}
      {!compact && rel.score >= TOP_SCORE && !rel.love && (
        <small>
          Carinhos para poder pedir em namoro: {rel.lovePoints}/{LOVE_POINTS_NEEDED}
        </small>
      )}
    </div>
  )
}
