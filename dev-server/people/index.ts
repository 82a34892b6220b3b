/*
 * Joins the six setup functions of this folder with `together`, so that they can be installed as a
 * single value.
 */
import { together } from '../core/app.ts'
import { accounts } from './accounts.ts'
import { admin } from './admin.ts'
import { closingAccounts } from './closing-accounts.ts'
import { memories } from './memories.ts'
import { notifications } from './notifications.ts'
import { relationships } from './relationships.ts'

export default together(accounts, closingAccounts, relationships, notifications, memories, admin)
