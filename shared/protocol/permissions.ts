/** A permission set is a bigint with one bit for each permission; it travels as a decimal string. */

/** In the order in which every list shows them. */
export const PERMISSIONS = {
  VIEW_CHANNEL: 1n << 0n,
  SEND_MESSAGES: 1n << 1n,
  READ_MESSAGE_HISTORY: 1n << 2n,
  ATTACH_FILES: 1n << 3n,
  ADD_REACTIONS: 1n << 4n,
  MENTION_EVERYONE: 1n << 5n,
  MANAGE_MESSAGES: 1n << 6n,
  CREATE_INVITE: 1n << 7n,
  MANAGE_INVITES: 1n << 8n,
  CHANGE_NICKNAME: 1n << 9n,
  MANAGE_NICKNAMES: 1n << 10n,
  KICK_MEMBERS: 1n << 11n,
  BAN_MEMBERS: 1n << 12n,
  MANAGE_CHANNELS: 1n << 13n,
  MANAGE_ROLES: 1n << 14n,
  MANAGE_SERVER: 1n << 15n,
  VIEW_AUDIT_LOG: 1n << 16n,
  CONNECT: 1n << 17n,
  SPEAK: 1n << 18n,
  VIDEO: 1n << 19n,
  SCREEN_SHARE: 1n << 20n,
  MUTE_MEMBERS: 1n << 21n,
  MOVE_MEMBERS: 1n << 22n,
  ADMINISTRATOR: 1n << 40n,
} as const

export type PermissionName = keyof typeof PERMISSIONS

export const PERMISSION_LABELS: Record<PermissionName, { label: string; description: string }> = {
  VIEW_CHANNEL: {
    label: 'Ver canais',
    description: 'Ver o canal e sua lista de mensagens/participantes.',
  },
  SEND_MESSAGES: { label: 'Enviar mensagens', description: 'Escrever em canais de texto.' },
  READ_MESSAGE_HISTORY: {
    label: 'Ler histórico',
    description: 'Ler mensagens enviadas antes de abrir o canal.',
  },
  ATTACH_FILES: { label: 'Anexar arquivos', description: 'Enviar imagens e arquivos.' },
  ADD_REACTIONS: { label: 'Adicionar reações', description: 'Reagir a mensagens com emojis.' },
  MENTION_EVERYONE: {
    label: 'Mencionar @todos',
    description: 'Notificar todos os membros com @todos.',
  },
  MANAGE_MESSAGES: { label: 'Gerenciar mensagens', description: 'Excluir mensagens de outros membros.' },
  CREATE_INVITE: { label: 'Criar convites', description: 'Gerar links de convite.' },
  MANAGE_INVITES: { label: 'Gerenciar convites', description: 'Ver e revogar convites de outros membros.' },
  CHANGE_NICKNAME: { label: 'Alterar apelido', description: 'Alterar o próprio apelido no servidor.' },
  MANAGE_NICKNAMES: { label: 'Gerenciar apelidos', description: 'Alterar apelidos de outros membros.' },
  KICK_MEMBERS: { label: 'Expulsar membros', description: 'Remover membros do servidor.' },
  BAN_MEMBERS: { label: 'Banir membros', description: 'Banir e desbanir membros.' },
  MANAGE_CHANNELS: { label: 'Gerenciar canais', description: 'Criar, editar, reordenar e excluir canais.' },
  MANAGE_ROLES: {
    label: 'Gerenciar cargos',
    description: 'Criar e editar cargos abaixo do seu e atribuí-los.',
  },
  MANAGE_SERVER: {
    label: 'Gerenciar servidor',
    description: 'Alterar nome, descrição e imagem do servidor.',
  },
  VIEW_AUDIT_LOG: { label: 'Ver registro de auditoria', description: 'Consultar ações administrativas.' },
  CONNECT: { label: 'Conectar', description: 'Entrar em canais de voz.' },
  SPEAK: { label: 'Falar', description: 'Transmitir áudio do microfone.' },
  VIDEO: { label: 'Vídeo', description: 'Transmitir webcam.' },
  SCREEN_SHARE: { label: 'Compartilhar tela', description: 'Transmitir a tela ou uma janela.' },
  MUTE_MEMBERS: { label: 'Silenciar membros', description: 'Silenciar outros membros em canais de voz.' },
  MOVE_MEMBERS: {
    label: 'Mover e desconectar membros',
    description: 'Arrastar membros entre canais de voz e desconectá-los.',
  },
  ADMINISTRATOR: {
    label: 'Administrador',
    description: 'Todas as permissões e ignora sobrescritas de canal.',
  },
}

const P = PERMISSIONS

export const ALL_PERMISSIONS: bigint = Object.values(PERMISSIONS).reduce((all, bit) => all | bit, 0n)

