import type { EscenaVideo } from '../tipos';

export const escenas: readonly EscenaVideo[] = [];
