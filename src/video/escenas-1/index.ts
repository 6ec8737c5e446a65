import type { EscenaVideo } from '../tipos';
import { cap01 } from './cap-01';
import { cap02 } from './cap-02';
import { cap03 } from './cap-03';
import { cap04 } from './cap-04';
import { cap05 } from './cap-05';
import { cap06 } from './cap-06';
import { cap07 } from './cap-07';
import { cap08 } from './cap-08';
import { cap09 } from './cap-09';

export const escenas: readonly EscenaVideo[] = [cap01, cap02, cap03, cap04, cap05, cap06, cap07, cap08, cap09];
