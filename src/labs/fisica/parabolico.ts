import type { P2 } from '../../kits/plano/tipos';
import { Mecanica } from '../../math/fisica/mecanica';
import { PlanoInclinado } from '../../math/fisica/plano-inclinado';
import { TexFmt } from '../../math/formulas/texfmt';
import { type GraficaLab, LabRegion, type ObjetoPlano, type PasoLab } from '../../regions/lab';
import { linea, puntos, vistaDe } from '../comun';
import { fichasAire, LEY, leeAire, pasoAire, pasoSuelo, sinAire, type Tiro } from './aire';
import {
  empaqueta,
  energias,
  enTiempo,
  escalaDe,
  estela,
  grafica,
  hito,
  magnitud,
  serie,
  suelo,
  sueltos,
  type Toma,
  toma,
  uds,
  udsTex,
} from './dibujo';
import type { Pestana, Tinta } from './tipos';

const { cif, cifTex } = LabRegion;
const { terminos } = TexFmt;

function graficaParabolica(cual: string, t: Toma<Tiro>, libre: Tiro | null, T: Tinta): GraficaLab {
  const leyenda = true;
  if (cual === 'xy') {
    const series = [serie(t, 'x', T.a, 'x(t)'), serie(t, 'y', T.ac, 'y(t)')];
    return enTiempo(t, T, 'xy', 'x, y (m)', series, { leyenda });
  }
  if (cual === 'v') {
    const series = [serie(t, 'vx', T.v, 'vx(t)'), serie(t, 'vy', T.ac, 'vy(t)')];
    return enTiempo(t, T, 'v', 'v (m/s)', series, { leyenda });
  }
  if (cual === 'E') {
    const series = energias(t, T, 'Ec', 'Ep = mgy', 'Em = Ec + Ep');
    return enTiempo(t, T, 'E', 'E (J)', series, { leyenda });
  }
  const xs = t.mu.x!;
  const otra = sinAire(libre, 'x', 'y', T, true);
  const todas = [0, ...xs, ...otra.xs];
  return grafica({
    T,
    xs,
    xRango: [Math.min(...todas), Math.max(...todas) || 1],
    series: [{ ys: t.mu.y!, color: T.a, nombre: libre ? 'con aire' : 'trayectoria' }],
    extra: otra.extra,
    extraY: otra.extraY,
    leyenda: Boolean(libre),
    iguales: true,
    xlab: 'x (m)',
    ylab: 'y (m)',
    clave: 'tray',
    tray: (s) => {
      const { x, y } = t.mod.estado(s);
      return [x, y];
    },
  });
}

