/*
 * Fits the chosen curve to the data and gathers what the reader sees of it: equation,
 * coefficients, bands, a prediction and a plot of the residuals. The fit comes from ajusteDe,
 * which returns either a fit or an error, and the rest depends on which. The view is worked out
 * once, from the data and the predicted point if there is one, and is then shared by the bands,
 * the curve and the residuals. Small helpers each return a warning or an empty text, and these are
 * joined into one notice.
 */
import { mayorDe, menorDe } from '../../core/comun/mayor';
import { type Ajuste, Regresion } from '../../math/estadistica/regresion';
import { LabRegion, type ObjetoPlano, type ResultadoLab, type TablaLab, type Ventana } from '../../regions/lab';
import { area, curva, junta, linea, type Pares, puntos, rangoDe, rgba, texto } from '../comun';
import type { RegresionLab } from '.';
import { ajusteDe, conjunto, ecuacion, nombreModelo, type Paleta, palos, pasosDe, valorP, vistaDe } from './comun';
import { pasosAjuste } from './pasos';

const { cif, cifTex } = LabRegion;

const MUESTRAS = 300;
const MUESTRAS_BANDA = 160;
/** Cook's distance from which a point pulls the curve by itself. */
const INFLUYE = 1;

/** The outline of a band; null where there is none. */
function bandaPts(aj: Ajuste, { x0, x1 }: Ventana, tipo: string): [number, number][] | null {
  // The two edges are collected from left to right, and the lower one is then reversed, so that
  // the outline goes out along the top and comes back along the bottom.
  const arriba: [number, number][] = [];
  const abajo: [number, number][] = [];
  // Both ends are included, so there are 161 samples.
  for (let i = 0; i <= MUESTRAS_BANDA; i++) {
    const x = x0 + ((x1 - x0) * i) / MUESTRAS_BANDA;
    const b = Regresion.banda(aj, x, 0.95, tipo);
    // An x with no band, or with an edge that is not finite, is skipped; its neighbours are then
    // joined straight across.
    if (!b?.every(Number.isFinite)) continue;
    abajo.push([x, b[0]]);
    arriba.push([x, b[1]]);
  }
  // Fewer than three samples count as no band.
  return arriba.length > 2 ? [...arriba, ...abajo.reverse()] : null;
}

function bandas(lab: RegresionLab, aj: Ajuste, v: Ventana, T: Paleta): ObjetoPlano[] {
  const modo = lab.val('bandas') || 'conf';
  // The prediction band comes first in the list and the more opaque confidence band after it. The
  // first item of each entry is both the value of the field that asks for it and the id of the
  // drawn area; 'ambas' asks for both.
  const pide = [
    ['pred', 'prediccion', 'banda de predicción', 0.1],
    ['conf', '', 'banda de confianza', 0.2],
  ] as const;
  return pide.flatMap(([clave, tipo, nombre, alfa]) => {
    const pts = modo === clave || modo === 'ambas' ? bandaPts(aj, v, tipo) : null;
    return pts
      ? [area(clave, pts, T.a, { fill: rgba(T.a, alfa, T.a), borde: clave === 'pred', nombre, encuadrar: false })]
      : [];
  });
}

/**
 * The name x0 is rewritten as x_0 so that TeX sets a subscript. A t or an interval that is not
 * finite is shown as a dash.
 */
const tabla = (aj: Ajuste): TablaLab => ({
  cab: ['coeficiente', 'valor', 'error típico', 't', 'p', 'intervalo del 95 %'],
  filas: aj.coefs.map(({ nombre, valor, se, t, p, ic }) => [
    { tex: nombre.replace(/^(x)0$/, '$1_0') },
    cif(valor, 6),
    cif(se, 3),
    Number.isFinite(t) ? cif(t, 4) : '—',
    valorP(p),
    Number.isFinite(ic[0]) ? `de ${cif(ic[0], 5)} a ${cif(ic[1], 5)}` : '—',
  ]),
});

/** The residuals, below the cloud and over the same x. */
function residuos({ x }: Pares, { est }: Ajuste, { x0, x1 }: Ventana, T: Paleta): NonNullable<ResultadoLab['grafica']> {
  const [y0, y1] = rangoDe(est.res, 0);
  // It takes the x limits of the main view, so each residual stands below its point. The zero line
  // runs one full width past each side: for a view from 0 to 10 it goes from -10 to 20.
  return {
    vista: { x0, x1, y0, y1 },
    ylab: 'residuo',
    objetos: [
      linea(
        'cero',
        [
          [x0 - (x1 - x0), 0],
          [x1 + (x1 - x0), 0],
        ],
        T.a,
        { grosor: 1.6, encuadrar: false },
      ),
      linea('palos', palos(x, est.res), T.s, { grosor: 1, nombre: 'residuos' }),
      puntos(
        'residuos',
        x.map((v, i) => [v, est.res[i]!]),
        T.b,
        { radio: 3.5 },
      ),
    ],
  };
}

/** A pull on the curve that its owner may not see. */
function influyente({ x, y }: Pares, { est: { cook, n, p } }: Ajuste): string {
  // The greatest is sought among the finite distances but located in the full list, so that i also
  // fits x and y.
  const i = cook.indexOf(mayorDe(cook.filter(Number.isFinite)));
  // Written as a negation so that NaN is turned away as well. With one residual degree of freedom
  // or none, nothing is said.
  if (i < 0 || !(cook[i]! > INFLUYE) || n <= p + 1) return '';
  return `El dato (${cif(x[i]!, 5)}; ${cif(y[i]!, 5)}) manda mucho en la curva (distancia de Cook ${cif(cook[i]!, 3)}): quítalo con un clic y mira cuánto cambia.`;
}

