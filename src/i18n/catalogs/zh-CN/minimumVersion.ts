/*
 * Adds the Simplified Chinese version check texts to the built-in ones.
 */
import { BUILT_IN_STARTUP_TEXTS } from '../../startupTexts';
import type { MessageCatalog } from '../messageCatalog';

/**
 * Texts below the spread replace built-in ones of the same name.
 */
export const minimumVersion: MessageCatalog['minimumVersion'] = {
  ...BUILT_IN_STARTUP_TEXTS['zh-CN'].minimumVersion,
  checkingTitle: '正在准备 Tarnova',
  checkingHint: '正在快速检查版本和安全状态，无需任何操作。',
  checking: '正在检查应用版本…',
  checkingLabel: '正在检查所需的应用版本',
};
