/*
 * Collects this folder's five scenes into one list, in the order of their numbers.
 */
import type { EscenaVideo } from '../tipos';
import { cap26 } from './cap-26';
import { cap27 } from './cap-27';
import { cap28 } from './cap-28';
import { cap29 } from './cap-29';
import { cap30 } from './cap-30';

export const escenas: readonly EscenaVideo[] = [cap26, cap27, cap28, cap29, cap30];
