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
  /** Any number of them. A dialog without any is a message with one button that closes it. */
  actions?: readonly DialogAction<Value>[] | undefined;
  /** Adds a button that cancels, as the back action and the backdrop always do. */
  cancelLabel?: string | undefined;
}

interface DialogAction<Value extends string> {
  label: string;
  value: Value;
  style?: 'default' | 'destructive' | undefined;
}

export interface DialogApi {
  /** Gives the value of the pressed action, or nothing when the dialog was cancelled. */
  ask: <Value extends string = never>(
    question: DialogQuestion<Value>,
  ) => Promise<Value | undefined>;
}

interface OpenDialog extends DialogProps {
  id: number;
}

/** Asks for somebody: the question is cancelled when the signal tells that they are gone. */
type Ask = <Value extends string>(
  question: DialogQuestion<Value>,
  gone: AbortSignal,
) => Promise<Value | undefined>;

const DialogContext = createContext<Ask | null>(null);

/** The one place where the app asks, warns and lets choose. Questions wait for their turn. */
export function DialogProvider({ children }: { children: ReactNode }) {
  const [dialogs, setDialogs] = useState<readonly OpenDialog[]>([]);
  const lastId = useRef(0);

  const ask = useCallback<Ask>(
    ({ title, message, actions = [], cancelLabel }, gone) =>
      new Promise((resolve) => {
        if (gone.aborted) {
          resolve(undefined);
          return;
        }
        lastId.current += 1;
        const id = lastId.current;
        const answer = (value?: (typeof actions)[number]['value']) => {
          setDialogs((open) => open.filter((dialog) => dialog.id !== id));
          gone.removeEventListener('abort', cancel);
          resolve(value);
        };
        const cancel = () => answer();
        gone.addEventListener('abort', cancel);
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

/** A question lasts no longer than the component that asked it. */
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
