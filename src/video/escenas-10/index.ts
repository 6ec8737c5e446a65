import type { EscenaVideo } from '../tipos';
import { cap58 } from './cap-58';
import { cap59 } from './cap-59';
import { cap61 } from './cap-61';

export const escenas: readonly EscenaVideo[] = [cap58, cap59, cap61];
