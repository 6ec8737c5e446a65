import type { EscenaVideo } from '../tipos';
import { cap47 } from './cap-47';
import { cap48 } from './cap-48';
import { cap49 } from './cap-49';
import { cap50 } from './cap-50';
import { cap51 } from './cap-51';
import { cap52 } from './cap-52';

export const escenas: readonly EscenaVideo[] = [cap47, cap48, cap49, cap50, cap51, cap52];
