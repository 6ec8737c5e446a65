/*
 * Judges a fit: an analysis-of-variance table, the F test, a t test for each coefficient and one
 * of four plots of the residuals. Each plot is a function from fit and palette to the same small
 * shape, and the field 'aver' picks it from a table by key. The statistics come ready in the fit;
 * here they are set out, compared with the 5 % level and put into words. A fit with no residual
 * error is treated apart, because its F and t have no useful size.
 */
import { Estadistica } from '../../math/estadistica/distribuciones';
import { type Ajuste, Regresion } from '../../math/estadistica/regresion';
import { LabRegion, type ObjetoPlano, type ResultadoLab } from '../../regions/lab';
import { curva, linea, puntos, rangoDe, texto } from '../comun';
import { barra } from '../comun/histograma';
import type { RegresionLab } from '.';
import { ajusteDe, ecuacion, nombreModelo, type Paleta, palos, valorP } from './comun';

const { cif, cifTex } = LabRegion;

/**
 * The same level serves for the F test and for each coefficient.
 */
const ALFA = 0.05;
const PASA = 'La curva pasa exactamente por todos los puntos';
/**
 * The chips show plain text, so TeX names are swapped for letters; a name not listed is shown as
 * it is.
 */
const LETRAS: Readonly<Record<string, string>> = { '\\omega': 'ω', '\\varphi': 'φ', x0: 'x_0' };
/** Names of so many points stand beside them. */
const CON_NOMBRE = 3;

/**
 * What each plot returns. The axis labels and the note are kept apart from the drawing because
 * anova puts them elsewhere in its result.
 */
type Dibujo = Pick<ResultadoLab, 'objetos' | 'vista'> & { xlab: string; ylab: string; nota: string };

const nota = {
  resajus:
    'Tienen que salir repartidos sin orden alrededor del cero. Un arco dice que falta curvatura; un embudo, que la dispersión crece.',
  qq: 'Si los residuos son normales, los puntos siguen la recta. Lo que se aparta en las puntas son colas pesadas o datos raros.',
  hist: 'La campana es la normal con la misma dispersión. Con pocos datos el histograma nunca se le parece del todo.',
  cook: 'Cuánto cambiaría la curva entera si se quitara cada dato. Por encima de la línea de trazos (4/n) conviene mirarlo; por encima de 1, manda él solo.',
};

function frenteAjustados({ est }: Ajuste, T: Paleta): Dibujo {
  const [x0, x1] = rangoDe(est.pred);
  // The levels 0 and ±2s go into the range with the residuals, since lines are drawn there even if
  // no point comes near.
  const [y0, y1] = rangoDe(est.res, 0, 2 * est.s, -2 * est.s);
  // A level line from one edge of the view to the other.
  const raya = (y: number): [number, number][] => [x0, x1].map((x) => [x, y]);
  return {
    objetos: [
      linea('cero', raya(0), T.a, { grosor: 2, nombre: 'sin error' }),
      ...[2, -2].map((k) =>
        linea(`s${k}`, raya(k * est.s), T.s, { grosor: 1.2, estilo: 'dash', nombre: '±2s', leyenda: k > 0 }),
      ),
      puntos(
        'res',
        est.pred.map((p, i) => [p, est.res[i]!]),
        T.b,
        { radio: 4.5, nombre: 'residuos' },
      ),
    ],
    vista: { x0, x1, y0, y1 },
    xlab: 'ŷ (valor ajustado)',
    ylab: 'residuo',
    nota: nota.resajus,
  };
}

function qq({ est: { res, s } }: Ajuste, T: Paleta): Dibujo {
  const n = res.length;
  // With s = 0 the division would give NaN, so the residuals are all taken as 0. Sorting pairs the
  // smallest residual with the smallest normal quantile.
  const orden = res.map((e) => (s > 0 ? e / s : 0)).sort((a, b) => a - b);
  // These plotting positions stay strictly between 0 and 1, where the normal quantile is finite.
  // With 10 residuals they run from 0.625 / 10.25 ≈ 0.061 to 9.625 / 10.25 ≈ 0.939.
  const z = orden.map((_, i) => Regresion.normalInv((i + 1 - 0.375) / (n + 0.25)));
  // One range for both axes, so that the reference line, where y equals x, is the diagonal of the
  // view.
  const [lo, hi] = rangoDe([...orden, ...z]);
  return {
    objetos: [
      linea(
        'normal',
        [lo, hi].map((v) => [v, v]),
        T.a,
        { grosor: 2, nombre: 'si fueran normales' },
      ),
      puntos(
        'qq',
        orden.map((e, i) => [z[i]!, e]),
        T.b,
        { radio: 4.5, nombre: 'residuos / s' },
      ),
    ],
    vista: { x0: lo, x1: hi, y0: lo, y1: hi },
    xlab: 'lo que daría una normal',
    ylab: 'residuo / s',
    nota: nota.qq,
  };
}

