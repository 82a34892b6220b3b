/*
 * Keeps sticker pictures and the collection of each person. Pictures lie in one map for the whole
 * server, while a collection holds only their ids. Uploading and saving both end in `keep`, and
 * deleting takes the id out of the caller's collection but leaves the picture.
 */
import { isBearable, isMoving } from '#shared/pictures.ts'
import { STICKER_LIMITS } from '#shared/protocol/limits.ts'
import type { App } from '../core/app.ts'
import { entry } from '../core/data.ts'
import { newId } from '../core/ids.ts'
import { Failure, found } from '../core/failure.ts'
import { readImage } from '../core/images.ts'
import { Download } from '../core/routes.ts'

/** Stickers stay in the messages that show them, whatever becomes of the collections. */
export function stickers(app: App): void {
  const { routes, data } = app
  const view = (id: string) => {
    const { width, height } = found(data.stickers.get(id), 'Essa figurinha não existe mais')
    return { id, width, height }
  }
  const keep = (userId: string, id: string) => {
    const book = entry(data.stickerBooks, userId, () => [])
    // Keeping a sticker again moves it to the front instead of doubling it: c kept in [a, b, c]
    // gives [c, a, b].
    data.stickerBooks.set(userId, [id, ...book.filter((other) => other !== id)])
    return view(id)
  }

  routes.get('/stickers', ({ me }) => (data.stickerBooks.get(me.id) ?? []).map(view))

  routes.post('/stickers', ({ me, files: [file] }) => {
    const image = file && readImage(file.bytes)
    // `image` is also undefined when no file was sent, so one check covers both cases.
    if (!image) throw new Failure(400, 'Use uma imagem para a figurinha')
    if (file.bytes.length > STICKER_LIMITS.INPUT_MAX_BYTES)
      throw new Failure(413, 'A figurinha pode ter no máximo 5 MB')
    if (!isBearable(image, isMoving(file.bytes))) throw new Failure(400, 'A figurinha tem pixels demais')
    const id = newId()
    data.stickers.set(id, { id, ...image, bytes: file.bytes })
    return keep(me.id, id)
  })

  routes.get('/stickers/:sticker/image', ({ params }) => {
    return new Download(found(data.stickers.get(params.sticker), 'Essa figurinha não existe mais'))
  })

  routes.post('/stickers/:sticker/save', ({ me, params }) => {
    // Called only for its 404. `keep` stores the id before it looks it up, so an unknown one would
    // stay in the collection and make listing it fail.
    view(params.sticker)
    return keep(me.id, params.sticker)
  })

  routes.delete('/stickers/:sticker', ({ me, params }) => {
    const book = data.stickerBooks.get(me.id) ?? []
    data.stickerBooks.set(
      me.id,
      book.filter((id) => id !== params.sticker),
    )
  })
}
