import { ActivityBanner } from '#features/activities/banners/activity-banner.tsx'
import { ACTIVITY_CARDS, type ActivityKind } from '#features/activities/launcher/cards.ts'
import type { Sheet } from '../graphics/sheet.tsx'

const kinds = Object.keys(ACTIVITY_CARDS) as ActivityKind[]

export default Object.fromEntries(
  kinds.map((kind) => [
    kind,
    () => (
      <div style={{ width: '100%', aspectRatio: '16 / 9' }}>
        <ActivityBanner kind={kind} />
      </div>
    ),
  ]),
) satisfies Sheet
