/*
 * Names every request once as a method signature keyed by its HTTP method and path, and lets the
 * compiler look up from an address what goes in and what comes back. A method and a concrete
 * address are joined with a space, reduced by `Shape` to a form without parameter names or query,
 * and looked up in `Lines`; the line found yields the arguments and the answer. `Filled` and
 * `AddressOf` go the other way, from a wanted answer to the addresses that give it. Both
 * directions read the same interface, so a changed line reaches each of their users. There are
 * only types here, so nothing is checked or converted at run time.
 */
import type * as z from 'zod'
import type { BattleItemId } from '#shared/battle/items.ts'
import type { BattleProfile, BattleView, RuptureOffer, StarterSkill } from '#shared/battle/records.ts'
import type { Board, CallActs } from '#shared/call-games/activities.ts'
import type { ArtView, StepAnswer } from '#shared/call-games/art-view.ts'
import type { CallPool } from '#shared/call-games/call-bets.ts'
import type { CityView } from '#shared/call-games/city-view.ts'
import type { StoredStroke } from '#shared/call-games/drawing.ts'
import type {
  KaraokeHit,
  KaraokeReport,
  KaraokeVideos,
  KaraokeView,
} from '#shared/call-games/karaoke-view.ts'
import type { WordGuessAnswer, WordRankEntry, WordView } from '#shared/call-games/word-view.ts'
import type { AuctionListing, AuctionPrice } from '#shared/casino/auction.ts'
import type { BankRoom } from '#shared/casino/bank.ts'
import type {
  AviatorRound,
  BetMove,
  BetsState,
  BetsSummary,
  BlackjackTable,
  CashierState,
  MinesGame,
  TableRound,
} from '#shared/casino/records.ts'
import type { GameDetail, SportsBoard, SportsTicket } from '#shared/casino/sports-records.ts'
import type { MusicAdded, MusicPresence, MusicState } from '#shared/music.ts'
import type { PartyConfig, PartyMoveBody, PauseChoice } from '#shared/party/requests.ts'
import type { RobotLook } from '#shared/party/robots.ts'
import type { PartyView } from '#shared/party/views.ts'
import type { Egg } from '#shared/pet/egg.ts'
import type { PetLook } from '#shared/pet/look.ts'
import type { MailReply, Mailbox } from '#shared/pet/mail.ts'
import type { ExpeditionResult, PestHitResult, Pet, PetActionResult } from '#shared/pet/records.ts'
import type { BoxPrize, MarketOffer } from '#shared/pet/shop.ts'
import type { PetFriend, Relation, Trade, Visit, VisitRoom } from '#shared/pet/social.ts'
import type { CollectResult, RestockResult, RestockSessionInfo, StallsState } from '#shared/pet/stalls.ts'
import type { DuelMatch, TableGameReward, TableGameSession } from '#shared/pet/table-games/records.ts'
import type {
  CallAdmission,
  Gif,
  InvitedServer,
  LinkPreview,
  MemoryPeriod,
  PlatformCounter,
  PlatformUser,
  Recap,
  SignInAnswer,
} from './answers.ts'
import type {
  Attachment,
  AuditEntry,
  Ban,
  Channel,
  FullServer,
  Invite,
  LoginSession,
  Member,
  Message,
  NotificationRecord,
  Role,
  Server,
  ServerMeta,
  Sticker,
  User,
} from './records.ts'
import type { Sound } from '#shared/sounds.ts'
import type { CaveHit, CaveTravel } from '#shared/world/cave/answers.ts'
import type {
  CashQuote,
  FarmRankingEntry,
  FarmRefusal,
  HitAnswer,
  PlotAnswer,
  PressAnswer,
  SaleAnswer,
  WorldFirsts,
} from '#shared/world/farm/answers.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import type { VisitCandidate } from '#shared/world/farm/visits.ts'
import type {
  CaughtFish,
  FishSale,
  FishingCast,
  FishingResult,
  FishingState,
  MeltedCast,
} from '#shared/world/lake/fishing.ts'
import type { WorldRoom } from '#shared/world/room.ts'
import type * as accounts from './requests/accounts.ts'
import type * as bank from './requests/bank.ts'
import type * as battle from './requests/battle.ts'
import type * as callBets from './requests/call-bets.ts'
import type * as callGames from './requests/call-games.ts'
import type * as casino from './requests/casino.ts'
import type * as drawing from './requests/drawing.ts'
import type * as farm from './requests/farm.ts'
import type * as fishing from './requests/fishing.ts'
import type * as messages from './requests/messages.ts'
import type * as music from './requests/music.ts'
import type * as pets from './requests/pets.ts'
import type * as rolls from './requests/rolls.ts'
import type * as servers from './requests/servers.ts'
import type * as sounds from './requests/sounds.ts'
import type * as sports from './requests/sports.ts'
import type * as voice from './requests/voice.ts'
import type * as world from './requests/world.ts'

/**
 * All that the page asks of the server, in `/api/v1`: what it sends as the argument, what it gets as the result. A body
 * is JSON, a `query` stands behind the address, and `void` is an answer without content. The compiler holds the page's
 * requests and the local server's routes to it, so a new address begins with its line here.
 */
