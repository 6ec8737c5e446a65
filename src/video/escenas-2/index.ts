/*
 * Gathers the scenes cap10 to cap18 into one read-only list, in number order; a new scene needs
 * both an import and a place here.
 */
import type { EscenaVideo } from '../tipos';
import { cap10 } from './cap-10';
import { cap11 } from './cap-11';
import { cap12 } from './cap-12';
import { cap13 } from './cap-13';
import { cap14 } from './cap-14';
import { cap15 } from './cap-15';
import { cap16 } from './cap-16';
import { cap17 } from './cap-17';
import { cap18 } from './cap-18';

export const escenas: readonly EscenaVideo[] = [cap10, cap11, cap12, cap13, cap14, cap15, cap16, cap17, cap18];
