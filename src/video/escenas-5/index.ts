/*
 * Gathers the scenes of chapters 31 to 35 into one read-only list, in chapter order.
 */
import type { EscenaVideo } from '../tipos';
import { cap31 } from './cap-31';
import { cap32 } from './cap-32';
import { cap33 } from './cap-33';
import { cap34 } from './cap-34';
import { cap35 } from './cap-35';

export const escenas: readonly EscenaVideo[] = [cap31, cap32, cap33, cap34, cap35];
