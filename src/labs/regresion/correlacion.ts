import { ANSCOMBE } from '../../datos/conjuntos-regresion';
import { Regresion } from '../../math/estadistica/regresion';
import { LabRegion, type ObjetoPlano, type ResultadoLab } from '../../regions/lab';
import { linea, type Pares, puntos, texto } from '../comun';
import type { RegresionLab } from '.';
import { datos, type Paleta, pasosDe, porciento, vistaDe } from './comun';
import { sumas } from './pasos';

const { cif, cifTex } = LabRegion;
const { rangos, simula } = Regresion;

const MAX_DATOS = 1000;

function leeDatos(lab: RegresionLab): { D: Pares; fuente: string } {
  const fuente = lab.val('cfuente') || 'sim';
  if (fuente === 'datos') return { D: datos(lab), fuente };
  lab._mapa = [];
  const anscombe = ANSCOMBE[Number(fuente.slice(1)) - 1];
  if (anscombe) return { D: { x: [...anscombe.x], y: [...anscombe.y], mapa: [] }, fuente };
  const [r, n, semilla] = [lab.numero('cr'), lab.entero('cn'), lab.numero('csem')];
  if (!(Math.abs(r) <= 1)) throw new Error('La correlación va de −1 a 1.');
  if (!(n >= 3 && n <= MAX_DATOS)) throw new Error(`Entre 3 y ${MAX_DATOS} datos.`);
  return { D: { ...simula(n, r, semilla), mapa: [] }, fuente };
}

const pearson = (x: readonly number[], y: readonly number[]): number => {
  const s = sumas(x, y);
  return s.sxy / Math.sqrt(s.sxx * s.syy);
};

const fuerza = (r: number): string => {
  const a = Math.abs(r);
  const cuanto = a > 0.9 ? 'muy fuerte' : a > 0.7 ? 'fuerte' : a > 0.4 ? 'moderada' : a > 0.2 ? 'débil' : 'casi nula';
  return cuanto + (a <= 0.2 ? '' : r > 0 ? ', directa' : ', inversa');
};

const NOTAS: Readonly<Record<string, string>> = {
  A1: 'Anscombe I: la nube que uno se imagina cuando lee r = 0,816.',
  A2: 'Anscombe II: es una curva perfecta, no una recta. r no ve las curvas.',
  A3: 'Anscombe III: una recta casi perfecta y UN dato que la tuerce.',
  A4: 'Anscombe IV: todas las x iguales menos una. Sin ese dato no habría ni recta ni r.',
};
const CAUSA =
  'Que dos cosas vayan juntas no dice que una cause la otra: puede ser al revés, o que una tercera mueva a las dos.';

/** The points; those that are dragged are one object, with their colours behind them. */
function nube({ x, y }: Pares, mx: number, my: number, lab: RegresionLab, fuente: string, T: Paleta): ObjetoPlano[] {
  const todos = x.map((v, i): [number, number] => [v, y[i]!]);
  const arrastra = fuente === 'datos';
  if (lab.val('ccuad') === '0') return [puntos('pts', todos, T.b, { radio: 4.5, nombre: 'datos', drag: arrastra })];
  const aFavor = ([a, b]: [number, number]): boolean => (a - mx) * (b - my) > 0;
  const radio = arrastra ? 7 : 4.5;
  const grupos = [
    ['mas', 'circle', todos.filter(aFavor), T.c, 'empujan r hacia +1'],
    ['menos', 'square', todos.filter((p) => !aFavor(p)), T.d, 'empujan r hacia −1'],
  ] as const;
  return [
    ...grupos.flatMap(([id, simbolo, pts, color, nombre]) =>
      pts.length ? [puntos(id, [...pts], color, { radio, simbolo, nombre, seleccionable: !arrastra })] : [],
    ),
    ...(arrastra ? [puntos('pts', todos, T.tinta, { radio: 3, nombre: 'datos', drag: true, leyenda: false })] : []),
  ];
}