function escena(t: Toma<Tiro>, T: Tinta) {
  const { mod, mu } = t;
  const { m, g, b } = mod.p as Tiro['p'] & { b: number };
  const { yMax, alcance, xSuelo } = mod.datos;
  const S = Math.max(yMax, Math.abs(alcance));
  const ev = escalaDe(0.2 * S, ...mu.v!);
  const ea = escalaDe(0.13 * S, ...mu.a!);
  const ef = escalaDe(0.15 * S, m * g, b * Math.max(...mu.v!));
  const hitos = mod.eventos.flatMap(({ id, x, y }) =>
    id === 'cima'
      ? hito('ev_cima', [x, y], `altura máxima ${uds(y, 'm', 4)}`, T.w, { align: 'center', dx: 0, dy: 12 })
      : hito('ev_suelo', [x, y], `x = ${uds(xSuelo, 'm', 4)}`, T.w, { align: 'center', dx: 0, dy: -16 }),
  );
  const moviles = (s: number): (ObjetoPlano | null)[] => {
    const { x, y, vx, vy, ax, ay } = mod.estado(s);
    const P: P2 = [x, y];
    const componente = { grosor: 1.4, estilo: 'dash' };
    return sueltos(
      linea('estela', estela(t, s, P), T.a, { grosor: 2.6, nombre: 'estela' }),
      puntos('movil', [P], T.a, { radio: 7, nombre: 'móvil' }),
      ...magnitud('vec_vx', P, [x + vx * ev, y], T.v, 'vx', undefined, componente),
      ...magnitud('vec_vy', P, [x, y + vy * ev], T.v, 'vy', undefined, componente),
      ...magnitud('vec_v', P, [x + vx * ev, y + vy * ev], T.v, 'velocidad', 'v'),
      ...magnitud('vec_a', P, [x + ax * ea, y + ay * ea], T.ac, 'aceleración', 'a'),
      ...(b
        ? [
            ...magnitud('vec_mg', P, [x, y - m * g * ef], T.f, 'peso mg'),
            ...magnitud('vec_fa', P, [x - b * vx * ef, y - b * vy * ef], T.w, `resistencia ${LEY}`),
          ]
        : []),
    );
  };
  const puntas = mu.x!.flatMap((x, i): P2[] => [
    [x, mu.y![i]!],
    [x + mu.vx![i]! * ev, mu.y![i]! + mu.vy![i]! * ev],
  ]);
  return {
    estaticos: [
      ...suelo(T, Math.min(0, xSuelo), Math.max(0, xSuelo), S),
      puntos('salida', [[0, mod.estado(0).y]], T.s, { simbolo: 'square', radio: 4, nombre: 'salida', leyenda: false }),
      ...hitos,
    ],
    moviles,
    // the name of the highest point stands above it
    vista: vistaDe([...puntas, [0, -0.13 * S], [0, yMax + 0.1 * S]], 0.04),
  };
}

interface Salida {
  v0: number;
  th: number;
}

function pasosLibres({ p, datos }: Tiro, { v0, th }: Salida): PasoLab[] {
  const { g, y0, vx0, vy0 } = p as Tiro['p'] & { y0: number; vx0: number; vy0: number };
  const { tVuelo, tCima, yMax, alcance, vSuelo, anguloSuelo } = datos;
  const angulo = TexFmt.grados(th, 5);
  const cima: PasoLab[] =
    tCima === null
      ? []
      : [
          {
            tex: `v_y = 0 \\;\\Rightarrow\\; t = \\frac{v_{0y}}{g} = ${udsTex(tCima, 's', 5)},\\quad y_{\\text{máx}} = y_0 + \\frac{v_{0y}^2}{2g} = ${udsTex(yMax, 'm', 5)}`,
          },
        ];
  const recta = vx0 !== 0 && Math.abs(th) < 90;
  return [
    {
      tex: `v_{0x} = v_0 \\cos\\theta = ${cifTex(v0)} \\cos ${TexFmt.par(angulo)} = ${udsTex(vx0, 'm/s', 5)},\\quad v_{0y} = v_0 \\operatorname{sen}\\theta = ${udsTex(vy0, 'm/s', 5)}`,
      nota: 'Son dos movimientos a la vez: uno uniforme en x y una caída en y. Ninguno sabe del otro.',
    },
    {
      tex: `x(t) = ${terminos([[vx0, '\\,t']], 5)},\\quad y(t) = ${terminos([y0, [vy0, '\\,t'], [-g / 2, '\\,t^2']], 5)}`,
    },
    ...cima,
    {
      tex: `y = 0 \\;\\Rightarrow\\; t = \\frac{v_{0y} + \\sqrt{v_{0y}^2 + 2\\,g\\,y_0}}{g} = ${udsTex(tVuelo, 's', 5)}`,
    },
    {
      tex: `\\text{alcance} = v_{0x}\\,t = ${cifTex(vx0, 5)} \\cdot ${cifTex(tVuelo, 5)} = ${udsTex(alcance, 'm', 5)}`,
      ...(y0 === 0
        ? {
            nota: 'Desde el suelo también vale v₀² sen 2θ / g: el mayor alcance se da con 45°, y 30° y 60° llegan igual de lejos.',
          }
        : {}),
    },
    ...(recta
      ? [
          {
            tex: `y = ${terminos([y0, [vy0 / vx0, '\\,x'], [-g / (2 * vx0 * vx0), '\\,x^2']], 5)}`,
            nota: 'La trayectoria, sin el tiempo: una parábola.',
          },
        ]
      : []),
    {
      tex: `v_{\\text{suelo}} = \\sqrt{v_x^2 + v_y^2} = ${udsTex(vSuelo, 'm/s', 5)}\\quad\\text{a}\\quad ${TexFmt.grados(anguloSuelo, 4)}`,
    },
  ];
}

