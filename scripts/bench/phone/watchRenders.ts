import type { Device } from '../../../e2e/phone/device/Device';

interface Component {
  name?: string;
  displayName?: string;
  render?: Component;
}

/**
 * React's internal record of a component or a view. `alternate` is the one from the previous
 * commit.
 */
interface Fiber {
  tag: number;
  flags: number;
  type: Component;
  child: Fiber | null;
  sibling: Fiber | null;
  alternate: Fiber | null;
}

/** Function components, class components, and components with `forwardRef` or `memo`. */
const COMPONENT_TAGS = [0, 1, 11, 15];
const HAS_RENDERED = 1;

const nameOf = ({ displayName, name, render }: Component): string =>
  displayName || name || (render ? nameOf(render) : '(unnamed)');

function collectRendered(fiber: Fiber, rendered: string[]): void {
  if (COMPONENT_TAGS.includes(fiber.tag) && fiber.flags & HAS_RENDERED)
    rendered.push(nameOf(fiber.type));
  if (fiber.child === fiber.alternate?.child) return;
  for (let child = fiber.child; child; child = child.sibling) collectRendered(child, rendered);
}

/**
 * Collects the names of all components that render from now on, through the hook that React offers
 * to its developer tools.
 */
export function watchRenders(device: Device): string[] {
  const rendered: string[] = [];
  device.on('process', ({ realm }) => {
    realm.__REACT_DEVTOOLS_GLOBAL_HOOK__ = {
      supportsFiber: true,
      inject: () => 1,
      onCommitFiberRoot: (_renderer: number, root: { current: Fiber }) =>
        collectRendered(root.current, rendered),
    };
  });
  return rendered;
}
