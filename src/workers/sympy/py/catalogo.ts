import escribe from './base/escribe.py?raw';
import lee from './base/lee.py?raw';
import limite from './base/limite.py?raw';
import numerico from './base/numerico.py?raw';
import tabla from './base/tabla.py?raw';

/** What runs first, in this order: the table, the reader, the writers and the numbers. */
const BASE = [tabla, limite, lee, escribe, numerico];

/** The operations: every file beside this one. Each only adds to the table. */
const OPERACIONES = import.meta.glob<string>('./*.py', { query: '?raw', import: 'default', eager: true });

/** The whole catalogue as one Python text. */
export const CATALOGO_PY = [...BASE, ...Object.values(OPERACIONES)].join('\n\n');
