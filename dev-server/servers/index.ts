/*
 * Joins this folder's route setups into one export that the app can load whole.
 */
import { together } from '../core/app.ts'
import { channels } from './channels.ts'
import { invites } from './invites.ts'
import { members } from './members.ts'
import { roles } from './roles.ts'
import { servers } from './servers.ts'

export default together(servers, channels, roles, members, invites)
