import type { Device } from '../device/Device';
import { FRAME_MS } from '../device/Timers';

interface Animation {
  frames?: number[];
  iterations?: number;
  toValue?: number;
}

const SPRING_FRAMES = 10;
const GRAPH_CALLS = `addListener removeListeners startOperationBatch finishOperationBatch
  createAnimatedNode updateAnimatedNodeConfig dropAnimatedNode connectAnimatedNodes
  disconnectAnimatedNodes connectAnimatedNodeToView disconnectAnimatedNodeFromView
  connectAnimatedNodeToShadowNodeFamily restoreDefaultValues setAnimatedNodeValue
  setAnimatedNodeOffset flattenAnimatedNodeOffset extractAnimatedNodeOffset getValue
  startListeningToAnimatedNodeValue stopListeningToAnimatedNodeValue addAnimatedEventToView
  removeAnimatedEventFromView`.split(/\s+/);

/** Animations end after their usual time, but nothing moves. */
export function animations(device: Device) {
  device.reactNativeModule('NativeAnimatedModule', (app) => {
    const running = new Map<number, number>();
    return {
      ...Object.fromEntries(GRAPH_CALLS.map((name) => [name, () => undefined])),
      // React Native calls this one only with a feature flag that is off here.
      queueAndExecuteBatchedOperations: undefined,
      startAnimatingNode(
        id: number,
        _node: number,
        config: Animation,
        onEnd: (result: object) => void,
      ) {
        if (config.iterations === -1) return;
        const finish = () => app.callBack(onEnd, { finished: true, value: config.toValue });
        running.set(
          id,
          app.timers.add(finish, (config.frames?.length ?? SPRING_FRAMES) * FRAME_MS),
        );
      },
      stopAnimation: (id: number) => app.timers.clear(running.get(id) ?? 0),
    };
  });
}