export interface Requests {
  // The server, accounts and people.
  'POST /diag/logs'(body: {
    /**
     * This body is typed in place and not through a schema, so bounds and lengths are not stated
     * with it. `file` is text inside the JSON here, unlike the `file` of a `Form`, which stands
     * for bytes.
     */
    file: string
    /**
     * Plain text: the type lists no allowed values, so a new one needs no change here.
     */
    platform: string
    /**
     * Required, like the other fields of this body: leaving one out is a compile error for the
     * asker. It is a string, as `version` is in `ServerMeta`, so comparing two of them with `<`
     * would go by characters and put "10" before "9".
     */
    version: string
    /**
     * A real number, because it travels in a JSON body. The `offset` of `GET /gifs` is a string
     * instead, since it stands in the address as text.
     */
    offset: number
    gz: string
  }): void
  'GET /meta'(): ServerMeta
  'POST /auth/register'(body: Body<typeof accounts.registerSchema>): SignInAnswer
  'POST /auth/login'(body: Body<typeof accounts.loginSchema>): SignInAnswer
  'POST /auth/logout'(): void
  'POST /auth/password/change'(body: Body<typeof accounts.changePasswordSchema>): { revokedSessions: number }
  'GET /auth/sessions'(): LoginSession[]
  'POST /auth/sessions/revoke-others'(): { revoked: number }
  'DELETE /auth/sessions/:id'(): void
  'GET /users/@me'(): User
  'GET /users/:user'(): User
  'PATCH /users/@me'(body: Body<typeof accounts.updateProfileSchema>): User
  'PUT /users/@me/avatar'(file: Form): User
  'DELETE /users/@me/avatar'(): User
  'POST /users/@me/username'(body: Body<typeof accounts.changeUsernameSchema>): User
  'PUT /users/@me/settings'(body: Body<typeof accounts.userSettingsSchema>): void
  'PUT /users/@me/activity'(body: Body<typeof accounts.activitySchema>): void
  'DELETE /users/@me'(body: Body<typeof accounts.deleteAccountSchema>): void
  'POST /relationships/requests'(
    body: Body<typeof accounts.friendRequestSchema>,
  ): { status?: 'accepted' | 'pending' } | null | void
  'POST /relationships/requests/:user/accept'(): void
  'DELETE /relationships/requests/:user'(): void
  'DELETE /relationships/friends/:user'(): void
  'PUT /relationships/blocks/:user'(): void
  'DELETE /relationships/blocks/:user'(): void
  'POST /dms'(body: Body<typeof accounts.openDmSchema>): Channel
  'DELETE /dms/:channel'(): void
  'GET /notifications'(query: { limit?: string }): NotificationRecord[]
  'POST /notifications/read-all'(): void
  'POST /notifications/:id/read'(): void
  'GET /me/memories'(): { today: string; periods: MemoryPeriod[] }
  'GET /me/recap'(query: { year?: string }): Recap
  /** The page tells people where its token stands: on the server's console and in `setup-token.txt`, beside its data. */
  'POST /setup/claim-admin'(body: Body<typeof accounts.claimAdminSchema>): { user: User }
  'GET /admin/stats'(): Record<PlatformCounter, number>
  'GET /admin/users'(query: { q?: string; limit?: string }): PlatformUser[]
  'GET /admin/audit-log'(query: { limit?: string }): AuditEntry[]
  'POST /admin/users/:user/reset-password'(): { temporaryPassword: string }
  'POST /admin/users/:user/disable'(): void
  'POST /admin/users/:user/enable'(): void
  'DELETE /admin/users/:user'(): { deletedServers: number }

  // Servers, their channels and members.
  /** The dialog promises a text and a voice channel, and the roles "Moderador" and "Administrador". */
  'POST /servers'(body: Body<typeof servers.createServerSchema>): FullServer
  'PATCH /servers/:server'(body: Body<typeof servers.updateServerSchema>): Server
  'PUT /servers/:server/icon'(file: Form): Server
  'DELETE /servers/:server/icon'(): Server
  'DELETE /servers/:server'(body: Body<typeof servers.deleteServerSchema>): void
  'POST /servers/:server/transfer'(body: Body<typeof servers.transferServerSchema>): void
  'GET /servers/:server/audit-log'(): AuditEntry[]
  'POST /servers/:server/channels'(body: Body<typeof servers.createChannelSchema>): Channel
  'PATCH /channels/:channel'(body: Body<typeof servers.updateChannelSchema>): Channel
  'DELETE /channels/:channel'(): void
  'PUT /channels/:channel/overwrites/:type/:target'(body: Body<typeof servers.overwriteSchema>): Channel
  'DELETE /channels/:channel/overwrites/:type/:target'(): Channel
  'PATCH /servers/:server/channels/positions'(body: Body<typeof servers.channelPositionsSchema>): void
  'POST /servers/:server/roles'(body: Body<typeof servers.roleSchema>): Role
  'PATCH /servers/:server/roles/positions'(body: { id: string; position: number }[]): Role[]
  'PATCH /servers/:server/roles/:role'(body: Body<typeof servers.roleSchema>): void
  'DELETE /servers/:server/roles/:role'(): void
  'GET /servers/:server/members'(query: { limit?: string }): Member[]
  'PATCH /servers/:server/members/:user'(body: Body<typeof servers.updateMemberSchema>): Member
  'DELETE /servers/:server/members/@me'(): void
  'DELETE /servers/:server/members/:user'(): void
  'GET /servers/:server/bans'(): Ban[]
  'PUT /servers/:server/bans/:user'(body: Body<typeof servers.banSchema>): void
  'DELETE /servers/:server/bans/:user'(): void
  'GET /servers/:server/invites'(): Invite[]
  'POST /servers/:server/invites'(body: Body<typeof servers.createInviteSchema>): Invite
  'GET /invites/:code'(): { server: InvitedServer }
  'POST /invites/:code/accept'(): FullServer
  'DELETE /invites/:code'(): void

  // Messages, files and what stands in them.
  'GET /channels/:channel/messages'(query: Body<typeof messages.messageHistorySchema>): Message[]
  'POST /channels/:channel/messages'(body: Body<typeof messages.sendMessageSchema>): Message
  'PATCH /channels/:channel/messages/:message'(body: Body<typeof messages.editMessageSchema>): Message
  'DELETE /channels/:channel/messages/:message'(): void
  'GET /channels/:channel/pins'(): Message[]
  'PUT /channels/:channel/pins/:message'(): void
  'DELETE /channels/:channel/pins/:message'(): void
  'POST /channels/:channel/read'(body: Body<typeof messages.markReadSchema>): void
  'GET /channels/:channel/messages/:message/reactions/:emoji'(): User[]
  'PUT /channels/:channel/messages/:message/reactions/:emoji'(): void
  'DELETE /channels/:channel/messages/:message/reactions/:emoji'(): void
  'POST /channels/:channel/polls'(body: Body<typeof messages.createPollSchema>): Message
  'PUT /channels/:channel/messages/:message/poll'(body: Body<typeof messages.votePollSchema>): void
  'POST /channels/:channel/roll'(body: Body<typeof rolls.rollSchema>): Message
  'POST /channels/:channel/messages/:message/jokenpo'(body: Body<typeof rolls.jokenpoPickSchema>): void
  'GET /embeds/preview'(query: { url: string }): { embed: LinkPreview | null }
  'DELETE /channels/:channel/messages/:message/embeds'(): void
  'POST /attachments'(files: Form): Attachment[]
  'GET /attachments/:file/download'(): Download
  'POST /attachments/:file/view-once'(): Download
  'GET /stickers'(): Sticker[]
  'POST /stickers'(file: Form): Sticker
  'GET /stickers/:sticker/image'(): Download
  'POST /stickers/:sticker/save'(): Sticker
  'DELETE /stickers/:sticker'(): void
  'GET /gifs'(query: { q?: string; offset?: string }): { items: Gif[]; page: number }
  'GET /search/messages'(query: Body<typeof messages.searchMessagesSchema>): {
    /**
     * Nothing in the type ties this number to the length of `messages`, so code that shows or
     * pages through the results has to read the two separately.
     */
    total: number
    /**
     * These are the same full records that the channel history returns as a bare array; they are
     * wrapped here because a number travels with them. Each one names its own `channelId`, which
     * is what a reader has to go by when results come from more than one channel.
     */
    messages: Message[]
  }

