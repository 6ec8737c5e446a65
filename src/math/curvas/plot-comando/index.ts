import type { LecturaComando, TrazoGrafica } from '../../../core/ajenos';
import { motivoDe } from '../../../kits/comun';
import { registra } from '../../../torv';
import { argumentoDe, prefijoDe, unaCurva } from './curva';
import { parteNivel0 } from './niveles';
import { letrasLibres } from './parentesis';
import { DE_DATOS } from './trazo';
import { vistaDe } from './ventana';

const ORDEN = /^(?:plot|graficar|gráfica|grafica|dibuja)\s*[:=]?\s*/i;
/** A list of numbers, in which ";" separates data. */
const NUMEROS = /^[\d\s.,;+\-−eE]+$/;

const falla = (error: string): LecturaComando => ({
  error,
  trazos: [],
  nombradas: new Set(),
  vista: null,
  avisos: [],
});

/** «100 − 2x, 20 + 3x»: with x in each of them they are functions, and no curve over another letter. */
function funcionesDe(curva: string): string[] {
  const partes = parteNivel0(curva.replace(/(?<=\d),(?=\d)/g, '\ue000'), ',').map((p) => p.replaceAll('\ue000', ','));
  const deX = (p: string): boolean => {
    const libres = letrasLibres(p);
    return libres.includes('x') && !/[=<>≤≥∈]|\sen\s/.test(p) && !libres.some((l) => 'tyθ'.includes(l));
  };
  return partes.every(deX) ? partes : [curva];
}

function curvasDe(linea: string): string[] {
  const { clase } = prefijoDe(linea);
  const entera = NUMEROS.test(linea) || (clase !== null && (DE_DATOS.has(clase) || clase === 'trozos'));
  if (entera) return [linea];
  const curvas = parteNivel0(linea, ';');
  return clase ? curvas : curvas.flatMap(funcionesDe);
}

/**
 * Reads a whole plot from the text of one command: its curves, and the window that shows them. `suya`: the curve in
 * whose row it was typed.
 */
function lee(escrito: string | null | undefined, suya?: TrazoGrafica): LecturaComando {
  const texto = (escrito ?? '').trim();
  if (!texto) return falla('escribe la gráfica: «sin(x)», «r = 1+cos(θ)», «(cos t, sen 2t)», «x^2+y^2 = 25»…');
  const sinOrden = texto.replace(ORDEN, '');
  if (!sinOrden) return falla('después de «plot» falta la fórmula.');
  const lineas = sinOrden
    .split(/\r?\n/)
    .map((l) => l.trim())
    .filter(Boolean);
  const trazos: TrazoGrafica[] = [];
  const nombradas = new Set<TrazoGrafica>();
  const avisos: string[] = [];
  for (const curva of lineas.flatMap(curvasDe)) {
    try {
      const t = unaCurva(curva, avisos, suya);
      trazos.push(t);
      // the conditions of a brace name it too
      const deLlave = t.tipo === 'trozos' && curva.includes('{');
      if (deLlave || argumentoDe(prefijoDe(curva).resto) === t.variable) nombradas.add(t);
    } catch (error) {
      const motivo = motivoDe(error);
      if (!trazos.length) return falla(motivo);
      avisos.push(motivo);
    }
  }
  if (!trazos.length) return falla(`no se entendió ninguna curva en «${texto}».`);
  return { trazos, nombradas, vista: vistaDe(trazos), avisos };
}

export const PlotComando = { lee };

declare module '../../../torv' {
  interface Modulos {
    PlotComando: typeof PlotComando;
  }
}
registra('PlotComando', PlotComando);