export function correlacion(lab: RegresionLab, T: Paleta): ResultadoLab {
  const { D, fuente } = leeDatos(lab);
  const { x, y } = D;
  const n = x.length;
  if (n < 3) throw new Error('Hacen falta al menos tres pares x, y.');
  if (fuente === 'datos') lab._rango = pasosDe(D);
  const { mx, my, sxx, sxy, syy } = sumas(x, y);
  const casi = (s: number, v: readonly number[]): boolean => !(s > 1e-20 * v.reduce((t, a) => t + a * a, 0));
  if (casi(sxx, x) || casi(syy, y)) {
    throw new Error('Todas las x, o todas las y, valen lo mismo: r sería 0/0 y no está definida.');
  }
  const r = sxy / Math.sqrt(sxx * syy);
  const rho = pearson(rangos(x), rangos(y));
  const vista = vistaDe(x, y, 0.12, 0.14);
  const lejos = vista.x1 - vista.x0;
  const [b, d] = [sxy / sxx, sxy / syy];
  const enY = (t: number): [number, number] => [t, my + b * (t - mx)];
  const enX = (t: number): [number, number] => [mx + d * (t - my), t];
  const alto = vista.y1 - vista.y0;
  const rectas =
    lab.val('crectas') === '0'
      ? []
      : [
          linea('yx', [enY(vista.x0 - lejos), enY(vista.x1 + lejos)], T.a, {
            grosor: 2.2,
            nombre: 'y sobre x',
            encuadrar: false,
          }),
          linea('xy', [enX(vista.y0 - alto), enX(vista.y1 + alto)], T.vio, {
            grosor: 2,
            estilo: 'dash',
            nombre: 'x sobre y',
            encuadrar: false,
          }),
        ];
  const c = (v: number, k = 6): string => cifTex(v, k);
  return {
    resultados: [
      { rot: 'r de Pearson', tex: c(r, 5), clase: 'ok' },
      { rot: 'relación', txt: fuerza(r) },
      { rot: 'r²', txt: porciento(r * r) },
      {
        rot: 'ρ de Spearman',
        tex: c(rho, 5),
        title: 'La misma cuenta con los puestos en vez de los valores: no la tuerce un dato lejano',
      },
      { rot: 'covarianza', tex: c(sxy / (n - 1), 5) },
      { rot: 'medias', txt: `x̄ = ${cif(mx, 5)}, ȳ = ${cif(my, 5)}` },
    ],
    pasos: [
      {
        tex: `S_{xy} = \\sum(x_i - \\bar{x})(y_i - \\bar{y}) = ${c(sxy)}`,
        nota: 'Cada dato suma o resta el área de su rectángulo hasta el centro: los de los cuadrantes verdes suman, los de los rojos restan.',
      },
      {
        tex: `r = \\frac{S_{xy}}{\\sqrt{S_{xx}\\,S_{yy}}} = \\frac{${c(sxy)}}{\\sqrt{${c(sxx)} \\cdot ${c(syy)}}} = ${c(r, 5)}`,
        nota: 'Dividir por las dos dispersiones quita las unidades: r queda entre −1 y 1.',
      },
      {
        tex: `r^2 = b_{yx} \\cdot b_{xy} = ${c(b, 5)} \\cdot ${d < 0 ? `(${c(d, 5)})` : c(d, 5)} = ${c(r * r, 5)}`,
        nota: 'Hay dos rectas de mínimos cuadrados: una predice y con x, la otra x con y. Se cruzan en el centro, y cuanto más se abren, menor es r. Solo coinciden cuando r = ±1.',
      },
    ],
    objetos: [
      linea(
        'mx',
        [
          [mx, vista.y0 - alto],
          [mx, vista.y1 + alto],
        ],
        T.s,
        { grosor: 1.2, estilo: 'dash', leyenda: false, encuadrar: false },
      ),
      linea(
        'my',
        [
          [vista.x0 - lejos, my],
          [vista.x1 + lejos, my],
        ],
        T.s,
        { grosor: 1.2, estilo: 'dash', leyenda: false, encuadrar: false },
      ),
      ...rectas,
      ...nube(D, mx, my, lab, fuente, T),
      puntos('cen', [[mx, my]], T.tinta, { radio: 5, simbolo: 'diamond', nombre: 'centro (x̄, ȳ)', leyenda: false }),
      texto('tc', [mx, my], '(x̄, ȳ)', T.tinta),
    ],
    vista,
    claveVista: fuente === 'datos' ? lab.claveDatos : `${fuente}|${n}`,
    opcionesPlano: { ejes: true, rejilla: true, leyenda: true },
    nota: NOTAS[fuente] ?? CAUSA,
  };
}
