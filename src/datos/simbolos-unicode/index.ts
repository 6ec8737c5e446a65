/*
 * Builds the catalogue of Unicode signs by family and hands it to registra. The rows of OFICIAL
 * are first indexed by sign, so simbolo can join each Spanish name with its official data. The
 * listed families come first and the styled letters close the list as one more family.
 */
import { registra } from '../../torv';
import { alfabetos } from './alfabetos';
import { FUENTES } from './familias';
import { OFICIAL, VERSION } from './oficial';

/** Code, name, official name, and where there are: the command in formulas and the name in HTML. */
export type SimboloUnicode = readonly [u: number, es: string, en: string, tex: string, html: string];

export interface FamiliaUnicode {
  id: string;
  t: string;
  kw: string;
  s: readonly SimboloUnicode[];
}

const oficiales = new Map(
  OFICIAL.split('\n').map((fila) => {
    const [signo, ...resto] = fila.split('|');
    return [signo!, resto];
  }),
);

function simbolo(signo: string, es: string, deEstilo = ''): SimboloUnicode {
  // A sign with no official row gets empty fields. A command "sum" becomes "\sum"; without one,
  // deEstilo is used as it stands.
  const [en = '', orden, html = ''] = oficiales.get(signo) ?? [];
  return [signo.codePointAt(0)!, es, en, orden ? `\\${orden}` : deEstilo, html];
}

const letras = alfabetos();
const deLetra = new Map(letras.map(({ signo, tex }) => [signo, tex]));

/** Every sign that the program offers, by families. */
export const SimbolosUnicodeDatos = {
  version: VERSION,
  familias: [
    ...FUENTES.map(({ id, t, kw, signos }): FamiliaUnicode => {
      // Each entry needs a sign, a space and a name: without them exec gives null and the
      // destructuring below throws on load.
      const filas = signos.split('|').map((fila) => /^(\S+) (.+)$/s.exec(fila.trim())!);
      return { id, t, kw, s: filas.map(([, signo = '', es = '']) => simbolo(signo, es, deLetra.get(signo))) };
    }),
    {
      id: 'alfabetos',
      t: 'Letras con estilo',
      kw: 'alfabeto tipografia letras',
      s: letras.map(({ signo, nombre, tex }) => simbolo(signo, nombre, tex)),
    },
  ] as readonly FamiliaUnicode[],
};

declare module '../../torv' {
  interface Modulos {
    SimbolosUnicodeDatos: typeof SimbolosUnicodeDatos;
  }
}
registra('SimbolosUnicodeDatos', SimbolosUnicodeDatos);
