/** Where the trays of the four products stand, and the bag. */
export const TRAY_X = [112, 240, 368, 496]
export const TRAY_Y = 406
export const BAG_POINT = { x: 668, y: 404 }
export const CUSTOMER_Y = 238
export const BUBBLE_Y = 148
