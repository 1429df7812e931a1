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
// Without this, the bundler would reuse cached code with old settings.
config.cacheVersion = settingsDigest(settings);

module.exports = config;
