const { getDefaultConfig } = require('expo/metro-config');
const {
  exposeToBundler,
  readBuildSettings,
  requireReleaseSettings,
  settingsDigest,
} = require('./config/buildSettings');
const loadWhenUsed = require('./config/loadWhenUsed');

const settings = readBuildSettings();
requireReleaseSettings(settings);
exposeToBundler(settings);

const config = loadWhenUsed(getDefaultConfig(__dirname));
// The bundler's cache does not notice changed settings by itself.
config.cacheVersion = settingsDigest(settings);

module.exports = config;