/** What a channel's overwrites may set. */
export const CHANNEL_PERMISSIONS: bigint =
  P.VIEW_CHANNEL |
  P.SEND_MESSAGES |
  P.READ_MESSAGE_HISTORY |
  P.ATTACH_FILES |
  P.ADD_REACTIONS |
  P.MENTION_EVERYONE |
  P.MANAGE_MESSAGES |
  P.CREATE_INVITE |
  P.MANAGE_CHANNELS |
  P.CONNECT |
  P.SPEAK |
  P.VIDEO |
  P.SCREEN_SHARE |
  P.MUTE_MEMBERS |
  P.MOVE_MEMBERS

/** What both people of a direct message hold in it. */
export const DM_PERMISSIONS: bigint =
  P.VIEW_CHANNEL |
  P.SEND_MESSAGES |
  P.READ_MESSAGE_HISTORY |
  P.ATTACH_FILES |
  P.ADD_REACTIONS |
  P.CONNECT |
  P.SPEAK |
  P.VIDEO |
  P.SCREEN_SHARE

// The roles of a new server: the default one, "Moderador" and "Administrador".
export const MEMBER_PERMISSIONS: bigint = DM_PERMISSIONS | P.CREATE_INVITE | P.CHANGE_NICKNAME

export const MODERATOR_PERMISSIONS: bigint =
  MEMBER_PERMISSIONS |
  P.MANAGE_MESSAGES |
  P.MENTION_EVERYONE |
  P.MANAGE_NICKNAMES |
  P.KICK_MEMBERS |
  P.BAN_MEMBERS |
  P.MUTE_MEMBERS |
  P.MOVE_MEMBERS |
  P.MANAGE_INVITES |
  P.VIEW_AUDIT_LOG

export const ADMINISTRATOR_PERMISSIONS: bigint = P.ADMINISTRATOR

/** The member and the server that a computation is about. */
export interface PermissionInput {
  ownerId: string
  userId: string
  roles: { id: string; permissions: bigint; position: number; isDefault: boolean }[]
  /** The default role, which everybody holds, may be left out. */
  memberRoleIds: string[]
}

export interface OverwriteInput {
  targetType: 'role' | 'member'
  targetId: string
  allow: bigint
  deny: bigint
}

/** Whether `perms` holds every bit of `wanted`. */
export function hasPermission(perms: bigint, wanted: bigint): boolean {
  return (perms & P.ADMINISTRATOR) !== 0n || (perms & wanted) === wanted
}

export function serverPermissions({ ownerId, userId, roles, memberRoleIds }: PermissionInput): bigint {
  if (userId === ownerId) return ALL_PERMISSIONS
  let perms = roles.find((role) => role.isDefault)?.permissions ?? 0n
  for (const role of roles) if (memberRoleIds.includes(role.id)) perms |= role.permissions
  return (perms & P.ADMINISTRATOR) !== 0n ? ALL_PERMISSIONS : perms
}

export function channelPermissions(
  input: PermissionInput,
  categoryOverwrites: OverwriteInput[],
  channelOverwrites: OverwriteInput[],
): bigint {
  const base = serverPermissions(input)
  if (base === ALL_PERMISSIONS) return base
  const perms = applyOverwrites(applyOverwrites(base, input, categoryOverwrites), input, channelOverwrites)
  // Whoever cannot see a channel holds nothing in it.
  return (perms & P.VIEW_CHANNEL) === 0n ? 0n : perms
}

export function applyOverwrites(perms: bigint, input: PermissionInput, overwrites: OverwriteInput[]): bigint {
  if (overwrites.length === 0) return perms
  const defaultRoleId = input.roles.find((role) => role.isDefault)?.id
  const ofRoles = overwrites.filter((overwrite) => overwrite.targetType === 'role')

  const everyone = ofRoles.find((overwrite) => overwrite.targetId === defaultRoleId)
  if (everyone) perms = (perms & ~everyone.deny) | everyone.allow

  // The member's roles count as one, so what any of them allows wins over what another denies.
  let allow = 0n
  let deny = 0n
  for (const overwrite of ofRoles) {
    if (overwrite.targetId === defaultRoleId || !input.memberRoleIds.includes(overwrite.targetId)) continue
    allow |= overwrite.allow
    deny |= overwrite.deny
  }
  perms = (perms & ~deny) | allow

  const own = overwrites.find(
    ({ targetType, targetId }) => targetType === 'member' && targetId === input.userId,
  )
  return own ? (perms & ~own.deny) | own.allow : perms
}

/** Roles and members can be managed only below one's own top position. */
export function topRolePosition({ ownerId, userId, roles, memberRoleIds }: PermissionInput): number {
  if (userId === ownerId) return Infinity
  return Math.max(0, ...roles.filter((role) => memberRoleIds.includes(role.id)).map((role) => role.position))
}

/** Reads a permission set as it travels. Anything but 1 to 20 digits is the empty set: "-1" would set every bit. */
export function parsePermissions(value: string | number | null | undefined): bigint {
  const text = String(value ?? '')
  return /^\d{1,20}$/.test(text) ? BigInt(text) & ALL_PERMISSIONS : 0n
}
