import { registerLazyDialog } from '#core/ui/dialogs/dialogs.ts'

registerLazyDialog('stickerEditor', async () => (await import('./sticker-editor.tsx')).StickerEditor)