/** Very different waves fit a piece of one almost as well. Twelve months are a whole year. */
function sinPeriodo({ x }: Pares, { id, coef }: Ajuste): string {
  if (id !== 'sinusoidal') return '';
  // The second coefficient is the angular frequency, so the period is 2π over its size.
  const T = (2 * Math.PI) / Math.abs(coef[1]!);
  // The span is stretched by one spacing, since n points have only n - 1 gaps. Months 1 to 12 span
  // 11, and 11 · 12 / 11 = 12, a full year.
  const cubren = ((mayorDe(x) - menorDe(x)) * x.length) / (x.length - 1);
  // Five per cent of slack: data that cover 12 are enough for a period of up to about 12.6.
  if (cubren >= 0.95 * T) return '';
  return `Los datos no cubren ni un periodo de esta onda (T = ${cif(T, 4)}): su periodo y su amplitud son una estimación, y fuera de los datos la curva es una suposición.`;
}

/** Beyond the data the interval holds only if the law does. */
function lejos({ x }: Pares, xp: number): string {
  if (xp >= menorDe(x) && xp <= mayorDe(x)) return '';
  return `x = ${cif(xp, 5)} queda fuera de los datos: es extrapolar, y la predicción solo vale si allí sigue la misma ley.`;
}

/** The curves that end at 0. */
const DESDE_CERO = ['logaritmica', 'potencial', 'hiperbolica'];

/**
 * Called only when the predicted value is not finite, to tell an x outside the curve's domain from
 * an overflow.
 */
const sinValor = ({ id }: Ajuste, xp: number): string =>
  xp <= 0 && DESDE_CERO.includes(id!)
    ? `no hay: esta curva no tiene valor en x = ${cif(xp, 5)}`
    : 'demasiado grande para escribirlo';

export function ajuste(lab: RegresionLab, T: Paleta): ResultadoLab {
  const { D, aj, g } = ajusteDe(lab);
  // Set before the fit is checked, so it is also up to date when the fit fails.
  lab._rango = pasosDe(D);
  const xp = lab.numero('xp', true);
  const nube = puntos(
    'pts',
    D.x.map((x, i) => [x, D.y[i]!]),
    T.b,
    { radio: 4.5, nombre: 'datos', drag: true },
  );
  const comunes = {
    claveVista: lab.claveDatos,
    opcionesPlano: { ejes: true, rejilla: true, leyenda: true },
  };
  // With no data at all the error is thrown; with some, it becomes a warning beside the cloud.
  if ('error' in aj) {
    if (!D.x.length) throw new Error(aj.error);
    // the cloud stays, so that it can be mended by hand
    return { aviso: aj.error, objetos: [nube], vista: vistaDe(D.x, D.y), ...comunes };
  }
  const yp = xp === null ? null : aj.predice(xp);
  // Three cases follow from here: no x asked for, an x with a finite value, and an x without one.
  // Only the second draws a point and widens the view; the third gets a chip that says why.
  const conPunto = xp !== null && yp !== null && Number.isFinite(yp);
  const vista = conPunto ? vistaDe([...D.x, xp], [...D.y, yp]) : vistaDe(D.x, D.y);
  const { r2, r2aj, sst, s, n } = aj.est;
  const pred = conPunto ? Regresion.banda(aj, xp, 0.95, 'prediccion') : null;
  // The last item is false when there is no predicted point, so junta has to accept that as well
  // as empty texts.
  const aviso = junta(influyente(D, aj), sinPeriodo(D, aj), conPunto && lejos(D, xp));
  const elegido = conjunto(lab);
  // When all y are equal the total sum of squares is 0 and R² would divide by it, so a sentence
  // takes its place. The objects are listed from back to front: bands, curve, cloud and then the
  // prediction.
  return {
    resultados: [
      { rot: `ajuste ${nombreModelo(aj.id!, g)}`, tex: ecuacion(aj), clase: 'ok ancho' },
      ...(sst > 0
        ? [
            { rot: 'R²', tex: cifTex(r2, 5) },
            { rot: 'R² ajustado', tex: Number.isNaN(r2aj) ? '\\text{—}' : cifTex(r2aj, 5) },
          ]
        : [{ rot: 'R²', txt: 'no se define: todas las y valen lo mismo' }]),
      { rot: 's (dispersión)', tex: cifTex(s, 4) },
      { rot: 'datos', pide: false, txt: n },
      ...(conPunto
        ? [
            {
              rot: `ŷ(${cif(xp, 5)})`,
              txt: pred ? `${cif(yp, 5)} (de ${cif(pred[0], 4)} a ${cif(pred[1], 4)})` : cif(yp, 5),
              clase: 'ancho',
              title: 'La predicción, y entre qué valores caería un dato nuevo el 95 % de las veces',
            },
          ]
        : xp === null
          ? []
          : [{ rot: `ŷ(${cif(xp, 5)})`, txt: sinValor(aj, xp), clase: 'warn' }]),
    ],
    pasos: pasosAjuste(aj, D, g),
    tabla: tabla(aj),
    objetos: [
      ...bandas(lab, aj, vista, T),
      linea('curva', curva(aj.predice, vista.x0, vista.x1, MUESTRAS), T.a, {
        grosor: 2.4,
        nombre: 'curva ajustada',
        encuadrar: false,
      }),
      nube,
      ...(conPunto
        ? [
            puntos('pp', [[xp, yp]], T.c, { radio: 6, simbolo: 'square', nombre: 'predicción' }),
            texto('tp', [xp, yp], `ŷ = ${cif(yp, 4)}`, T.c),
          ]
        : []),
    ],
    vista,
    grafica: residuos(D, aj, vista, T),
    ...(elegido && { nota: elegido.t }),
    ...(aviso && { aviso }),
    ...comunes,
  };
}