  // Calls. The media itself runs over LiveKit.
  'POST /voice/join'(body: Body<typeof voice.joinVoiceSchema>): CallAdmission
  'POST /voice/leave'(): void
  'PATCH /voice/state'(body: Body<typeof voice.voiceStateSchema>): void
  'POST /voice/ring/decline'(body: { channelId: string }): void
  'POST /voice/:channel/members/:user/mute'(body: Body<typeof voice.serverMuteSchema>): void
  'POST /voice/:channel/members/:user/disconnect'(): void
  'POST /voice/:channel/members/:user/move'(body: { channelId: string }): void
  'POST /voice/stream-token'(): Omit<CallAdmission, 'canPublishSources'>
  'PUT /voice/stream-preview'(body: { image: string }): void
  'GET /voice/streams/:user/preview'(): { channelId: string; image?: string; at?: string }
  'POST /voice/streams/:user/react'(body: Body<typeof voice.streamReactionSchema>): void
  'POST /voice/stream-diag'(body: { event: string; detail: string; version: string }): void
  'GET /call-acts'(): CallActs[]

  // Music, sounds and bets in a call.
  'GET /music/player'(): Download
  'POST /baladinha/:channel/cmd'(body: Body<typeof music.musicCommandSchema>): {
    /**
     * The same type that start, stop, control and the plain `GET /music/:channel` answer with, so
     * a typed command and a pressed button can feed one and the same handler.
     */
    state: MusicState
    /**
     * Optional, so the asker has to cope with an answer that holds the state alone. When it is
     * there, it is a full `Message`, the type that sending to a channel returns.
     */
    message?: Message
  }
  'GET /music/active'(): { rooms?: MusicPresence[]; channelIds?: string[] }
  'GET /music/:channel'(): MusicState
  'POST /music/:channel/start'(): MusicState
  'POST /music/:channel/stop'(): MusicState
  'POST /music/:channel/leave'(): MusicState
  'POST /music/:channel/restart'(body: Body<typeof music.restartMusicSchema>): MusicState
  'POST /music/:channel/queue'(body: Body<typeof music.queueMusicSchema>): MusicAdded
  'POST /music/:channel/fav'(body: Body<typeof music.favouriteTrackSchema>): MusicState
  'POST /music/:channel/favs/play'(): MusicAdded
  'POST /music/:channel/control'(body: Body<typeof music.controlMusicSchema>): MusicState
  'POST /music/:channel/report'(body: Body<typeof music.reportTrackSchema>): MusicState
  'GET /servers/:server/sounds'(): Sound[]
  'POST /servers/:server/sounds'(form: Form, query: Body<typeof sounds.addSoundSchema>): Sound
  'GET /servers/:server/sounds/:sound/file'(): Download
  'POST /servers/:server/sounds/:sound/play'(): void
  'DELETE /servers/:server/sounds/:sound'(): void
  'GET /call-pools'(): CallPool[]
  'POST /call-pools'(body: Body<typeof callBets.openCallBetSchema>): CallPool
  'POST /call-pools/:bet/join'(body: Body<typeof callBets.joinCallBetSchema>): CallPool
  'POST /call-pools/:bet/vote'(body: Body<typeof callBets.voteCallBetSchema>): CallPool
  'POST /call-pools/:bet/cancel'(): CallPool

  // Games in a call.
  'GET /board/:channel'(): { board: Board | null }
  'POST /board/:channel/open'(): { board: Board | null }
  'DELETE /board/:channel'(): void
  'POST /board/:channel/draw'(body: Body<typeof drawing.drawSchema>): { board: Board | null }
  'POST /board/:channel/undo'(body: { id: string }): { board: Board | null }
  'POST /board/:channel/clear'(body: { userId?: string }): { board: Board | null }
  'PUT /board/:channel/block'(body: Body<typeof drawing.blockDrawerSchema>): { board: Board | null }
  'GET /art/:channel'(): { view: ArtView | null; strokes?: StoredStroke[] }
  'POST /art/:channel/open'(): { view: ArtView | null; strokes?: StoredStroke[] }
  'DELETE /art/:channel'(): void
  'PUT /art/:channel/config'(body: Body<typeof drawing.artConfigSchema>): Seen<ArtView>
  'POST /art/:channel/join'(): Seen<ArtView>
  'POST /art/:channel/leave'(): Seen<ArtView>
  'POST /art/:channel/start'(): Seen<ArtView>
  'POST /art/:channel/again'(): Seen<ArtView>
  'POST /art/:channel/pick'(body: Body<typeof drawing.artPickSchema>): Seen<ArtView>
  'POST /art/:channel/hint'(): Seen<ArtView>
  'POST /art/:channel/skip'(): Seen<ArtView>
  'POST /art/:channel/guess'(body: Body<typeof drawing.artGuessSchema>): Seen<ArtView>
  'POST /art/:channel/draw'(body: Body<typeof drawing.drawSchema>): Seen<ArtView>
  'POST /art/:channel/undo'(body: { id: string }): Seen<ArtView>
  'POST /art/:channel/clear'(): Seen<ArtView>
  'POST /art/:channel/draft'(body: StepAnswer): void
  'POST /art/:channel/submit'(body: StepAnswer): Seen<ArtView>
  'POST /art/:channel/unsubmit'(): Seen<ArtView>
  'POST /art/:channel/album'(body: { chain?: number }): Seen<ArtView>
  'GET /city/:channel'(): Seen<CityView>
  'POST /city/:channel/open'(): Seen<CityView>
  'DELETE /city/:channel'(): void
  'PUT /city/:channel/config'(body: Body<typeof callGames.cityConfigSchema>): Seen<CityView>
  'POST /city/:channel/join'(): Seen<CityView>
  'POST /city/:channel/leave'(): Seen<CityView>
  'POST /city/:channel/start'(): Seen<CityView>
  'POST /city/:channel/again'(): Seen<CityView>
  'POST /city/:channel/night'(body: Body<typeof callGames.cityNightSchema>): Seen<CityView>
  'POST /city/:channel/skip'(): Seen<CityView>
  'POST /city/:channel/vote'(body: Body<typeof callGames.cityVoteSchema>): Seen<CityView>
  'GET /word/:channel'(): Seen<WordView>
  'POST /word/:channel/open'(): Seen<WordView>
  'DELETE /word/:channel'(): void
  'GET /word/:channel/ranking'(): WordRankEntry[]
  'PUT /word/:channel/config'(body: Body<typeof callGames.wordConfigSchema>): Seen<WordView>
  'POST /word/:channel/join'(): Seen<WordView>
  'POST /word/:channel/leave'(): Seen<WordView>
  'POST /word/:channel/start'(): Seen<WordView>
  'POST /word/:channel/again'(): Seen<WordView>
  'POST /word/:channel/pick'(body: Body<typeof callGames.wordPickSchema>): Seen<WordView>
  'POST /word/:channel/pass'(): Seen<WordView>
  'POST /word/:channel/guess'(body: Body<typeof callGames.wordGuessSchema>): WordGuessAnswer
  'POST /word/:channel/power'(body: Body<typeof callGames.wordPowerSchema>): { hit: number }
  'POST /word/:channel/type'(body: Body<typeof callGames.wordTypingSchema>): void
  'GET /karaoke/ear'(): Download
  'GET /karaoke/:channel'(): Seen<KaraokeView>
  'POST /karaoke/:channel/open'(): Seen<KaraokeView>
  'DELETE /karaoke/:channel'(): void
  'POST /karaoke/:channel/search'(body: Body<typeof callGames.searchSongSchema>): { hits: KaraokeHit[] }
  'POST /karaoke/:channel/videos'(body: Body<typeof callGames.suggestSongSchema>): { videos: KaraokeVideos }
  'POST /karaoke/:channel/suggest'(body: Body<typeof callGames.suggestSongSchema>): Seen<KaraokeView>
  'DELETE /karaoke/:channel/queue/:id'(): Seen<KaraokeView>
  'PUT /karaoke/:channel/pick'(body: Body<typeof callGames.pickSongSchema>): Seen<KaraokeView>
  'PUT /karaoke/:channel/config'(body: Body<typeof callGames.karaokeConfigSchema>): Seen<KaraokeView>
  'POST /karaoke/:channel/start'(): Seen<KaraokeView>
  'POST /karaoke/:channel/stop'(): Seen<KaraokeView>
  'POST /karaoke/:channel/again'(): Seen<KaraokeView>
  'PUT /karaoke/:channel/mic'(body: Body<typeof callGames.karaokeMicSchema>): Seen<KaraokeView>
  'POST /karaoke/:channel/heard'(body: Body<typeof callGames.heardWordsSchema>): void
  'POST /karaoke/:channel/player'(body: KaraokeReport): void

