import { fillPlace, fillPlaceLazily } from '#core/ui/places.tsx'
import { FriendsView } from './friends-view.tsx'

// What the program opens with must be there at once.
fillPlace('friends', FriendsView)
fillPlaceLazily('memories', async () => (await import('./memories-view.tsx')).MemoriesView)
fillPlaceLazily('recap', async () => (await import('./year-recap-view.tsx')).YearRecapView)
