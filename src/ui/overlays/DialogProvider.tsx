import {
  createContext,
  type ReactNode,
  useCallback,
  useContext,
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

const DialogContext = createContext<DialogApi | null>(null);

/** The one place where the app asks, warns and lets choose. Questions wait for their turn. */
export function DialogProvider({ children }: { children: ReactNode }) {
  const [dialogs, setDialogs] = useState<readonly OpenDialog[]>([]);
  const lastId = useRef(0);

  const ask = useCallback<DialogApi['ask']>(
    ({ title, message, actions = [], cancelLabel }) =>
      new Promise((resolve) => {
        lastId.current += 1;
        const id = lastId.current;
        const answer = (value?: (typeof actions)[number]['value']) => {
          setDialogs((open) => open.filter((dialog) => dialog.id !== id));
          resolve(value);
        };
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
          onCancel: () => answer(),
        };
        setDialogs((open) => [...open, dialog]);
      }),
    [],
  );

  const api = useMemo(() => ({ ask }), [ask]);
  const [dialog] = dialogs;
  return (
    <DialogContext.Provider value={api}>
      {children}
      {dialog ? <Dialog key={dialog.id} {...dialog} /> : null}
    </DialogContext.Provider>
  );
}

export function useDialog(): DialogApi {
  const api = useContext(DialogContext);
  if (!api) throw new Error('useDialog must be used within a DialogProvider');
  return api;
}
