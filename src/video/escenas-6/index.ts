/*
 * Gathers the scenes cap36 to cap41, in ascending order, into one read-only list of EscenaVideo.
 */
import type { EscenaVideo } from '../tipos';
import { cap36 } from './cap-36';
import { cap37 } from './cap-37';
import { cap38 } from './cap-38';
import { cap39 } from './cap-39';
import { cap40 } from './cap-40';
import { cap41 } from './cap-41';

export const escenas: readonly EscenaVideo[] = [cap36, cap37, cap38, cap39, cap40, cap41];
