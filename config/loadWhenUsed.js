/**
 * Makes each module run when something of it is first used, not when the app starts.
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