  // The party.
  'GET /party/:channel'(): Seen<PartyView>
  'POST /party/:channel/open'(): Seen<PartyView>
  'DELETE /party/:channel'(): void
  'POST /party/:channel/join'(): Seen<PartyView>
  'POST /party/:channel/leave'(): Seen<PartyView>
  'PUT /party/:channel/config'(body: PartyConfig): Seen<PartyView>
  'POST /party/:channel/start'(): Seen<PartyView>
  'POST /party/:channel/again'(): Seen<PartyView>
  'POST /party/:channel/ready'(): void
  'POST /party/:channel/pause'(body: { k: PauseChoice }): void
  'POST /party/:channel/mira'(body: PartyMoveBody<'mira'>): void
  'POST /party/:channel/shelf'(body: PartyMoveBody<'shelf'>): void
  'POST /party/:channel/pot'(body: PartyMoveBody<'pot'>): void
  'POST /party/:channel/crime/swap'(body: PartyMoveBody<'crime/swap'>): void
  'POST /party/:channel/crime/move'(body: PartyMoveBody<'crime/move'>): { ok: true } | void
  'POST /party/:channel/piso'(body: PartyMoveBody<'piso'>): void
  'POST /party/:channel/piso/mark'(body: PartyMoveBody<'piso/mark'>): void
  'POST /party/:channel/piso/punch'(body: PartyMoveBody<'piso/punch'>): void
  'POST /party/:channel/bomba'(body: PartyMoveBody<'bomba'>): void
  'POST /party/:channel/ponte'(body: PartyMoveBody<'ponte'>): void
  'POST /party/:channel/bomber/me'(body: PartyMoveBody<'bomber/me'>): void
  'POST /party/:channel/bomber/bomb'(body: PartyMoveBody<'bomber/bomb'>): void
  'POST /party/:channel/bomber/kick'(body: PartyMoveBody<'bomber/kick'>): void
  'POST /party/:channel/bomber/act'(body: PartyMoveBody<'bomber/act'>): void
  'POST /party/:channel/corre'(body: PartyMoveBody<'corre'>): void
  'POST /party/:channel/corre/pick'(body: PartyMoveBody<'corre/pick'>): void
  'POST /party/:channel/corre/use'(body: PartyMoveBody<'corre/use'>): void
  'POST /party/:channel/tower/me'(body: PartyMoveBody<'tower/me'>): void
  'POST /party/:channel/tower/pick'(body: PartyMoveBody<'tower/pick'>): { ok: true } | void
  'POST /party/:channel/tower/drop'(body: PartyMoveBody<'tower/drop'>): void
  'POST /party/:channel/tower/step'(body: PartyMoveBody<'tower/step'>): void
  'POST /party/:channel/tower/bounce'(body: PartyMoveBody<'tower/bounce'>): void
  'POST /party/:channel/tower/give'(body: PartyMoveBody<'tower/give'>): void
  'POST /party/:channel/tower/punch'(body: PartyMoveBody<'tower/punch'>): void
  'POST /party/:channel/tower/use'(body: PartyMoveBody<'tower/use'>): { ok: true } | void
  'GET /robots/@me'(): { look: RobotLook | null; paid: boolean; price: number }
  'PUT /robots/@me'(body: RobotLook): void
  'POST /robots/@me/draw'(): void
  'GET /robots/:userId/draw'(): { draw: string | null }

