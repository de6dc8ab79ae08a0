const insertAt = (offset) => (linesByPlace) => (project) => {
  for (const [place, lines] of Object.entries(linesByPlace)) {
    const source = project.modResults.contents.split('\n')
    if (source.some((line) => line.trim() === lines[0])) continue // generated before, and not cleaned
    const at = source.findIndex((line) => line.trim().startsWith(place))
    if (at === -1)
      throw new Error(`The native project has no line "${place}" to put "${lines[0]}" at`)
    const [indent] = source[at].match(/^\s*/)
    source.splice(at + offset, 0, ...lines.map((line) => line && indent + line))
    project.modResults.contents = source.join('\n')
  }
  return project
}

/** Puts lines before those of a generated source that begin with the given texts, or after them. */
const insertLines = insertAt(0)
const insertLinesAfter = insertAt(1)

module.exports = { insertLines, insertLinesAfter }
