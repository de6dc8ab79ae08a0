/**
 * Sets how long tests wait for what doesn't come, in ms: a minute in a run of all, which makes any machine
 * slow, and less for whoever names files. Worker processes inherit it, for they don't know the names.
 */
module.exports = function setPatience(argumentsOfRun, forNamedFiles) {
  const namesFiles = argumentsOfRun.some((argument) => /^[^-\d]/.test(argument))
  process.env.PATIENCE ??= String(namesFiles ? forNamedFiles : 60_000)
}