  // The pet.
  'GET /pets/@me'(): Pet | null
  'GET /pets/look/:user'(): PetLook | null
  'POST /pets/@me/taps'(body: Body<typeof pets.petTapsSchema>): Pet
  'POST /pets/@me/introduce'(): Pet
  'PUT /pets/@me/name'(body: Body<typeof pets.petNameSchema>): Pet
  'POST /pets/@me/actions'(body: Body<typeof pets.petActionSchema>): PetActionResult
  'POST /pets/@me/pest/:pest/hit'(body: Body<typeof pets.pestHitSchema>): PestHitResult
  'POST /pets/@me/boost/:boost'(): PetActionResult
  'PUT /pets/@me/accessories'(body: Body<typeof pets.wornAccessoriesSchema>): Pet
  'POST /pets/@me/expedition'(): ExpeditionResult
  'POST /pets/@me/expedition/recall'(): Pet
  'PUT /pets/@me/room/layout'(body: Body<typeof pets.roomLayoutSchema>): Pet
  'POST /pets/@me/room/floor'(body: Body<typeof pets.storeySchema>): Pet
  'PUT /pets/@me/room/floor-home'(body: Body<typeof pets.storeySchema>): Pet
  'PUT /pets/@me/room/view'(body: Body<typeof pets.roomViewSchema>): Pet
  'POST /pets/@me/luxury/tint'(body: Body<typeof pets.tintSchema>): Pet
  'POST /pets/@me/room/expand'(): Pet
  'POST /pets/@me/room/floors'(): Pet
  'POST /pets/@me/shop/box'(body: Body<typeof pets.buyBoxSchema>): { pet: Pet; prize: BoxPrize }
  'POST /pets/@me/shop/reset'(): { pet: Pet }
  'GET /pets/@me/market'(): { offers: MarketOffer[]; crisis: boolean }
  'POST /pets/@me/market/buy'(body: Body<typeof pets.marketBuySchema>): {
    pet: Pet
    offers: MarketOffer[]
    /**
     * Optional: a reader that names the purchase must handle its absence, though `pet` and
     * `offers` are there either way.
     */
    bought?: MarketOffer
  }
  'GET /pets/friends'(): PetFriend[]
  'GET /pets/rooms/:host'(): VisitRoom
  'POST /pets/rooms/:host/social'(body: Body<typeof pets.socialActionSchema>): { relation: Relation }
  'GET /pets/visits/here'(): Visit[]
  'POST /pets/visits'(body: Body<typeof pets.visitSchema>): Visit
  'POST /pets/visits/:visit/ping'(): void
  'POST /pets/visits/:visit/end'(): void
  'POST /pets/visits/:visit/floor'(body: Body<typeof pets.storeySchema>): void
  'POST /pets/relations/:user/love'(): { relation: Relation }
  'POST /pets/relations/:user/love/accept'(): { relation: Relation }
  'POST /pets/relations/:user/love/decline'(): { relation: Relation }
  'GET /pets/trades'(): Trade[]
  'POST /pets/trades'(body: Body<typeof pets.offerTradeSchema>): Trade
  'POST /pets/trades/:trade/counter'(body: Body<typeof pets.counterTradeSchema>): Trade
  'POST /pets/trades/:trade/accept'(): { trade: Trade; pet: Pet }
  'POST /pets/trades/:trade/decline'(): Trade
  'POST /pets/trades/:trade/cancel'(): Trade
  'GET /pets/@me/mail'(): Mailbox
  'POST /pets/@me/mail/read-all'(): Mailbox
  'POST /pets/@me/mail/:id/read'(): Mailbox
  'POST /pets/@me/mail/:id/gift'(): MailReply
  'POST /pets/@me/mail/:id/:answer'(): MailReply
  'POST /pets/@me/games'(body: Body<typeof pets.startTableGameSchema>): TableGameSession
  'POST /pets/rooms/:host/versus'(body: Body<typeof pets.startVersusSchema>): TableGameSession
  'POST /pets/@me/games/:game/finish'(body: Body<typeof pets.finishTableGameSchema>): TableGameReward
  'POST /pets/pvp/invite'(body: Body<typeof pets.duelInviteSchema>): { id: string }
  'POST /pets/pvp/invite/:invite/accept'(): DuelMatch
  'POST /pets/pvp/invite/:invite/decline'(): void
  'POST /pets/pvp/:match/move'(body: Body<typeof pets.duelMoveSchema>): DuelMatch
  'POST /pets/pvp/:match/leave'(): void
  'GET /pets/@me/stalls'(): StallsState
  'POST /pets/@me/stalls/buy'(body: Body<typeof pets.buyStallSchema>): StallsState
  'POST /pets/@me/stalls/minigame/start'(body: Body<typeof pets.startRestockSchema>): RestockSessionInfo
  'POST /pets/@me/stalls/minigame/complete'(body: Body<typeof pets.completeRestockSchema>): RestockResult
  'POST /pets/@me/stalls/collect-all'(): CollectResult
  'POST /pets/@me/stalls/:stallType/collect'(): CollectResult
  'POST /pets/@me/luxury/use'(body: Body<typeof pets.luxuryUseSchema>): Pet

  // Battles.
  'GET /battle/@me'(): BattleProfile
  'PUT /battle/@me/skills'(body: Body<typeof battle.equipSkillsSchema>): BattleProfile
  'POST /battle/@me/skills/:skill/learn'(body: Body<typeof battle.learnSkillSchema>): BattleProfile
  'POST /battle/@me/skills/:skill/scroll'(body: Body<typeof battle.makeScrollSchema>): BattleProfile
  'POST /battle/@me/scrolls/:skill/use'(body: Body<typeof battle.useScrollSchema>): BattleProfile
  'POST /battle/@me/scrolls/:skill/discard'(): BattleProfile
  'POST /battle/@me/scroll-intro'(): BattleProfile
  'POST /battle/@me/stones/:stone/:action'(): BattleProfile
  'POST /battle/@me/use'(body: { item: BattleItemId }): BattleProfile
  'POST /battle/shop/buy'(body: Body<typeof battle.battleShopBuySchema>): BattleProfile
  'POST /battle/invite'(body: Body<typeof battle.battleInviteSchema>): { id: string }
  'POST /battle/invite/:invite/accept'(): BattleView
  'POST /battle/invite/:invite/decline'(): void
  'POST /battle/training'(): BattleView
  'GET /battle/:battle'(): BattleView
  'POST /battle/:battle/bet'(body: Body<typeof battle.battleBetSchema>): BattleView
  'POST /battle/:battle/action'(body: Body<typeof battle.battleActionSchema>): BattleView
  'POST /battle/:battle/spectate'(): BattleView
  'POST /battle/:battle/unspectate'(): void
  'POST /battle/wild/fight'(): BattleView
  'POST /battle/wild/flee'(body: { smoke?: boolean }): { view?: BattleView }
  'GET /pets/@me/rupture'(): RuptureOffer
  'POST /pets/@me/rupture/choose'(body: { choice: string; egg?: Egg }): { pet: Pet }
  'GET /pets/@me/rupture/starter-skills'(): StarterSkill[]
  'POST /pets/@me/rupture/first-skill'(body: { skillId: string }): BattleProfile