function histograma({ est: { res, s } }: Ajuste, T: Paleta): Dibujo {
  // No classes come back when the residuals do not differ, and the message then sends the reader
  // to another plot.
  const c = Estadistica.clases(res);
  if (!c) throw new Error('Todos los residuos son iguales: no hay histograma que dibujar. Elige otra gráfica.');
  const barras = c.frec.map((f, i) => {
    const lados = [c.min + i * c.w, c.min + (i + 1) * c.w] as const;
    return barra(`h${i}`, lados, f, T.b, 0.3, { nombre: 'residuos', grupo: 'barras', leyenda: i === 0 });
  });
  // The normal density times n and the class width, so that it is measured in counts like the
  // bars. For 20 residuals, width 0.5 and s = 1, the top is 10 · 0.399 ≈ 4. It is centred on 0.
  const campana = (x: number): number =>
    ((res.length * c.w) / (s * Math.sqrt(2 * Math.PI))) * Math.exp(-((x / s) ** 2) / 2);
  const [x0, x1] = rangoDe([c.min, c.max, 3 * s, -3 * s]);
  // The bell may stand higher than the tallest bar, so its top at 0 counts too.
  const alto = Math.max(...c.frec, campana(0));
  return {
    objetos: [...barras, linea('campana', curva(campana, x0, x1, 200), T.a, { grosor: 2.2, nombre: 'normal' })],
    vista: { x0, x1, y0: -0.06 * alto, y1: 1.14 * alto },
    xlab: 'residuo',
    ylab: 'cuántos',
    nota: nota.hist,
  };
}

function deCook({ est: { cook, n } }: Ajuste, T: Paleta): Dibujo {
  const limite = 4 / n;
  // The limit takes part so that its line is in view even when every distance is smaller. Values
  // that are not finite are left out, as one of them would spoil the maximum.
  const alto = Math.max(limite, ...cook.filter(Number.isFinite));
  // Each distance is paired with its index before filtering and sorting, so the label still names
  // the right datum: index 4 reads "dato 5". Only the three greatest above the limit are named.
  const altos = cook
    .map((d, i) => [d, i] as const)
    .filter(([d]) => d > limite)
    .sort((a, b) => b[0] - a[0])
    .slice(0, CON_NOMBRE);
  return {
    objetos: [
      linea(
        'palos',
        palos(
          cook.map((_, i) => i + 1),
          cook,
        ),
        T.b,
        { grosor: 2, nombre: 'distancia de Cook', leyenda: false },
      ),
      puntos(
        'cook',
        cook.map((d, i) => [i + 1, d]),
        T.b,
        { radio: 4, nombre: 'distancia de Cook' },
      ),
      linea(
        'limite',
        [
          [0.5, limite],
          [n + 0.5, limite],
        ],
        T.d,
        { grosor: 1.4, estilo: 'dash', nombre: '4/n' },
      ),
      ...altos.map(([d, i]): ObjetoPlano => texto(`t${i}`, [i + 1, d], `dato ${i + 1}`, T.d)),
    ],
    vista: { x0: 0, x1: n + 1, y0: -0.06 * alto, y1: 1.15 * alto },
    xlab: 'dato n.º',
    ylab: 'distancia de Cook',
    nota: nota.cook,
  };
}

/**
 * The keys are the values of the field 'aver', so a new plot needs an entry here under the same
 * name.
 */
const DIBUJOS = { resajus: frenteAjustados, qq, hist: histograma, cook: deCook };

/** What Durbin and Watson's statistic says of residuals in a row. */
const dw = (d: number): string =>
  d < 1.2 ? 'seguidos se parecen: falta curva' : d > 2.8 ? 'van alternando' : 'sin relación entre seguidos';

