const { getDefaultConfig } = require('expo/metro-config')
const { loadSettings } = require('./config/load')

// The one variable through which the settings reach the bundle (src/buildSettings.ts). The serializer
// puts it in, so a changed setting needs no cleared cache.
process.env.EXPO_PUBLIC_SETTINGS = JSON.stringify(loadSettings())

module.exports = getDefaultConfig(__dirname)
