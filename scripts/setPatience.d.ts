/**
 * Types the CommonJS function `setPatience` for TypeScript code that imports it.
 */
declare function setPatience(argumentsOfRun: string[], forNamedFiles: number): void
export = setPatience