function tabla({ est }: Ajuste): ResultadoLab['tabla'] {
  const { p, gl, sse, ssr, sst, F, pF } = est;
  // With no degrees of freedom there is no mean square, and a dash avoids dividing by 0. For a
  // line through 10 points p is 2, so the model has 1, the residuals 8 and the total 9.
  const cm = (suma: number, g: number): string => (g > 0 ? cif(suma / g, 5) : '—');
  return {
    cab: ['fuente', 'suma de cuadrados', 'grados de libertad', 'cuadrado medio', 'F', 'p'],
    filas: [
      ['modelo', cif(ssr, 6), p - 1, cm(ssr, p - 1), cif(F, 5), { txt: valorP(pF), clase: 'v' }],
      ['residuos', cif(sse, 6), gl, cm(sse, gl), '', ''],
      ['total', cif(sst, 6), p - 1 + gl, '', '', ''],
    ],
  };
}

export function anova(lab: RegresionLab, T: Paleta): ResultadoLab {
  const { D, aj, g } = ajusteDe(lab);
  // Unlike the fit tab, which can still show the cloud, this one stops here: without a fit there
  // are no residuals to draw.
  if ('error' in aj) throw new Error(aj.error);
  const { est, coefs, lineal } = aj;
  const { p, gl, ssr, sse, F, pF, r2 } = est;
  // Degrees of freedom must be left over: a curve with as many parameters as points has no
  // residuals either, but that says nothing about how well it fits.
  const exacto = sse === 0 && gl > 0;
  const modo = lab.val('aver') || 'resajus';
  // This note is the chosen plot's text and hides the module's table of the same name inside the
  // function.
  const { objetos, vista, xlab, ylab, nota } = DIBUJOS[modo](aj, T);
  const n = (x: number, c = 5): string => cifTex(x, c);
  // Comparisons with NaN are false, so a p that could not be worked out falls on the 'warn' side.
  // Below 0.0001 the equals sign is left out and valorP's text stands alone. The view's key joins
  // plot, model, degree and data, so a change in any of them gives a different key.
  return {
    resultados: [
      { rot: `ajuste ${nombreModelo(aj.id!, g)}`, tex: ecuacion(aj), clase: 'ancho' },
      { rot: 'F', tex: n(F) },
      { rot: 'p de la F', txt: valorP(pF), clase: pF < ALFA ? 'ok' : 'warn' },
      { rot: 'R²', tex: n(r2) },
      { rot: 'Durbin-Watson', txt: exacto ? 'no hay residuos' : `${cif(est.dw, 4)}: ${dw(est.dw)}`, clase: 'ancho' },
      { txt: 'cada coeficiente (prueba t)', clase: 'titulo' },
      ...coefs.map(({ nombre, valor, se, t, p: pt }) => ({
        rot: `${LETRAS[nombre] ?? nombre} = ${cif(valor, 5)} ± ${cif(se, 3)}`,
        pide: LETRAS[nombre] ?? nombre,
        ...(exacto
          ? { txt: 'exacto', clase: 'ok', title: PASA }
          : {
              txt: `t = ${cif(t, 4)}, p ${pt < 1e-4 ? valorP(pt) : `= ${valorP(pt)}`}`,
              clase: pt < ALFA ? 'ok' : 'warn',
              title: pt < ALFA ? 'Se nota que no es cero' : 'Con estos datos podría ser cero',
            }),
      })),
    ],
    pasos: [
      {
        tex: `F = \\frac{SCR/(p - 1)}{SCE/(n - p)} = \\frac{${n(ssr)}/${p - 1}}{${n(sse)}/${gl}} = ${n(F)}`,
        nota: 'Lo que explica el modelo por cada parámetro, entre lo que deja sin explicar por cada dato libre. Si el modelo no sirviera de nada, F rondaría el 1.',
      },
      {
        txt: exacto
          ? `${PASA}: no queda nada sin explicar, y F no tiene límite.`
          : pF < ALFA
            ? `Si y no dependiera de x, una F así o mayor saldría con probabilidad ${valorP(pF)}: el modelo explica algo de verdad.`
            : `Una F así sale por azar con probabilidad ${valorP(pF)}: estos datos no bastan para decir que el modelo explica algo.`,
      },
      {
        tex: 't = \\frac{\\text{coeficiente}}{\\text{su error típico}}',
        nota: `Cuántos errores típicos se aparta de cero cada coeficiente.${lineal ? '' : ' En un modelo que no es lineal en sus parámetros, estas pruebas son aproximadas.'}`,
      },
    ],
    tabla: tabla(aj),
    objetos,
    vista,
    claveVista: `${modo}|${lab.val('modelo')}|${lab.val('grado')}|${lab.claveDatos}`,
    opcionesPlano: { ejes: true, rejilla: true, leyenda: true, xlab, ylab },
    nota: `${nota}${D.x.length < 10 ? ' Con tan pocos datos estas gráficas dicen poco.' : ''}`,
  };
}
