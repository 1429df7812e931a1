/**
 * Runs each module when it is first used, and not already when the app starts.
 * @param {import('expo/metro-config').MetroConfig} config
 */
module.exports = function loadWhenUsed(config) {
  const { getTransformOptions } = config.transformer;
  config.transformer.getTransformOptions = async (...request) => {
    const options = await getTransformOptions(...request);
    return { ...options, transform: { ...options.transform, inlineRequires: true } };
  };
  return config;
};
