import { motivoDe } from '../../kits/comun';
import { type Funcion, Revolucion, type Variable } from '../../math/calculo/revolucion';
import { TexFmt } from '../../math/formulas/texfmt';
import { LabRegion } from '../../regions/lab';
import { junta, numeroTex } from '../comun';
import type { RevolucionLab } from '.';
import type { EjeGiro } from './tipos';
import { escritaEn } from './variable';

const { cif, cifTex } = LabRegion;

type Prefijo = 'ed' | 'ea' | 'ec' | 'ep' | 'es';

export function leeEje(lab: RevolucionLab, P: Prefijo): EjeGiro {
  switch (lab.val(P)) {
    case 'x':
      return { tipo: 'h', k: 0, nombre: 'el eje X  (y = 0)', tex: 'y = 0' };
    case 'y':
      return { tipo: 'v', k: 0, nombre: 'el eje Y  (x = 0)', tex: 'x = 0' };
    case 'o': {
      const [m, b] = [lab.numero(`${P}m`), lab.numero(`${P}q`)];
      return {
        tipo: 'o',
        m,
        b,
        nombre: `la recta y = ${cif(m)}·x ${b < 0 ? '−' : '+'} ${cif(Math.abs(b))}`,
        tex: `y = ${TexFmt.terminos([[m, 'x'], b])}`,
      };
    }
    case 'h': {
      const k = lab.numero(`${P}c`);
      return { tipo: 'h', k, nombre: `la recta y = ${cif(k)}`, tex: `y = ${cifTex(k)}` };
    }
    default: {
      const k = lab.numero(`${P}c`);
      return { tipo: 'v', k, nombre: `la recta x = ${cif(k)}`, tex: `x = ${cifTex(k)}` };
    }
  }
}

/** A formula in the other letter is the usual slip after the axis was changed. */
export function pista(texto: string, v: Variable): string {
  const w = v === 'x' ? 'y' : 'x';
  const usa = (letra: string): boolean => new RegExp(`(?<![A-Za-z_])${letra}(?![A-Za-z_(])`).test(texto);
  if (!usa(w) || usa(v)) return '';
  return ` Con este eje la función se escribe en ${v} (${escritaEn(v)}), y la has escrito en ${w}: cambia ${w} por ${v}.`;
}

export interface Comun {
  a: number;
  b: number;
  f: Funcion;
  g: Funcion | null;
  aviso: string;
  variable: Variable;
  fTxt: string;
  gTxt: string;
  /** The limits under and over an integral sign, π as π. */
  limites: string;
}

/** The limits and the curves, checked over the interval. A blank second curve is none. */
export function comun(lab: RevolucionLab, variable: Variable, segunda?: 'g' | 'gc'): Comun {
  const [a, b] = [lab.numero('a'), lab.numero('b')];
  const avisos: string[] = [];
  const lee = (k: 'f' | 'g' | 'gc', letra: string): { fn: Funcion; txt: string } => {
    const txt = lab.val(k).trim();
    const ayuda = pista(txt, variable);
    let fn: Funcion;
    try {
      fn = lab.funcion(k, variable);
    } catch (error) {
      throw new Error(motivoDe(error) + ayuda);
    }
    const { error, aviso = '' } = Revolucion.revisa(fn, a, b, { nombre: escritaEn(variable, letra), variable });
    if (error) throw new Error(error + ayuda);
    // where the sheet has a value for the other letter, the curve is a constant that nobody meant
    avisos.push(aviso, ayuda.trim());
    return { fn, txt };
  };
  const f = lee('f', 'f');
  const g = segunda && lab.val(segunda).trim() ? lee(segunda, 'g') : null;
  const aviso = junta(...avisos);
  const limites = `_{${numeroTex(lab, lab.val('a'), a)}}^{${numeroTex(lab, lab.val('b'), b)}}`;
  return { a, b, limites, f: f.fn, g: g?.fn ?? null, aviso, variable, fTxt: f.txt, gTxt: g?.txt ?? '' };
}

const VUELTA = 360;

/** How far the solid is drawn open, in degrees; never corrected without a word. */
export function angulo(lab: RevolucionLab): { th: number; aviso: string } {
  const pedido = lab.numero('th', true) ?? VUELTA;
  if (pedido > 0 && pedido <= VUELTA) return { th: pedido, aviso: '' };
  const [th, dibuja] = pedido > VUELTA ? [VUELTA, '360° (la vuelta entera)'] : [1, '1°'];
  const aviso = `«θ» vale ${cif(pedido, 6)}, y un giro se mide entre 0° y 360°: se dibuja con ${dibuja}. El volumen calculado es siempre el de la vuelta entera.`;
  return { th, aviso };
}

/** The same, and where the slice is. */
export function vista(lab: RevolucionLab, a: number, b: number): { th: number; tc: number; aviso: string } {
  const { th, aviso } = angulo(lab);
  const medio = (a + b) / 2;
  const tc = lab.numero('tc', true) ?? medio;
  if (tc >= Math.min(a, b) && tc <= Math.max(a, b)) return { th, tc, aviso };
  const fuera = `El corte en ${cif(tc, 6)} cae FUERA de [${cif(a, 6)}, ${cif(b, 6)}]: la rebanada se dibuja en la mitad del intervalo.`;
  return { th, tc: medio, aviso: junta(aviso, fuera) };
}
