import { registerLazyDialog } from '#core/ui/dialogs/dialogs.ts'

registerLazyDialog('news', async () => (await import('./news-modal.tsx')).NewsModal)
