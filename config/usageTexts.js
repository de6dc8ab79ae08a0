const { IOSConfig, withXcodeProject } = require('expo/config-plugins')
const { 'en-US': english, ...translated } = require('./usageTexts.json')

const appleLanguage = (tag) => (tag === 'zh-CN' ? 'zh-Hans' : tag.split('-')[0])
const locales = Object.fromEntries(
  Object.entries(translated).map(([tag, ios]) => [appleLanguage(tag), { ios }])
)

/** What an iPhone says when the app asks for something. It ends an app that asks without a reason. */
function withUsageTexts(config) {
  config.ios.infoPlist = {
    ...config.ios.infoPlist,
    ...english,
    // Has iOS look into the languages' own files.
    CFBundleAllowMixedLocalizations: true,
  }
  // Not in the configuration's own `locales`, which the browser's start script would carry.
  return withXcodeProject(config, async (project) => {
    const { projectRoot } = project.modRequest
    project.modResults = await IOSConfig.Locales.setLocalesAsync(
      { locales },
      { projectRoot, project: project.modResults }
    )
    return project
  })
}

module.exports = { withUsageTexts }
