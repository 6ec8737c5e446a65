/*
 * Puts together all that the gases tab shows. `gases` first works out one state, and the graph,
 * scene, steps, table and chips are all made from it. The scene's geometry and the graph's axis
 * map are left on the lab. The still parts are drawn once for each calculation, while the
 * molecules are read again from `lab._gas` at each call of `moviles`.
 */
import { claseDe } from '../../../kits/plano/preguntas';
import { type ChipLab, LabRegion, type ObjetoPlano, type ResultadoLab } from '../../../regions/lab';
import { puntos, SIN_EJES } from '../../comun';
import type { TermoLab } from '..';
import { colores } from '../colores';
import { datosDe } from './datos';
import { escena } from './escena';
import { type EstadoTab, enUnidades, estado } from './estado';
import { grafica } from './grafica';
import { pasos } from './pasos';
import { avisoDeSeries, tabla } from './tabla';
import { simbolo, simboloT } from './unidades';

const { cif } = LabRegion;

/** What each law looks for. */
const BUSCADA = { boyle: 'P', charles: 'V', gay: 'P', general: 'P' } as const;
/**
 * For the ideal gas the user chooses the unknown; each other law has a fixed one.
 */
const buscada = ({ ley, inc }: EstadoTab): string | null => (ley === 'ideal' ? inc : BUSCADA[ley]);

/** The parts of the drawing that show each quantity, by the names that their ids share. */
const MUESTRAN: Readonly<Record<string, readonly string[]>> = {
  P: ['barraP'],
  V: ['gas', 'mols', 'vastago', 'embolo', 'pesa', 'tope', 'piston'],
  T: ['tmlc', 'termo'],
};

/** A handout doesn't show what the law looks for. */
function conRespuesta(objetos: readonly ObjetoPlano[], e: EstadoTab): ObjetoPlano[] {
  // No part of the drawing shows n, so when n is sought nothing is marked.
  const suyos = MUESTRAN[buscada(e) ?? ''] ?? [];
  return objetos.map((o) => (suyos.includes(claseDe(o)) ? { ...o, respuesta: true } : o));
}

/**
 * The values are those of the final state. n carries no subscript because it is the same in both
 * states, and the quantity sought gets the class 'ok'.
 */
function resultados(e: EstadoTab): ChipLab[] {
  const u = enUnidades(e);
  const final = e.ley === 'ideal' ? '' : '₂';
  const chip = (k: string, txt: string): ChipLab => ({
    rot: k + (k === 'n' ? '' : final),
    txt,
    ...(k === buscada(e) && { clase: 'ok' }),
  });
  return [
    chip('P', `${cif(u.P(e.s2), 5)} ${simbolo(e.uP)}`),
    chip('V', `${cif(u.V(e.s2), 5)} ${simbolo(e.uV)}`),
    chip('T', `${cif(u.T(e.s2), 5)} ${simboloT(e.uT)}`),
    chip('n', `${cif(e.n, 4)} mol`),
  ];
}

export function gases(lab: TermoLab): ResultadoLab {
  const T = colores();
  const e = estado(lab);
  const datos = datosDe(lab);
  const g = grafica(lab, e, datos, T);
  const { objetos, geo, color } = escena(e, lab._gas, T);
  lab._geoGas = geo;
  lab._gmap = g.mapa;
  // The warning about mixed series comes first; absent notes are dropped so that no stray space is
  // joined in.
  const notas = [avisoDeSeries(e, datos, lab.val('ruido') === '1'), g.nota].filter(Boolean);
  return {
    resultados: [...resultados(e), ...g.chips],
    pasos: pasos(e),
    tabla: tabla(e, datos),
    anim: {
      tf: Number.POSITIVE_INFINITY,
      estaticos: conRespuesta(objetos, e),
      // The molecules fill the gas's volume, so they too are marked as an answer when V is sought.
      moviles: () => {
        const aspecto = { radio: 2.6, seleccionable: false, leyenda: false, encuadrar: false };
        return conRespuesta([puntos('mols', lab._gas.pts, color, aspecto)], e);
      },
      lectura: () => (lab._gas.tasa ? `${cif(lab._gas.tasa, 2)} choques con el émbolo por segundo` : ''),
    },
    vivo: true,
    vista: { x0: -2.9, x1: 8.2, y0: -1.4, y1: 7.7 },
    claveVista: 'gases',
    opcionesPlano: SIN_EJES,
    grafica: g.grafica,
    ...(notas.length > 0 && { nota: notas.join(' ') }),
  };
}
