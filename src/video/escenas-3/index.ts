import type { EscenaVideo } from '../tipos';
import { cap19 } from './cap-19';
import { cap20 } from './cap-20';
import { cap21 } from './cap-21';
import { cap22 } from './cap-22';
import { cap23 } from './cap-23';
import { cap24 } from './cap-24';
import { cap25 } from './cap-25';

export const escenas: readonly EscenaVideo[] = [cap19, cap20, cap21, cap22, cap23, cap24, cap25];
