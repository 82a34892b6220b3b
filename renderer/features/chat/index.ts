export {
  type ChannelHistory,
  emptyChannelHistory,
  type HistoryPage,
  type PendingSend,
  useMessages,
} from './store.ts'
