/** A line is written when the logger's level is at least the line's value. */
export enum LoggerLevel {
  Debug = 3,
  Info = 2,
  Warn = 1,
  Error = 0,
}
