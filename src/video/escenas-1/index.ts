import type { EscenaVideo } from '../tipos';
import { cap04 } from './cap-04';

export const escenas: readonly EscenaVideo[] = [cap04];
