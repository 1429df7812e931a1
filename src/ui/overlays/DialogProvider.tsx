import {
  createContext,
  type ReactNode,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';

import { Dialog, type DialogProps } from './Dialog';

interface DialogQuestion<Value extends string> {
  title: string;
  message?: string | undefined;
  /** Any number of actions. Without any, the dialog is a message with one button that closes it. */
  actions?: readonly DialogAction<Value>[] | undefined;
  /** Adds a cancel button. The back action and the backdrop always cancel. */
  cancelLabel?: string | undefined;
}

interface DialogAction<Value extends string> {
  label: string;
  value: Value;
  style?: 'default' | 'destructive' | undefined;
}

export interface DialogApi {
  /** Resolves to the value of the pressed action, or to undefined when the dialog was cancelled. */
  ask: <Value extends string = never>(
    question: DialogQuestion<Value>,
  ) => Promise<Value | undefined>;
}

interface OpenDialog extends DialogProps {
  id: number;
}

/**
 * Opens a dialog, which is cancelled when the signal aborts because the asking component has
 * unmounted.
 */
type Ask = <Value extends string>(
  question: DialogQuestion<Value>,
  unmounted: AbortSignal,
) => Promise<Value | undefined>;

const DialogContext = createContext<Ask | null>(null);

/** Shows all dialogs of the app, one at a time. */
export function DialogProvider({ children }: { children: ReactNode }) {
  const [dialogs, setDialogs] = useState<readonly OpenDialog[]>([]);
  const lastId = useRef(0);

  const ask = useCallback<Ask>(
    ({ title, message, actions = [], cancelLabel }, unmounted) =>
      new Promise((resolve) => {
        if (unmounted.aborted) {
          resolve(undefined);
          return;
        }
        lastId.current += 1;
        const id = lastId.current;
        const answer = (value?: (typeof actions)[number]['value']) => {
          setDialogs((open) => open.filter((dialog) => dialog.id !== id));
          unmounted.removeEventListener('abort', cancel);
          resolve(value);
        };
        const cancel = () => answer();
        unmounted.addEventListener('abort', cancel);
        const dialog: OpenDialog = {
          id,
          title,
          message,
          cancelLabel,
          buttons: actions.map(({ label, value, style }) => ({
            label,
            style,
            onPress: () => answer(value),
          })),
          onCancel: cancel,
        };
        setDialogs((open) => [...open, dialog]);
      }),
    [],
  );

  const [dialog] = dialogs;
  return (
    <DialogContext.Provider value={ask}>
      {children}
      {dialog ? <Dialog key={dialog.id} {...dialog} /> : null}
    </DialogContext.Provider>
  );
}

/**
 * Returns the function that opens dialogs. They are cancelled when the calling component unmounts.
 */
export function useDialog(): DialogApi {
  const ask = useContext(DialogContext);
  if (!ask) throw new Error('useDialog must be used within a DialogProvider');
  const asker = useRef(new AbortController());
  useEffect(() => {
    if (asker.current.signal.aborted) asker.current = new AbortController();
    const { current } = asker;
    return () => current.abort();
  }, []);
  return useMemo(() => ({ ask: (question) => ask(question, asker.current.signal) }), [ask]);
}
