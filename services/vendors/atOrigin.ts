/** Values with the address of the services in place of "{origin}". */
export const atOrigin = <Values>(values: Values, origin: string): Values =>
  JSON.parse(JSON.stringify(values).replaceAll('{origin}', origin))
