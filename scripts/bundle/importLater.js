// What `import()` calls in the exported page, in the place of Expo's own, which knows one file for a
// module and takes a module that is there for one whose imports are there, too.
module.exports = async (id) => {
  const { files, needs } = globalThis.laterParts ?? { needs: {} }
  await Promise.all((needs[id] ?? []).map((index) => globalThis.loadPart(files[index])))
  return require.importAll(id)
}
