type InsertLines = (
  linesByPlace: Record<string, string[]>
) => <Project extends { modResults: { contents: string } }>(project: Project) => Project

/** Puts lines before those of a generated source that begin with the given texts. */
export const insertLines: InsertLines
