import { type FamiliaUnicode, SimbolosUnicodeDatos, type SimboloUnicode } from '../../../datos/simbolos-unicode';
import { pela } from '../../../kits/dom';
import { registra } from '../../../torv';
import { busca, type Ficha } from './busca';

export type { Ficha } from './busca';

const hexa = (u: number, cifras: number): string => u.toString(16).toUpperCase().padStart(cifras, '0');
const hex = (u: number): string => `U+${hexa(u, 4)}`;
/** Python reads four figures after «\u», and eight after «\U». */
const python = (u: number): string => `'${u > 0xffff ? `\\U${hexa(u, 8)}` : `\\u${hexa(u, 4)}`}'`;
const htmlDe = (u: number, entidad?: string): string => (entidad ? `&${entidad};` : `&#x${hexa(u, 1)};`);

function ficha([u, es, en, tex, html]: SimboloUnicode, { id, t, kw }: FamiliaUnicode): Ficha {
  const c = String.fromCodePoint(u);
  return {
    c,
    u,
    hex: hex(u),
    es,
    en,
    tex,
    html: htmlDe(u, html),
    py: python(u),
    pyNombre: `'\\N{${en}}'`,
    fam: id,
    famT: t,
    texto: pela([es, en, tex, hex(u), hexa(u, 4), c].join(' ')),
    nombre: pela(es),
    deFamilia: pela(`${t} ${kw}`)
      .split(/[^a-z0-9]+/)
      .filter(Boolean),
  };
}

const familias = SimbolosUnicodeDatos.familias.map((f) => {
  const fichas = f.s.map((s) => ficha(s, f));
  return { id: f.id, t: f.t, n: fichas.length, fichas };
});
const todas = familias.flatMap((f) => f.fichas);

/** Where a sign goes: a formula, a text, a Python cell, a plain field, or nowhere yet. */
export type TipoDestino = 'formula' | 'texto' | 'codigo' | 'campo' | 'ninguno';

/** Every sign that can be looked up, and what is written of it in each place. */
export const SimbolosUnicode = {
  version: SimbolosUnicodeDatos.version,
  familias: () => familias,
  /** A sign of several families comes once for each. */
  todas: (): readonly Ficha[] => todas,
  buscar: (q: string, fam?: string): Ficha[] => busca(todas, q, fam),
  paraDestino: (
    { c, tex }: Pick<Ficha, 'c' | 'tex'>,
    tipo: TipoDestino,
  ): { formato: 'latex' | 'texto'; texto: string } =>
    tipo === 'formula' || tipo === 'ninguno' ? { formato: 'latex', texto: tex || c } : { formato: 'texto', texto: c },
  hex,
  python,
  htmlDe,
};

declare module '../../../torv' {
  interface Modulos {
    SimbolosUnicode: typeof SimbolosUnicode;
  }
}
registra('SimbolosUnicode', SimbolosUnicode);
