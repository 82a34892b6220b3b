import { together } from '../core/app.ts'
import { attachments } from './attachments.ts'
import { embeds } from './embeds.ts'
import { gifs } from './gifs.ts'
import { messages } from './messages.ts'
import { polls } from './polls.ts'
import { reactions } from './reactions.ts'
import { rolls } from './rolls.ts'
import { search } from './search.ts'
import { stickers } from './stickers.ts'

export default together(messages, reactions, polls, rolls, embeds, attachments, stickers, gifs, search)
