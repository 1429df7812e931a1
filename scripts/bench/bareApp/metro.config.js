/**
 * Bundles the bare app with Expo's defaults, passed through loadWhenUsed.
 */
const { getDefaultConfig } = require('expo/metro-config');
const loadWhenUsed = require('../../../config/loadWhenUsed');

module.exports = loadWhenUsed(getDefaultConfig(__dirname));
