import { LIMITS } from '#shared/protocol/limits.ts'
import type { App } from '../core/app.ts'
import { newId } from '../core/ids.ts'
import type { StoredFile } from './records.ts'
import { Failure, found } from '../core/failure.ts'
import { readImage } from '../core/images.ts'
import { Download } from '../core/routes.ts'
import { channelFor, viewers } from '../servers/rights.ts'
import { fileView } from '../servers/views.ts'

const VIEW_ONCE_MS = 7 * 24 * 60 * 60_000
const MB = 1024 * 1024

export function attachments(app: App): void {
  const { routes, data } = app

  routes.post('/attachments', ({ me, files, query }) => {
    if (files.length === 0) throw new Failure(400, 'Escolha um arquivo')
    if (files.length > LIMITS.ATTACHMENTS_PER_MESSAGE) {
      throw new Failure(400, `No máximo ${LIMITS.ATTACHMENTS_PER_MESSAGE} arquivos por mensagem`)
    }
    const tooBig = files.find(({ bytes }) => bytes.length > LIMITS.ATTACHMENT_MAX_BYTES)
    if (tooBig) {
      const limit = Math.floor(LIMITS.ATTACHMENT_MAX_BYTES / MB)
      throw new Failure(413, `"${cleanName(tooBig.filename)}" excede o limite de ${limit} MB`)
    }
    return files.map(({ filename, type, bytes }) => {
      const image = readImage(bytes)
      const file: StoredFile = {
        id: newId(),
        ownerId: me.id,
        filename: cleanName(filename),
        bytes,
        type: image?.type ?? type,
        isImage: image !== undefined,
        width: image?.width,
        height: image?.height,
        spoiler: query.spoiler === '1',
        voice: query.voice === '1' ? voiceOf(query) : undefined,
        viewOnce: query.viewOnce === '1' ? { openedBy: new Set(), expired: false } : undefined,
      }
      data.files.set(file.id, file)
      if (file.viewOnce) setTimeout(() => expire(file), VIEW_ONCE_MS).unref()
      return fileView(file, me.id)
    })
  })

  routes.get('/attachments/:file/download', ({ me, params, query }) => {
    const file = readable(params.file, me.id)
    if (file.viewOnce) throw new Failure(403, 'Esta imagem só abre uma vez, na conversa')
    return new Download(file, query.inline === '1' ? undefined : file.filename)
  })

  routes.post('/attachments/:file/view-once', ({ me, params }) => {
    const file = readable(params.file, me.id)
    const { viewOnce } = file
    if (!viewOnce || file.ownerId === me.id)
      throw new Failure(403, 'Esta imagem não pode ser aberta por você')
    if (viewOnce.expired) throw new Failure(410, 'Esta imagem já explodiu', { code: 'VIEW_ONCE_EXPIRED' })
    if (viewOnce.openedBy.has(me.id))
      throw new Failure(410, 'Você já abriu esta imagem', { code: 'VIEW_ONCE_OPENED' })
    const content = new Download(file)
    // Where the line breaks before, nobody has seen it.
    content.onSent = () => {
      viewOnce.openedBy.add(me.id)
      if (viewOnce.audience?.every((id) => viewOnce.openedBy.has(id))) forget(file)
      tellViewed(file, me.id)
    }
    return content
  })

  function readable(id: string, userId: string): StoredFile {
    const file = found(data.files.get(id), 'Esse arquivo não existe mais')
    // Before its message is sent only the sender knows the file.
    if (file.channelId) channelFor(app, file.channelId, userId)
    else if (file.ownerId !== userId) throw new Failure(404, 'Esse arquivo não existe mais')
    return file
  }

  function forget(file: StoredFile): void {
    file.bytes = new Uint8Array()
    file.viewOnce!.expired = true
  }

  function expire(file: StoredFile): void {
    if (file.viewOnce?.expired) return
    forget(file)
    tellViewed(file, file.ownerId)
  }

  function tellViewed({ id, channelId, messageId, ownerId, viewOnce }: StoredFile, userId: string): void {
    const channel = data.channels.get(channelId ?? '')
    if (!channel || !viewOnce) return
    app.gateway.send(viewers(app, channel), 'ATTACHMENT_VIEWED', (reader: string) => ({
      channelId: channel.id,
      messageId: messageId!,
      attachmentId: id,
      userId,
      views: reader === ownerId ? viewOnce.openedBy.size : 0,
      expired: viewOnce.expired,
    }))
  }
}

function voiceOf({ ms, wave = '' }: Record<string, string>) {
  if (!/^\d{1,8}$/.test(ms ?? '') || !/^[\w-]{0,200}$/.test(wave)) throw new Failure(400, 'Gravação inválida')
  return { ms: Number(ms), wave }
}

/** Without paths, control characters and changes of writing direction, which make a program look like a picture. */
function cleanName(name: string): string {
  const clean = name
    .replace(/[\p{Cc}\p{Cf}]/gu, '')
    .replace(/^.*[/\\]/, '')
    .trim()
  return clean.length > 200 ? `${clean.slice(0, 180)}…${clean.slice(-16)}` : clean || 'arquivo'
}
