import { ACTIVITY_CARDS, type ActivityKind } from '../launcher/cards.ts'

/** Fills its box. */
export function ActivityBanner({ kind }: { kind: ActivityKind }) {
  const { name, tone } = ACTIVITY_CARDS[kind]
  return (
    <svg
      className="activity-banner"
      width="100%"
      height="100%"
      role="img"
      aria-label={name}
      style={{ background: tone }}
    />
  )
}
