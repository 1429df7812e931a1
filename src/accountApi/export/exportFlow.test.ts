import { type AccountExportFlow, runAccountExportFlow } from './exportFlow';

const TOKEN = '0f'.repeat(32);
const EXPORT = '{"schemaVersion":"2026-07-29.1"}';
const fail = () => Promise.reject(new Error('no'));

const flow: AccountExportFlow = {
  prepare: async () => ({ token: TOKEN }),
  consume: async () => EXPORT,
  writePrivateFile: async () => 'file:///export',
  isSharingAvailable: async () => true,
  shareFile: async () => undefined,
};

const kept = { fileUri: 'file:///export', fileRetained: true };

test.each<[string, Partial<AccountExportFlow>, object]>([
  ['everything succeeds', {}, { ok: true, state: 'share_prompt_closed', ...kept }],
  ['the link is refused', { prepare: fail }, { error: 'ACCOUNT_EXPORT_PREPARE_FAILED' }],
  [
    'the token is too short',
    { prepare: async () => ({ token: TOKEN.slice(1) }), consume: fail },
    { error: 'ACCOUNT_EXPORT_PREPARE_FAILED' },
  ],
  [
    'the token is in upper case',
    { prepare: async () => ({ token: TOKEN.toUpperCase() }), consume: fail },
    { error: 'ACCOUNT_EXPORT_PREPARE_FAILED' },
  ],
  ['the data cannot be fetched', { consume: fail }, { error: 'ACCOUNT_EXPORT_RECOVERY_REQUIRED' }],
  [
    'the data is not JSON',
    { consume: async () => '<' },
    { error: 'ACCOUNT_EXPORT_RECOVERY_REQUIRED' },
  ],
  [
    'the data has another version',
    { consume: async () => '{"schemaVersion":1}', writePrivateFile: fail },
    { error: 'ACCOUNT_EXPORT_SCHEMA_INVALID' },
  ],
  ['the device is full', { writePrivateFile: fail }, { error: 'ACCOUNT_EXPORT_RECOVERY_REQUIRED' }],
  [
    'nothing can be shared',
    { isSharingAvailable: async () => false },
    { error: 'ACCOUNT_EXPORT_SHARE_UNAVAILABLE', ...kept },
  ],
  ['sharing fails', { shareFile: fail }, { error: 'ACCOUNT_EXPORT_SHARE_FAILED', ...kept }],
])('when %s', async (_, steps, result) => {
  expect(await runAccountExportFlow({ ...flow, ...steps })).toEqual({
    ok: false,
    fileRetained: false,
    ...result,
  });
});
