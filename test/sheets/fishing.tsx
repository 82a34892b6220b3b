import { BaitIcon, BucketIcon, RodIcon } from '#features/worlds/lake/art/index.ts'
import { BAIT_IDS, ROD_IDS } from '#shared/world/lake/tackle.ts'
import type { Sheet } from '../graphics/sheet.tsx'

export default {
  ...Object.fromEntries(ROD_IDS.map((id) => [`rod ${id}`, () => <RodIcon rod={id} size={150} />])),
  ...Object.fromEntries(BAIT_IDS.map((id) => [`bait ${id}`, () => <BaitIcon bait={id} size={150} />])),
  ...Object.fromEntries(
    [0, 2, 4, 9].map((fish) => [`bucket ${fish}`, () => <BucketIcon fish={fish} size={150} />]),
  ),
} satisfies Sheet
