/*
 * Checks how nodes move in a program tree and how a damaged tree is repaired. Small trees are
 * built with short ids, changed in place by mueve, and drawn back as text, so one string shows
 * both order and nesting. The repair test hands malformed data to normaliza and walks the result
 * with recorre.
 */
import { describe, expect, test } from 'vitest';
import { esBloque, plantilla, recorre } from './arbol';
import { MAX_NIVELES, mueve } from './mueve';
import { normaliza } from './sanea';
import type { ArbolPrograma, Bloque, NodoPrograma } from './tipos';

/**
 * The text defaults to the id, so a line is not empty unless a blank text is passed.
 */
const linea = (id: string, txt = id): NodoPrograma => ({ id, t: 'linea', txt });
const ciclo = (id: string, ...cuerpo: NodoPrograma[]): NodoPrograma => ({ id, t: 'mientras', txt: 'x', cuerpo });
const prog = (...cuerpo: NodoPrograma[]): ArbolPrograma => ({ nombre: '', params: [], cuerpo });

/** The tree as text: ids, with what a block contains in brackets. Fillers are a dot. */
const dibuja = (cuerpo: NodoPrograma[]): string =>
  cuerpo.map((n) => (n.id.length > 3 ? '·' : n.id) + ('cuerpo' in n ? `[${dibuja(n.cuerpo)}]` : '')).join(' ');

describe('mueve', () => {
  // Each row has the node, the move, the tree expected afterwards and part of the reason. An empty
  // reason means that the move succeeds; a refused one must leave the tree as it was.
  test.each([
    ['b', 'subir', 'b a c[d]', ''],
    ['b', 'bajar', 'a c[d] b', ''],
    ['a', 'subir', 'a b c[d]', 'Ya es el primero'],
    ['c', 'bajar', 'a b c[d]', 'Ya es el último'],
    ['d', 'sacar', 'a b c[·] d', ''],
    ['a', 'sacar', 'a b c[d]', 'Ya está en el nivel de fuera'],
    ['b', 'meter', 'a b c[d]', 'El de arriba es un renglón'],
    ['a', 'meter', 'a b c[d]', 'Para meter un renglón'],
    ['z', 'subir', 'a b c[d]', 'No encuentro'],
  ] as const)('%s: %s', (id, como, queda, motivo) => {
    const p = prog(linea('a'), linea('b'), ciclo('c', linea('d')));
    const r = mueve(p, id, como);
    expect(dibuja(p.cuerpo)).toBe(queda);
    expect(r.ok ? '' : r.motivo).toContain(motivo);
    expect(r.ok).toBe(!motivo);
  });

  // Here e lands after d, while h replaces g, whose text is blank. The empty sino counts as a part
  // of the «si», so x goes there and not into the branch.
  test('into a loop: after its blocks, in the place of its empty line; into a «si»: its last part', () => {
    const p = prog(ciclo('c', linea('d')), linea('e'), ciclo('f', linea('g', ' ')), linea('h'));
    mueve(p, 'e', 'meter');
    mueve(p, 'h', 'meter');
    expect(dibuja(p.cuerpo)).toBe('c[d e] f[h]');
    const si: Bloque<'si'> = { ...plantilla('si'), sino: [] };
    mueve(prog(si, linea('x')), 'x', 'meter');
    expect(dibuja(si.sino!)).toBe('x');
  });

  test('no deeper than a saved sheet can hold', () => {
    // Nests n loops with ids counting down from n to the innermost z.
    const cadena = (n: number): NodoPrograma => (n === 1 ? ciclo('z') : ciclo(`${n}`, cadena(n - 1)));
    const p = prog(cadena(MAX_NIVELES - 1), ciclo('a', linea('b')));
    expect(mueve(p, 'a', 'meter').ok).toBe(true);
    const q = prog(ciclo('a', cadena(MAX_NIVELES - 1)), linea('n'), cadena(MAX_NIVELES));
    // Moving n up leaves the loop a right above the last chain, which already has the full depth,
    // so entering a would make it one level too deep.
    mueve(q, 'n', 'subir');
    expect(mueve(q, `${MAX_NIVELES}`, 'meter')).toMatchObject({
      ok: false,
      motivo: expect.stringContaining('40 bloques'),
    });
  });
});

// The id r comes in three times and one id has a colon, yet the ids that come out must be distinct
// and free of colons. The unknown kind «bomba» gives the single warning, null gives none, and the
// 16 entries of params come back as 12.
test('a damaged tree is repaired at every depth', () => {
  const avisos: string[] = [];
  const p = normaliza(
    {
      nombre: '2x',
      params: [' a ', '', 3, ...'bcdefghijklmn'],
      cuerpo: [
        { id: 'a:b', t: 'si', ramas: [{ id: 'r', txt: 'x', cuerpo: [{ id: 'r', t: 'linea' }, { t: 'bomba' }, null] }] },
        { id: 'r', t: 'para', paso: { txt: '2' } },
        { t: 'segun' },
      ],
    },
    (a) => avisos.push(a),
  );
  const ids: string[] = [];
  recorre(p.cuerpo, (r) => {
    ids.push(r.id);
    if (esBloque(r) && r.t === 'para')
      expect(r).toMatchObject({ var: 'k', desde: { txt: '' }, paso: { txt: '2' }, cuerpo: [] });
  });
  expect(ids).toHaveLength(6);
  expect(new Set(ids).size).toBe(6);
  expect(ids.some((id) => id.includes(':'))).toBe(false);
  expect(p.nombre).toBe('');
  expect(p.params).toHaveLength(12);
  expect(avisos).toEqual(['un programa tenía bloques de un tipo desconocido']);
  expect(normaliza({ cuerpo: 3 }).cuerpo).toMatchObject([{ t: 'linea', txt: '' }]);
});
