import { startDevServer } from './index.ts'

const server = await startDevServer()
console.log(`Servidor local em ${server.url}`)
