import { numeroEscrito } from '../../core/comun/bloque';
import { Regresion } from '../../math/estadistica/regresion';
import { LabRegion, type ObjetoPlano, type ResultadoLab } from '../../regions/lab';
import { area, linea, puntos, rgba, texto } from '../comun';
import type { RegresionLab } from '.';
import type { Paleta } from './comun';
import { sumas } from './pasos';

const { cif, cifTex } = LabRegion;

interface Recta {
  /** Height at 0, and slope. */
  a: number;
  b: number;
}

/** From how many times the least sum of squares on each star is lost. */
const ESTRELLAS = [1.02, 1.1, 1.3, 2];
/** The right edge of the paper. */
const BORDE = 10.5;
const CENTRO = 5;

const decima = (x: number): number => Math.round(10 * x) / 10;

/** The cloud of a game: the same for the same number. */
function reparte(semilla: number, n: number, ruido: number): { x: number[]; y: number[] } {
  const g = Regresion.azar(semilla * 7919 + 13);
  const largo = 0.25 + 0.75 * g.u();
  const b = g.u() < 0.35 ? -largo : largo;
  const [x, y]: [number[], number[]] = [[], []];
  for (let i = 0; i < n; i++) {
    const real = 0.6 + (8.8 * (i + g.u())) / n;
    x.push(decima(real));
    y.push(decima(CENTRO + b * (real - CENTRO) + ruido * g.normal()));
  }
  return { x, y };
}

/** What parts two numbers, the surest first: a comma may be a decimal one. */
const SEPARAN = [/\s*;\s*/, /,\s+/, /\s+/, /,/];

function punto(lab: RegresionLab, k: 'jA' | 'jB'): [number, number] {
  const texto = lab.val(k).trim();
  const valores = texto.split(SEPARAN.find((s) => s.test(texto)) ?? ';').map(numeroEscrito);
  const [x, y] = valores;
  if (valores.length !== 2 || !Number.isFinite(x) || !Number.isFinite(y)) {
    throw new Error(`«${lab.rotDe(k)}» debe ser un par x, y (por ejemplo 1, 5).`);
  }
  return [x!, y!];
}

const en = ({ a, b }: Recta, x: number): number => a + b * x;

function pista(tuya: Recta, mejor: Recta, estrellas: number): string {
  if (estrellas === 5) {
    return '¡Perfecta! Tu recta es prácticamente la de mínimos cuadrados. Cambia la partida (semilla) o sube la dispersión para un reto mayor.';
  }
  const sobra = tuya.b - mejor.b;
  if (Math.abs(sobra) > 0.1 * Math.abs(mejor.b) + 0.05) {
    return sobra * (mejor.b || 1) > 0
      ? 'Pista: tu recta está demasiado INCLINADA.'
      : 'Pista: tu recta está poco inclinada (o al revés).';
  }
  return `Pista: la inclinación va bien, pero tu recta pasa demasiado ${en(tuya, CENTRO) > en(mejor, CENTRO) ? 'ALTA' : 'BAJA'}.`;
}

/** Each residual as the side of a square. */
function cuadrados(x: readonly number[], y: readonly number[], r: Recta, color: string, nombre: string): ObjetoPlano[] {
  return x.map((v, i) => {
    const [dato, recta] = [y[i]!, en(r, v)];
    const lado = Math.abs(dato - recta);
    const hasta = v + lado > BORDE ? v - lado : v + lado;
    return area(
      `cq${i}`,
      [
        [v, dato],
        [v, recta],
        [hasta, recta],
        [hasta, dato],
      ],
      color,
      {
        fill: rgba(color, 0.22, color),
        borde: true,
        nombre,
        grupo: 'cuadrados',
        leyenda: i === 0,
        encuadrar: false,
      },
    );
  });
}