  // Walking, the farm, the cave and the lake.
  'GET /world/clock'(): { now: number }
  'POST /world/enter'(body: Body<typeof world.worldEnterSchema>): WorldRoom
  'POST /world/leave'(): void
  'POST /world/move'(body: Body<typeof world.worldMoveSchema>): WorldRoom
  'POST /world/go'(body: Body<typeof world.worldGoSchema>): WorldRoom
  'POST /world/door'(body: Body<typeof world.worldDoorSchema>): WorldRoom
  'POST /world/chat'(body: Body<typeof world.worldChatSchema>): void
  'GET /farm/@me'(): FarmState | FarmRefusal
  'GET /farm/@me/shop/cash'(): CashQuote
  'POST /farm/@me/hoe'(body: Body<typeof farm.plotSchema>): PlotAnswer
  'POST /farm/@me/untill'(body: Body<typeof farm.plotSchema>): PlotAnswer
  'POST /farm/@me/water'(body: Body<typeof farm.plotSchema>): PlotAnswer
  'POST /farm/@me/refill'(): FarmState
  'POST /farm/@me/plant'(body: Body<typeof farm.plantSchema>): PlotAnswer
  'POST /farm/@me/harvest'(body: Body<typeof farm.plotSchema>): PlotAnswer
  'POST /farm/@me/fertilize'(body: Body<typeof farm.fertilizeSchema>): PlotAnswer
  'POST /farm/@me/place'(body: Body<typeof farm.placeSprinklerSchema>): PlotAnswer
  'POST /farm/@me/pickup'(body: Body<typeof farm.tileSchema>): PlotAnswer
  'POST /farm/@me/hit'(body: Body<typeof farm.hitDebrisSchema>): HitAnswer
  'POST /farm/@me/inv'(body: Body<typeof farm.moveItemSchema>): FarmState
  'POST /farm/@me/chest/name'(body: Body<typeof farm.nameChestSchema>): FarmState
  'POST /farm/@me/build'(body: Body<typeof farm.buildSchema>): FarmState
  'POST /farm/@me/build/move'(body: Body<typeof farm.moveBuildSchema>): FarmState
  'POST /farm/@me/barn/feed'(): FarmState
  'POST /farm/@me/barn/collect'(body: Body<typeof farm.tendBarnSchema>): FarmState
  'POST /farm/@me/barn/pet'(body: Body<typeof farm.tendBarnSchema>): FarmState
  'POST /farm/@me/barn/cure'(body: Body<typeof farm.tendBarnSchema>): FarmState
  'POST /farm/@me/barn/breed'(body: Body<typeof farm.barnAnimalSchema>): FarmState
  'POST /farm/@me/barn/sell'(body: Body<typeof farm.barnAnimalSchema>): FarmState
  'POST /farm/@me/barn/name'(body: Body<typeof farm.nameAnimalSchema>): FarmState
  'POST /farm/@me/pin/place'(body: Body<typeof farm.pinSchema>): FarmState
  'POST /farm/@me/pin/pickup'(body: Body<typeof farm.pinSchema>): FarmState
  'POST /farm/@me/silo/put'(body: Body<typeof farm.siloPutSchema>): FarmState
  'POST /farm/@me/silo/take'(body: Body<typeof farm.siloTakeSchema>): FarmState
  'POST /farm/@me/auto/charge'(body: Body<typeof farm.chargeSchema>): FarmState
  'POST /farm/@me/auto/press'(): PressAnswer
  'POST /farm/@me/cook'(body: Body<typeof farm.cookSchema>): FarmState
  'POST /farm/@me/eat'(body: Body<typeof farm.eatSchema>): FarmState
  'POST /farm/@me/sleep'(): FarmState
  'POST /farm/@me/factory/start'(body: Body<typeof farm.factoryStartSchema>): FarmState
  'POST /farm/@me/factory/claim'(): FarmState
  'POST /farm/@me/museum'(body: Body<typeof farm.museumSchema>): FarmState
  'POST /farm/@me/coruja'(): FarmState
  'POST /farm/@me/coruja/bye'(): FarmState
  'POST /farm/@me/coruja/caverna'(): FarmState
  'POST /farm/@me/shop/free'(): FarmState
  'POST /farm/@me/shop/seeds'(body: Body<typeof farm.buySeedsSchema>): FarmState
  'POST /farm/@me/shop/supply'(body: Body<typeof farm.buySupplySchema>): FarmState
  'POST /farm/@me/shop/care'(body: Body<typeof farm.buyCareSchema>): FarmState
  'POST /farm/@me/shop/auto'(body: Body<typeof farm.buyAutomationSchema>): FarmState
  'POST /farm/@me/shop/gear'(body: Body<typeof farm.buyGearSchema>): FarmState
  'POST /farm/@me/shop/kit'(body: Body<typeof farm.buyKitSchema>): FarmState
  'POST /farm/@me/shop/seeder'(): FarmState
  'POST /farm/@me/shop/chest'(): FarmState
  'POST /farm/@me/shop/barn'(): FarmState
  'POST /farm/@me/shop/feeder'(): FarmState
  'POST /farm/@me/shop/animal'(body: Body<typeof farm.buyAnimalSchema>): FarmState
  'POST /farm/@me/shop/sell'(body: Body<typeof farm.farmSaleSchema>): SaleAnswer
  'POST /farm/@me/shop/scrap'(body: Body<typeof farm.farmSaleSchema>): SaleAnswer
  'POST /farm/@me/orders/deliver'(body: Body<typeof farm.deliverOrderSchema>): FarmState
  'POST /farm/@me/shop/cash'(body: Body<typeof farm.cashEspigasSchema>): SaleAnswer
  'POST /farm/@me/shop/forge'(body: Body<typeof farm.forgeSchema>): FarmState
  'POST /farm/@me/shop/forge/claim'(): FarmState
  'POST /farm/@me/quests/:id/claim'(): FarmState
  'GET /farm/firsts'(): WorldFirsts
  'GET /farm/rankings'(): FarmRankingEntry[]
  'GET /farm/visit/friends'(): VisitCandidate[]
  'GET /farm/visit/auto'(): { auto: boolean }
  'PUT /farm/visit/auto'(body: Body<typeof farm.farmVisitAutoSchema>): void
  'POST /farm/visit/ask'(body: Body<typeof farm.farmVisitAskSchema>): { auto: boolean }
  'POST /farm/visit/answer'(body: Body<typeof farm.farmVisitAnswerSchema>): void
  'POST /farm/visit/enter'(): { state: FarmState; room: WorldRoom }
  'GET /farm/visit/state'(): FarmState | FarmRefusal
  'POST /farm/visit/perm'(body: Body<typeof farm.farmVisitPermSchema>): void
  'POST /farm/visit/kick'(body: Body<typeof farm.farmVisitKickSchema>): void
  'POST /farm/visit/donate'(body: Body<typeof farm.farmVisitDonateSchema>): { mine: FarmState }
  'POST /farm/visit/harvest'(body: Body<typeof farm.tileSchema>): PlotAnswer
  'POST /farm/visit/water'(body: Body<typeof farm.tileSchema>): PlotAnswer
  'POST /farm/visit/barn/feed'(): FarmState
  'POST /farm/visit/barn/collect'(body: Body<typeof farm.tendBarnSchema>): FarmState
  'POST /farm/visit/barn/pet'(body: Body<typeof farm.tendBarnSchema>): FarmState
  'POST /farm/visit/barn/cure'(body: Body<typeof farm.tendBarnSchema>): FarmState
  'POST /cave/@me/hit'(body: Body<typeof farm.hitRockSchema>): CaveHit
  'POST /cave/@me/down'(): CaveTravel
  'POST /cave/@me/floor'(body: Body<typeof farm.caveFloorSchema>): CaveTravel
  'POST /cave/@me/torch'(): FarmState
  'GET /fishing/@me'(): FishingState
  'GET /fishing/bucket/:userId'(): { name?: string; fish: CaughtFish[] }
  'POST /fishing/@me/cast'(body: Body<typeof fishing.castSchema>): FishingCast | MeltedCast
  'POST /fishing/@me/hook'(body: Body<typeof fishing.hookSchema>): void
  'POST /fishing/@me/finish'(body: Body<typeof fishing.finishCastSchema>): FishingResult
  'POST /fishing/@me/buy'(body: Body<typeof fishing.fishingBuySchema>): { state: FishingState; coins: number }
  'POST /fishing/@me/sell'(body: Body<typeof fishing.sellFishSchema>): FishSale
  'POST /fishing/@me/equip'(body: Body<typeof fishing.equipRodSchema>): { state: FishingState }
  'POST /fishing/@me/discard'(body: Body<typeof fishing.discardFishSchema>): { state: FishingState }
  'POST /fishing/@me/frame-skeleton'(): { success: boolean }

