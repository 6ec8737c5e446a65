import { sinRuido } from '../../core/numerico/ruido';
import { type Comparado, Regresion } from '../../math/estadistica/regresion';
import { LabRegion, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { curva, linea, puntos } from '../comun';
import type { RegresionLab } from '.';
import { conjunto, datos, ecuacion, nombreModelo, type Paleta, porciento, vistaDe } from './comun';

const { cif, cifTex } = LabRegion;

const MUESTRAS = 300;

type Ajustada = Comparado & { aj: Exclude<Comparado['aj'], { error: string }> };
const salio = (c: Comparado): c is Ajustada => !('error' in c.aj);

function sobreajuste(buenas: readonly Ajustada[]): PasoLab[] {
  const porR2 = buenas.reduce((a, b) => (b.aj.est.r2 > a.aj.est.r2 ? b : a));
  if (porR2 === buenas[0]) return [];
  return [
    {
      txt: `Por R² ganaría «${nombreModelo(porR2.id, porR2.grado)}» (R² = ${cif(porR2.aj.est.r2, 5)}), pero el AIC lo descarta: tiene más parámetros de los que los datos justifican. Es el sobreajuste.`,
    },
  ];
}

export function comparar(lab: RegresionLab, T: Paleta): ResultadoLab {
  const D = datos(lab);
  if (D.x.length < 3) throw new Error('Hacen falta al menos tres pares x, y.');
  const lista = Regresion.compara(D.x, D.y);
  const buenas = lista.filter(salio);
  const [mejor, segundo] = buenas;
  if (!mejor) {
    const [{ aj }] = lista as [Comparado];
    throw new Error(`Ningún modelo se puede ajustar a estos datos: ${'error' in aj ? aj.error : ''}`);
  }
  const vista = vistaDe(D.x, D.y);
  const colores = [T.a, T.d, T.c, T.w, T.vio, T.cian, T.rosa, T.b, T.s];
  const cuantas = Number(lab.val('cver')) || 4;
  const curvas = buenas.slice(0, cuantas).map(({ id, grado, aj }, r) =>
    linea(`m${id}${grado ?? ''}`, curva(aj.predice, vista.x0, vista.x1, MUESTRAS), colores[r % colores.length]!, {
      grosor: r ? 1.7 : 3,
      ...(r && { estilo: 'dash' }),
      nombre: `${r + 1}. ${nombreModelo(id, grado)}`,
      encuadrar: false,
    }),
  );
  const elegido = conjunto(lab);
  const peso = porciento(mejor.w ?? Number.NaN);
  return {
    resultados: [
      { rot: 'el mejor (AIC)', txt: nombreModelo(mejor.id, mejor.grado), clase: 'ok' },
      { rot: 'peso de evidencia', txt: peso },
      { rot: 'su R²', tex: cifTex(mejor.aj.est.r2, 5) },
      ...(segundo
        ? [{ rot: 'segundo', txt: `${nombreModelo(segundo.id, segundo.grado)} (ΔAIC = ${cif(segundo.dAic, 3)})` }]
        : []),
    ],
    pasos: [
      {
        tex: 'AIC = n \\ln\\frac{SCE}{n} + 2p,\\qquad w_i = \\frac{e^{-\\Delta_i/2}}{\\sum_j e^{-\\Delta_j/2}}',
        nota: 'El primer término premia el buen ajuste; el segundo castiga cada parámetro de más (p). Δᵢ es la distancia al mejor AIC: con Δ < 2 dos modelos son casi igual de buenos; con Δ > 10, el peor está descartado.',
      },
      ...sobreajuste(buenas),
    ],
    tabla: {
      dadas: [],
      cab: ['#', 'modelo', 'peso', 'AIC', 'R²', 'R² aj.', 's', 'ecuación'],
      filas: [
        ...buenas.map(({ id, grado, aj, w }, i) => {
          const { r2, r2aj, s, aic } = aj.est;
          const suPeso = porciento(sinRuido(w ?? Number.NaN, 1));
          return [
            i + 1,
            nombreModelo(id, grado),
            i ? suPeso : { txt: suPeso, clase: 'v' },
            cif(aic, 4),
            cif(r2, 5),
            cif(r2aj, 5),
            cif(s, 4),
            { tex: ecuacion(aj).replace('\\hat{y}', 'y') },
          ];
        }),
        ...lista
          .filter((c) => !salio(c))
          .map(({ id, grado }) => [
            '—',
            nombreModelo(id, grado),
            { txt: 'no se ajusta', clase: 'mal' },
            ...['', '', '', '', ''],
          ]),
      ],
    },
    objetos: [
      ...curvas.reverse(),
      puntos(
        'pts',
        D.x.map((x, i) => [x, D.y[i]!]),
        T.tinta,
        { radio: 4.5, nombre: 'datos' },
      ),
    ],
    vista,
    claveVista: lab.claveDatos,
    opcionesPlano: { ejes: true, rejilla: true, leyenda: true },
    nota: `${elegido ? `${elegido.n} (datos del modelo ${nombreModelo(elegido.m)}). ` : ''}La exponencial y la potencial se comparan con mínimos cuadrados reales, para que todos minimicen lo mismo: los residuos de y.`,
  };
}
