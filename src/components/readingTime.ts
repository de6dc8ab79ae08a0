/** In ms. What has been in sight for less is unread, and a finger that is on its way meant what was there before. */
export const READING_TIME = 1000