  // The bank and the casino.
  'GET /bank/state'(): { crisis?: boolean }
  'GET /bets/state'(): BetsState
  'POST /bank/enter'(): BankRoom
  'POST /bank/leave'(): void
  'POST /bank/move'(body: Body<typeof bank.bankMoveSchema>): BankRoom
  'GET /bank/auction/prices'(): { prices: Record<string, AuctionPrice | undefined> }
  'GET /bank/auction'(): { listings: AuctionListing[] }
  'POST /bank/auction'(body: Body<typeof bank.auctionSaleSchema>): { pet: Pet }
  'POST /bank/auction/:id/cancel'(): { pet: Pet }
  'POST /bank/auction/:id/buy'(): { pet: Pet }
  'POST /bank/luxury/buy'(body: Body<typeof bank.luxuryBuySchema>): Pet
  'GET /bets/cashier'(): CashierState
  'POST /bets/cashier'(body: Body<typeof casino.cashierSchema>): CashierState
  'POST /bets/cashier/:id/claim'(): CashierState
  'GET /bets/history'(query: Body<typeof casino.betHistorySchema>): BetsSummary
  'GET /bets/history/moves'(query: Body<typeof casino.betMovesSchema>): { moves: BetMove[]; more: boolean }
  'POST /bets/aviator'(body: Body<typeof casino.aviatorBetSchema>): {
    /**
     * Null is a possible answer, and 0 is a valid number beside it, so test for null explicitly: a
     * check such as `if (coins)` would treat an empty purse like a missing value. Writing the
     * field straight into a balance would put null there.
     */
    coins: number | null
    /**
     * The same type as in the cash-out answer below, so one handler can take both the placing of a
     * bet and its end.
     */
    state: AviatorRound
  }
  'POST /bets/aviator/cashout'(): { coins: number | null; state: AviatorRound }
  'GET /bets/blackjack/:id'(): BlackjackTable
  'POST /bets/blackjack/:id/sit'(): { table: BlackjackTable; coins: number | null }
  'POST /bets/blackjack/:id/bet'(body: Body<typeof casino.blackjackBetSchema>): {
    /**
     * `GET /bets/blackjack/:id` returns the table bare, while sitting, betting, acting and leaving
     * wrap it together with the coins. Code that shares a handler between them has to unwrap it
     * first.
     */
    table: BlackjackTable
    /**
     * May be null, as in the other table answers, so the balance shown can only be replaced when a
     * number came. The sports bet and the fishing shop, by contrast, promise a number.
     */
    coins: number | null
  }
  'POST /bets/blackjack/:id/action'(body: Body<typeof casino.blackjackActionSchema>): {
    /**
     * The table comes back whole after an action too, in the same wrapping as after a bet. That
     * lets one function take the answers of both.
     */
    table: BlackjackTable
    /**
     * An action can answer with null here just as a bet can. Keep the two fields apart when
     * handling it: a null in `coins` says nothing about `table`, which is present in every answer
     * of this type.
     */
    coins: number | null
  }
  'POST /bets/blackjack/:id/leave'(): { table: BlackjackTable; coins: number | null }
  'POST /bets/blackjack/:id/reaction'(body: Body<typeof casino.blackjackReactionSchema>): void
  'POST /bets/mines'(body: Body<typeof casino.startMinesSchema>): MinesGame
  'POST /bets/mines/:id/reveal'(body: Body<typeof casino.revealMineSchema>): MinesGame
  'POST /bets/mines/:id/cashout'(): MinesGame
  'GET /bets/roulette/:id'(): TableRound
  'PUT /bets/roulette/:id/bets'(body: Body<typeof casino.tableBetsSchema>): {
    /**
     * Nullable while `table` is not, so an answer without a number still carries a round to show.
     */
    coins: number | null
    /**
     * Roulette and the horses share both the `TableRound` type and the schema for bets, so a
     * change to either reaches both games. Reading the round and reporting ready give it bare,
     * without this wrapping. Leaving answers with nothing at all, unlike leaving a blackjack
     * table, which returns table and coins.
     */
    table: TableRound
  }
  'POST /bets/roulette/:id/ready'(): TableRound
  'POST /bets/roulette/:id/leave'(): void
  'GET /bets/horses/:id'(): TableRound
  'PUT /bets/horses/:id/bets'(body: Body<typeof casino.tableBetsSchema>): {
    /**
     * The same rule as for roulette: null and 0 are different answers, and only a number can
     * replace the balance.
     */
    coins: number | null
    /**
     * Because this has the same type as roulette's round, the compiler won't notice when a round
     * of one game is handed to code for the other; only the address tells them apart.
     */
    table: TableRound
  }
  'POST /bets/horses/:id/ready'(): TableRound
  'POST /bets/horses/:id/leave'(): void
  'GET /bets/sports/board'(): SportsBoard
  'GET /bets/sports/game/:id'(): GameDetail
  'GET /bets/sports/mine'(): { bets: SportsTicket[] }
  'POST /bets/sports/bet'(body: Body<typeof sports.sportsBetSchema>): { coins: number }
  'GET /bets/sports/unseen'(): { bets: SportsTicket[] }
  'POST /bets/sports/seen'(body: Body<typeof sports.sportsSeenSchema>): void

