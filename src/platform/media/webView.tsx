import { WebView } from 'react-native-webview';

import type { WebPageProps } from './webPage';

/**
 * Shows a page of another site within a screen. It cannot open windows, and navigates only where
 * `mayOpen` allows it.
 */
export function WebPage({ url, referrer, title, mayOpen, onFail, style }: WebPageProps) {
  return (
    <WebView
      aria-label={title}
      allowsFullscreenVideo
      allowsInlineMediaPlayback
      domStorageEnabled
      javaScriptCanOpenWindowsAutomatically={false}
      javaScriptEnabled
      mediaPlaybackRequiresUserAction={false}
      onError={onFail}
      onHttpError={onFail}
      onShouldStartLoadWithRequest={(request) => mayOpen(request.url)}
      originWhitelist={['*']}
      setSupportMultipleWindows={false}
      source={{ uri: url, headers: { Referer: referrer } }}
      style={style}
    />
  );
}
