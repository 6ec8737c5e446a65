import type { EscenaVideo } from '../tipos';
import { cap58 } from './cap-58';

export const escenas: readonly EscenaVideo[] = [cap58];
