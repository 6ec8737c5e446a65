import type { EscenaVideo } from '../tipos';
import { cap58 } from './cap-58';
import { cap59 } from './cap-59';
import { cap60 } from './cap-60';
import { cap61 } from './cap-61';
import { cap62 } from './cap-62';
import { cap63 } from './cap-63';

export const escenas: readonly EscenaVideo[] = [cap58, cap59, cap60, cap61, cap62, cap63];
