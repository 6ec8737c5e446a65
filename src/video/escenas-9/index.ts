import type { EscenaVideo } from '../tipos';
import { cap53 } from './cap-53';
import { cap54 } from './cap-54';
import { cap55 } from './cap-55';
import { cap56 } from './cap-56';
import { cap57 } from './cap-57';

export const escenas: readonly EscenaVideo[] = [cap53, cap54, cap55, cap56, cap57];
