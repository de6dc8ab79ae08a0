// A Babel plugin. typed-redux-saga gives an effect's result its type by `yield* call(…)`, where Redux-Saga
// has `yield call(…)`. Both do the same, but Hermes makes some 350 bytes more of the first, each time.

module.exports = ({ types }) => ({
  name: 'plain-effects',
  visitor: {
    ImportDeclaration(statement) {
      if (statement.node.source.value !== 'typed-redux-saga') return
      const plain = []
      for (const { local, imported } of statement.node.specifiers) {
        const name = statement.scope.generateUidIdentifier(imported.name)
        const uses = statement.scope
          .getBinding(local.name)
          .referencePaths.filter(({ key, parentPath: call }) => {
            const isCalled = key === 'callee' && call.isCallExpression()
            return isCalled && call.parentPath.isYieldExpression({ delegate: true })
          })
        for (const use of uses) {
          use.parentPath.parentPath.node.delegate = false
          use.replaceWith(types.cloneNode(name))
        }
        if (uses.length > 0) plain.push(types.importSpecifier(name, imported))
      }
      if (plain.length === 0) return
      const from = types.stringLiteral('redux-saga/effects')
      const [added] = statement.insertAfter(types.importDeclaration(plain, from))
      statement.scope.registerDeclaration(added)
    },
  },
})
