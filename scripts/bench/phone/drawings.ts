import type { Device } from '../../../e2e/phone/device/Device';

interface Component {
  name?: string;
  displayName?: string;
  render?: Component;
}

/** React's record of a component or a view; `alternate` is the one of the commit before. */
interface Fiber {
  tag: number;
  flags: number;
  type: Component;
  child: Fiber | null;
  sibling: Fiber | null;
  alternate: Fiber | null;
}

/** A function, a class, one that forwards its ref, and a memoised one. */
const COMPONENT_TAGS = [0, 1, 11, 15];
const HAS_DRAWN = 1;

const nameOf = ({ displayName, name, render }: Component): string =>
  displayName || name || (render ? nameOf(render) : '(unnamed)');

function note(fiber: Fiber, drawn: string[]): void {
  if (COMPONENT_TAGS.includes(fiber.tag) && fiber.flags & HAS_DRAWN) drawn.push(nameOf(fiber.type));
  if (fiber.child === fiber.alternate?.child) return;
  for (let child = fiber.child; child; child = child.sibling) note(child, drawn);
}

/** The names of the components that draw from now on, as React tells its developer tools. */
export function watchDrawings(device: Device): string[] {
  const drawn: string[] = [];
  device.on('process', ({ realm }) => {
    realm.__REACT_DEVTOOLS_GLOBAL_HOOK__ = {
      supportsFiber: true,
      inject: () => 1,
      onCommitFiberRoot: (_renderer: number, root: { current: Fiber }) => note(root.current, drawn),
    };
  });
  return drawn;
}
