/** How long a picture that may be seen once stays open. */
export const VIEW_ONCE_SECONDS = 15
