import type { EscenaVideo } from '../tipos';
import { cap61 } from './cap-61';

export const escenas: readonly EscenaVideo[] = [cap61];
