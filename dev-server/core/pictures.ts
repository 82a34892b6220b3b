import { isBearable, isMoving } from '#shared/pictures.ts'
import { LIMITS } from '#shared/protocol/limits.ts'
import type { App } from './app.ts'
import { newId } from './ids.ts'
import { Failure } from './failure.ts'
import { readImage } from './images.ts'
import type { Upload } from './routes.ts'

/** Keeps an avatar or a server's icon, and gives its new key. */
export function savePicture(app: App, file: Upload | undefined): string {
  if (!file) throw new Failure(400, 'Escolha uma imagem')
  if (file.bytes.length > LIMITS.AVATAR_MAX_BYTES) throw new Failure(413, 'A imagem pode ter no máximo 4 MB')
  const image = readImage(file.bytes)
  if (!image) throw new Failure(400, 'Use uma imagem PNG, JPEG, GIF ou WebP')
  if (!isBearable(image, isMoving(file.bytes))) throw new Failure(400, 'A imagem tem pixels demais')
  const key = newId()
  app.data.pictures.set(key, { type: image.type, bytes: file.bytes })
  return key
}
