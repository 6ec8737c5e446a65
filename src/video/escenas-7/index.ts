/*
 * Gathers the scenes cap42 to cap46 into one read-only list, in ascending number order.
 */
import type { EscenaVideo } from '../tipos';
import { cap42 } from './cap-42';
import { cap43 } from './cap-43';
import { cap44 } from './cap-44';
import { cap45 } from './cap-45';
import { cap46 } from './cap-46';

export const escenas: readonly EscenaVideo[] = [cap42, cap43, cap44, cap45, cap46];
