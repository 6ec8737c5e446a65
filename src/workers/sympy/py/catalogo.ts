import algebra from './algebra.py?raw';
import escribe from './base/escribe.py?raw';
import lee from './base/lee.py?raw';
import limite from './base/limite.py?raw';
import numerico from './base/numerico.py?raw';
import tabla from './base/tabla.py?raw';

/** What runs first: the table, the reader and the writers. */
export const BASE = [tabla, limite, lee, escribe, numerico];

/** The operations, in no order that matters: each text only adds to the table. */
export const OPERACIONES = [algebra];

/** The whole catalogue as one Python text. */
export const CATALOGO_PY = [...BASE, ...OPERACIONES].join('\n\n');
