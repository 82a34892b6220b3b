import { SETUP_TOKEN } from './admin.ts'
import { startDevServer } from './index.ts'
import { startMediaServer } from './media/index.ts'

/** Clients learn the media server's address when they start, so it has to outlast this process. */
const MEDIA_PORT = 7880

const server = await startDevServer({ media: await startMediaServer(MEDIA_PORT) })
console.log(`Servidor local em ${server.url}`)
console.log(`Token para assumir a administração: ${SETUP_TOKEN}`)