  // Only for tests: the program asks for them in development alone.
  'POST /party/:channel/dev/piso'(body: PartyMoveBody<'dev/piso'>): void
  'GET /dev/bank'(): { balance: number }
  'PUT /dev/bank'(body: { balance: number }): { balance: number }
  'PUT /dev/coins'(body: { coins: number }): { coins: number }
  'POST /dev/farm'(body: object): FarmState
}

/** What the schema lets through. What it says of lengths, bounds and defaults holds as well. */
type Body<Schema extends z.ZodType> = z.input<Schema>

/** A form, whose parts named `file` are files. */
export interface Form {
  /**
   * A marker for the compiler, not the data itself: the type is the literal text 'bytes', so a
   * real `Uint8Array` does not fit it. It lets type-level code tell a request that carries files
   * from one with a JSON body. Since the marker is the same for one file or several, the argument
   * name `files` at `POST /attachments` is only a hint to the reader; it is the answer there, an
   * array of `Attachment`, that shows several are possible.
   */
  file: 'bytes'
}

/** The bytes of a file, in place of JSON. */
export interface Download {
  /**
   * Stands beside the bytes because the bytes alone don't tell what they are. It is an open
   * string, so code that picks a case by it needs a branch for values it doesn't know.
   */
  type: string
  /**
   * Raw bytes are the reason this answer is kept apart from JSON: `JSON.stringify` would turn a
   * `Uint8Array` of 1 and 2 into the object {"0":1,"1":2}, which does not come back as an array.
   * Whoever carries answers therefore has to treat the lines that return `Download` differently
   * from the rest, and `AddressOf<'GET', Download>` names those that are read with GET.
   */
  bytes: Uint8Array
}

/** An activity as the reader sees it after the request; null for whoever is outside. */
interface Seen<View> {
  /**
   * The null sits inside an object, so "you are outside" is still an answer with content and can
   * be told from `void`, which has none. Readers must check it after any request that returns this
   * type, including ones such as leaving or skipping. The art lines for reading and opening spell
   * out their own type because they may add `strokes`; the board uses the name `board` in place of
   * `view`, so its answers do not fit here.
   */
  view: View | null
}

/**
 * These words have to match the start of the keys in `Requests` exactly, in capitals and followed
 * by one space. A line that began with another method would compile and would enter `Lines`, but
 * no `M` could reach it, so a new method has to be added here as well as there.
 */
export type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE'

/** `/pets/:pet/toys?old=1` and `/pets/${string}/toys` are both `/pets/-/toys`: so an address finds its line. */
type Shape<Path extends string> = Path extends `${infer Address}?${string}`
  ? Shape<Address>
  : Path extends `${infer Word}/${infer Rest}`
    ? `${Name<Word>}/${Shape<Rest>}`
    : Name<Path>
type Name<Word extends string> = string extends Word ? '-' : Word extends `:${string}` ? '-' : Word

type Lines = { [Key in keyof Requests as Shape<Key>]: Requests[Key] }
/**
 * Finds the signature for a method and an address. For 'GET' and
 * `/servers/${string}/members?limit=50` the joined text shrinks to 'GET /servers/-/members', whose
 * line takes a query and returns `Member[]`. `infer Key extends keyof Lines` names the shape and
 * checks it in one step, which is what permits `Lines[Key]`. The address has to begin with a
 * slash, without `/api/v1` and without a slash at the end, or the shape matches no key and the
 * result is never. For a union of addresses, one unknown member makes the whole result never.
 */
type Line<M extends Method, Path extends string> =
  Shape<`${M} ${Path}`> extends infer Key extends keyof Lines ? Lines[Key] : never

/** The address itself, or nothing that could be given where it has no line above. */
export type Known<M extends Method, Path extends string> = Path &
  ([Line<M, Path>] extends [never] ? never : unknown)
export type Asked<M extends Method, Path extends string> = Parameters<Line<M, Path>>
export type Answer<M extends Method, Path extends string> = ReturnType<Line<M, Path>>

/**
 * Replaces each named parameter by a hole, working from left to right. In
 * '/channels/:channel/pins' the part before the colon is '/channels/', the name runs to the next
 * slash, and 'pins' is handled in the next round, giving `/channels/${string}/pins`. A name at the
 * very end takes the second branch, as there is no slash after it. This relies on a colon standing
 * only before a parameter. A hole also accepts slashes and empty text, so `/users/${string}` lets
 * '/users/1/x' through: the result is looser than the word-by-word comparison in `Shape`.
 */
type Filled<Path extends string> = Path extends `${infer Before}:${infer Rest}`
  ? Rest extends `${string}/${infer After}`
    ? `${Before}${string}/${Filled<After>}`
    : `${Before}${string}`
  : Path

/** Every address that answers so. */
export type AddressOf<M extends Method, Wanted = unknown> = {
  [Key in keyof Requests]: Key extends `${M} ${infer Path}`
    ? ReturnType<Requests[Key]> extends Wanted
      ? Filled<Path> | (M extends 'GET' ? `${Filled<Path>}?${string}` : never)
      : never
    : never
}[keyof Requests]

/** What follows `Base` in an address, for those who always ask below it. */
export type Below<Base extends string, Address extends string> = Address extends `${Base}/${infer Rest}`
  ? Rest
  : never
