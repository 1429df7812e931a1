import { useCallback, useState } from 'react';

import { canOpenUrl, openUrl } from '@/platform/openUrl';

async function open(url: string): Promise<boolean> {
  try {
    if (!(await canOpenUrl(url))) return false;
    await openUrl(url);
    return true;
  } catch {
    return false;
  }
}

/** Opens store pages and downloads, and returns the state of the latest attempt. */
export function useOpenLink() {
  const [opening, setOpening] = useState(false);
  const [openFailed, setOpenFailed] = useState(false);

  const openLink = useCallback(async (url: string) => {
    setOpening(true);
    setOpenFailed(false);
    const opened = await open(url);
    setOpenFailed(!opened);
    setOpening(false);
  }, []);

  return { opening, openFailed, openLink };
}
