import type {ComponentType, PropsWithChildren} from 'react';
// @ts-expect-error The library has no types of its own.
import {VirtualizedListContextResetter} from 'react-native-web/dist/vendor/react-native/VirtualizedList/VirtualizedListContext';

/** Around what a `Modal` shows: one that stands in a list's row would take the list's scrolling for its own, and not scroll. */
export const OwnLists: ComponentType<PropsWithChildren> = VirtualizedListContextResetter;
