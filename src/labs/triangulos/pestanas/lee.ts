import { isQuantity } from '../../../core/evaluador/valores';
import { D, dimEq, dimIsZero } from '../../../core/unidades/dimension';
import type { P2 } from '../../../kits/plano/tipos';
import { cierre } from '../../../math/vectores/base/texto';
import { LabRegion } from '../../../regions/lab';
import type { TriangulosLab } from '..';
import type { Vertices } from '../calculo/tipos';
import type { OpcionesDibujo } from '../dibuja';

const { aNumero, partirLista } = LabRegion;

/** What stands between one pair of brackets from end to end. */
function sinPar(escrito: string): string {
  const texto = escrito.trim();
  return /^[([]/.test(texto) && cierre(texto, 0) === texto.length - 1 ? texto.slice(1, -1) : texto;
}

/** The coordinates of a vertex: «(1.5, 2)», «1,5; 2» or «1.5 2». */
function leePunto(lab: TriangulosLab, k: 'vA' | 'vB' | 'vC'): P2 {
  const dentro = sinPar(lab.val(k));
  const trozos = partirLista(dentro);
  // «3,4» has no other sign that could part it
  const dos = trozos.length === 2 ? trozos : dentro.split(',').map((t) => t.trim());
  if (dos.length !== 2 || dos.some((t) => !t)) throw new Error(`«${lab.rotDe(k)}» necesita dos coordenadas: x, y.`);
  return dos.map((t) => {
    const x = aNumero(lab.evalua(t));
    if (!Number.isFinite(x)) throw new Error(`«${t}» no es un número.`);
    return LabRegion.dentroDelTope(x, lab.rotDe(k));
  }) as P2;
}

export const leeVertices = (lab: TriangulosLab): Vertices => ({
  A: leePunto(lab, 'vA'),
  B: leePunto(lab, 'vB'),
  C: leePunto(lab, 'vC'),
});

type Largo = 'a' | 'b' | 'c' | 'ra' | 'rb' | 'rc' | 'sa' | 'sb' | 'sc' | 'sa2' | 'sb2' | 'sc2';

interface Largos {
  largo(k: Largo, opcional?: boolean): number | null;
  nota: string;
}

/** Lengths in the unit of the first that has one, which bare numbers then count in too. */
export function enUnaUnidad(lab: TriangulosLab, claves: readonly Largo[]): Largos {
  const unidad = claves.map((k) => unidadDe(lab, k)).find(Boolean);
  if (!unidad) return { largo: (k, opcional = true) => lab.numero(k, opcional), nota: '' };
  return { largo: (k, opcional = true) => lab.numeroEn(k, unidad, opcional), nota: `Los lados van en ${unidad}. ` };
}

function unidadDe(lab: TriangulosLab, k: Largo): string | null {
  try {
    const v = lab.val(k).trim() ? lab.evalua(lab.val(k)) : null;
    if (!v || !isQuantity(v) || dimIsZero(v.dim)) return null;
    // 2 kg are no metres, and are told so
    return dimEq(v.dim, D.longitud) ? (v.unit?.texto ?? null) : 'm';
  } catch {
    // who reads it will tell
    return null;
  }
}

/** The boxes that both general tabs share. */
export function opciones(lab: TriangulosLab): OpcionesDibujo {
  const si = (k: 'alturas' | 'medianas' | 'bisectrices' | 'inscrita' | 'circunscrita'): boolean => lab.val(k) === '1';
  return {
    alturas: si('alturas'),
    medianas: si('medianas'),
    bisectrices: si('bisectrices'),
    inscrita: si('inscrita'),
    circunscrita: si('circunscrita'),
  };
}