const pasosConAire = (mod: Tiro): PasoLab[] => {
  const { tVuelo, alcance, xInf } = mod.datos;
  return [
    pasoAire(mod),
    {
      tex: 'x(t) = v_{0x}\\,\\tau\\left(1 - e^{-t/\\tau}\\right),\\quad y(t) = y_0 - v_t\\,t + \\tau\\,(v_{0y} + v_t)\\left(1 - e^{-t/\\tau}\\right)',
    },
    pasoSuelo(tVuelo),
    {
      tex: `\\text{alcance} = x(${cifTex(tVuelo, 5)}) = ${udsTex(alcance, 'm', 5)}`,
      nota: `Aunque cayera sin fin, nunca pasaría de x = ${cif(xInf, 4)} m: el aire le quita toda la velocidad horizontal.`,
    },
  ];
};

export const parabolico: Pestana = (lab, T) => {
  const [v0, th] = [lab.numeroEn('pbV0', 'm/s'), lab.numeroEn('pbTh', '°')];
  const y0 = lab.numeroEn('pbY0', 'm');
  const cuerpo = leeAire(lab, 'pb');
  const [si, co] = PlanoInclinado.senCos(th);
  const p = { y0, vx0: v0 * co, vy0: v0 * si, ...cuerpo };
  const mod = Mecanica.tiro(p);
  const libre = cuerpo.b ? Mecanica.tiro({ ...p, b: 0 }) : null;
  const tomada = toma(mod);
  const { tVuelo, yMax, alcance, vSuelo, anguloSuelo } = mod.datos;
  return empaqueta({
    mod,
    ...escena(tomada, T),
    graf: graficaParabolica(lab.val('pbGraf'), tomada, libre, T),
    lectura: (t) => {
      const { x, y, vx, vy } = mod.estado(t);
      return `t = ${cif(t, 4)} s · x = ${cif(x, 4)} m · y = ${cif(y, 4)} m · v = ${cif(Math.hypot(vx, vy), 4)} m/s`;
    },
    resultados: [
      { rot: 'alcance', txt: uds(alcance, 'm', 5), clase: 'ok' },
      { rot: 'altura máxima', txt: uds(yMax, 'm', 5) },
      { rot: 'tiempo de vuelo', txt: uds(tVuelo, 's', 5) },
      { rot: 'llega al suelo con', txt: `${uds(vSuelo, 'm/s', 5)} a ${cif(anguloSuelo, 4)}°` },
      ...(libre
        ? [
            ...fichasAire(mod),
            {
              rot: 'sin aire llegaría a',
              txt: `${uds(libre.datos.alcance, 'm', 5)} en ${uds(libre.tf, 's', 4)}`,
            },
          ]
        : []),
    ],
    pasos: libre ? pasosConAire(mod) : pasosLibres(mod, { v0, th }),
    nota: libre
      ? 'Con aire la trayectoria ya no es una parábola: baja más empinada de lo que sube, y el ángulo de mayor alcance es menor que 45°.'
      : co === 0
        ? 'Hacia arriba o hacia abajo no hay velocidad horizontal: es un tiro vertical.'
        : 'La velocidad horizontal no cambia en todo el vuelo, y la vertical lo hace como en una caída. Arriba del todo la velocidad no es cero: queda v_x.',
  });
};