export function juego(lab: RegresionLab, T: Paleta): ResultadoLab {
  const [n, ruido, semilla] = [lab.entero('jn'), lab.numero('jruido'), lab.numero('jsem')];
  if (!(n >= 3 && n <= 60)) throw new Error('Entre 3 y 60 datos.');
  if (!(ruido >= 0 && ruido <= 5)) throw new Error('La dispersión va de 0 a 5.');
  const { x, y } = reparte(semilla, n, ruido);
  const [A, B] = [punto(lab, 'jA'), punto(lab, 'jB')];
  if (Math.abs(B[0] - A[0]) < 1e-9) {
    throw new Error('A y B tienen la misma x: tu recta es vertical y no sirve para predecir y. Mueve uno de los dos.');
  }
  const b = (B[1] - A[1]) / (B[0] - A[0]);
  const tuya: Recta = { a: A[1] - b * A[0], b };
  const r = Regresion.qr(
    x.map((v) => [1, v]),
    y,
  );
  if ('error' in r) throw new Error('Todos los datos han salido con la misma x: cambia la partida.');
  const mejor: Recta = { a: r.coef[0]!, b: r.coef[1]! };
  const sce = (recta: Recta): number => x.reduce((s, v, i) => s + (y[i]! - en(recta, v)) ** 2, 0);
  const [suya, minima] = [sce(tuya), sce(mejor)];
  const razon = suya / Math.max(minima, 1e-12);
  const estrellas = ESTRELLAS.reduce((e, tope) => e - (razon > tope ? 1 : 0), 5);
  const verla = lab.val('jver') === '1';
  const modo = lab.val('jcuad') || 'tuyos';
  const ecuacion = ({ a, b: m }: Recta): string =>
    `y = ${cifTex(a, 4)} ${m < 0 ? '-' : '+'} ${cifTex(Math.abs(m), 4)}\\,x`;
  const s = sumas(x, y);
  return {
    resultados: [
      {
        rot: 'puntuación',
        pide: false,
        txt: '★'.repeat(estrellas) + '☆'.repeat(5 - estrellas),
        ...(estrellas >= 4 ? { clase: 'ok' } : estrellas <= 2 && { clase: 'warn' }),
      },
      { rot: 'tu suma de cuadrados', pide: false, tex: cifTex(suya, 5) },
      { rot: 'la mínima posible', tex: verla || estrellas === 5 ? cifTex(minima, 5) : '\\text{¿?}' },
      { rot: 'te sobra', pide: false, txt: `${cif(Math.max(0, (razon - 1) * 100), 3)} %` },
      { rot: 'tu recta', pide: false, tex: ecuacion(tuya) },
      ...(verla ? [{ rot: 'la mejor', tex: ecuacion(mejor), clase: 'ok' }] : []),
    ],
    pasos: [
      {
        tex: `SCE = \\sum_{i=1}^{${n}} (y_i - \\hat{y}_i)^2 = ${cifTex(suya, 5)}`,
        nota: 'Cada residuo es el lado de un cuadrado; SCE es la suma de sus áreas. Por eso se llaman «mínimos CUADRADOS»: la mejor recta es la que deja el menor total de área.',
      },
      { txt: pista(tuya, mejor, estrellas) },
      ...(verla
        ? [
            {
              tex: `b = \\frac{S_{xy}}{S_{xx}} = \\frac{${cifTex(s.sxy, 5)}}{${cifTex(s.sxx, 5)}} = ${cifTex(mejor.b, 5)},\\quad a = \\bar{y} - b\\,\\bar{x} = ${cifTex(mejor.a, 5)},\\quad SCE_{\\text{mín}} = ${cifTex(minima, 5)}`,
            },
          ]
        : []),
    ],
    objetos: [
      ...(modo === 'tuyos' ? cuadrados(x, y, tuya, T.w, 'cuadrados de tus residuos') : []),
      ...(modo === 'optimos' ? cuadrados(x, y, mejor, T.c, 'cuadrados mínimos') : []),
      linea(
        'tuya',
        [A[0] - 40, A[0] + 40].map((v) => [v, en(tuya, v)]),
        T.tinta,
        {
          grosor: 2.4,
          nombre: 'tu recta',
          encuadrar: false,
        },
      ),
      ...(verla
        ? [
            linea(
              'opt',
              [-40, 40].map((v) => [v, en(mejor, v)]),
              T.c,
              {
                grosor: 2.2,
                estilo: 'dash',
                nombre: 'mínimos cuadrados',
                encuadrar: false,
              },
            ),
          ]
        : []),
      puntos(
        'datos',
        x.map((v, i) => [v, y[i]!]),
        T.b,
        { radio: 5, nombre: 'datos' },
      ),
      puntos('jA', [A], T.tinta, { radio: 7.5, drag: true, nombre: 'A (arrástralo)', leyenda: false }),
      puntos('jB', [B], T.tinta, { radio: 7.5, drag: true, nombre: 'B (arrástralo)', leyenda: false }),
      texto('tA', A, 'A', T.tinta, { size: 13 }),
      texto('tB', B, 'B', T.tinta, { size: 13 }),
    ],
    vista: { x0: -0.5, x1: BORDE, y0: Math.min(-0.5, Math.min(...y) - 1), y1: Math.max(BORDE, Math.max(...y) + 1) },
    claveVista: `juego|${lab.val('jsem')}|${lab.val('jn')}`,
    opcionesPlano: { ejes: true, rejilla: true, leyenda: true },
    nota: `Partida n.º ${cif(semilla, 6)}: ${n} datos. Juego para la clase: cada grupo coloca su recta a ojo y gana el que tenga la suma de cuadrados más pequeña.`,
  };
}
