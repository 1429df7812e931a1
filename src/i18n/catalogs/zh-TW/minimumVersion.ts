/*
 * Adds the Traditional Chinese version check texts to the built-in ones.
 */
import { BUILT_IN_STARTUP_TEXTS } from '../../startupTexts';
import type { MessageCatalog } from '../messageCatalog';

/**
 * A built-in text of the same name gives way to one below.
 */
export const minimumVersion: MessageCatalog['minimumVersion'] = {
  ...BUILT_IN_STARTUP_TEXTS['zh-TW'].minimumVersion,
  checkingTitle: '正在準備 Tarnova',
  checkingHint: '正在快速檢查版本與安全性，你不需要進行任何操作。',
  checking: '正在檢查應用程式版本…',
  checkingLabel: '正在檢查所需的應用程式版本',
};
