import type { P2 } from '../../../kits/plano/tipos';
import { type DatosAcoplados, Mecanica, type Modelo } from '../../../math/fisica/mecanica';
import { type ChipLab, type GraficaLab, LabRegion, type ObjetoPlano, type PasoLab } from '../../../regions/lab';
import { linea, ptsCaja, puntos, texto } from '../../comun';
import {
  aGrados,
  aRad,
  empaqueta,
  enTiempo,
  resorte,
  type Serie,
  SIN_EJES,
  serie,
  solido,
  sueltos,
  type Toma,
  toma,
  uds,
  udsTex,
} from '../dibujo';
import type { Pestana, Tinta } from '../tipos';
import { graficaElegida, recordado } from './comun';

const { cif } = LabRegion;
const GRADOS = aGrados(1);

type Acoplados = Modelo<DatosAcoplados>;

function graficaAcoplados(cual: string, t: Toma<Acoplados>, T: Tinta): GraficaLab {
  const { mod, mu } = t;
  const leyenda = true;
  if (cual === 'E') {
    const series = [
      serie(t, 'E1', T.ac, 'péndulo 1'),
      serie(t, 'E2', T.a, 'péndulo 2'),
      serie(t, 'Ek', T.w, 'resorte', { estilo: 'dash' }),
    ];
    return enTiempo(t, T, 'E', 'E (J)', series, { leyenda });
  }
  if (cual === 'modos') {
    const modo = (signo: 1 | -1, color: string, nombre: string): Serie => {
      const q = (a: number, b: number): number => aGrados((a + signo * b) / 2);
      const f = (s: number): number => {
        const { th, th2 } = mod.estado(s);
        return q(th!, th2!);
      };
      return { ys: mu.th!.map((a, i) => q(a, mu.th2![i]!)), f, color, nombre };
    };
    const series = [modo(1, T.ac, 'en fase (θ₁ + θ₂)/2'), modo(-1, T.a, 'en oposición (θ₁ − θ₂)/2')];
    return enTiempo(t, T, 'modos', 'q (°)', series, { leyenda });
  }
  const series = [serie(t, 'th', T.ac, 'θ₁', { por: GRADOS }), serie(t, 'th2', T.a, 'θ₂', { por: GRADOS })];
  return enTiempo(t, T, 'th', 'θ (°)', series, { leyenda });
}

function escena(mod: Acoplados, T: Tinta, L: number, l: number) {
  const xs = [-0.4 * L, 0.4 * L] as const;
  const en = (i: 0 | 1, r: number, th: number): P2 => [xs[i] + r * Math.sin(th), -r * Math.cos(th)];
  const estaticos = [
    solido('techo', ptsCaja(-0.8 * L, 0, 0.8 * L, 0.06 * L), T),
    puntos(
      'pivotes',
      xs.map((x): P2 => [x, 0]),
      T.tinta,
      { radio: 3.5, seleccionable: false, leyenda: false },
    ),
  ];
  const moviles = (t: number): (ObjetoPlano | null)[] => {
    const { th = 0, th2 = 0, E1 = 0, E2 = 0, Ek = 0 } = mod.estado(t);
    const [A1, A2] = [en(0, L, th), en(1, L, th2)];
    const parte = (E: number): string => `${cif((100 * E) / (E1 + E2 + Ek), 3)} %`;
    return sueltos(
      linea('hilos', [[xs[0], 0], A1, null, [xs[1], 0], A2], T.tinta, { grosor: 1.6, nombre: 'hilos' }),
      linea('resorte', resorte(en(0, l, th), en(1, l, th2), 8, 0.035 * L), T.w, { grosor: 1.5, nombre: 'resorte' }),
      puntos('masa1', [A1], T.ac, { radio: 8, nombre: 'péndulo 1' }),
      puntos('movil', [A2], T.a, { radio: 8, nombre: 'péndulo 2' }),
      texto(
        'energiasT',
        [-0.95 * L, 0.2 * L],
        `energía: péndulo 1 ${parte(E1)} · péndulo 2 ${parte(E2)} · resorte ${parte(Ek)}`,
        T.tinta,
        { dx: 0, dy: 0, seleccionable: false },
      ),
    );
  };
  return { estaticos, moviles, vista: { x0: -L, x1: L, y0: -1.2 * L, y1: 0.3 * L } };
}

/** Pendulums that set out alike, or as in a mirror, swing in one mode only. */
function modoPuro({ th1, th2, w1, w2 }: Record<'th1' | 'th2' | 'w1' | 'w2', number>): string | null {
  if (th1 === th2 && w1 === w2) return 'en fase';
  return th1 === -th2 && w1 === -w2 ? 'en oposición' : null;
}

function fichas({ datos: d }: Acoplados, k: number, puro: string | null): ChipLab[] {
  const pulsos: ChipLab[] = puro
    ? [{ rot: 'van', txt: `${puro}: no se pasan energía`, clase: 'ok' }]
    : [
        { rot: 'la energía pasa al otro en', txt: `${uds(d.tCambio, 's')} = π/(ω₂ − ω₁)`, clase: 'ok' },
        { rot: 'periodo de las pulsaciones', txt: `${uds(d.Tpulso, 's')} = 2π/(ω₂ − ω₁)` },
      ];
  return [
    { rot: 'modo en fase ω₁ = √(g/L)', txt: `${uds(d.w1, 'rad/s', 5)} · T = ${uds(d.T1, 's', 5)}` },
    { rot: 'modo en oposición ω₂', txt: `${uds(d.w2, 'rad/s', 5)} · T = ${uds(d.T2, 's', 5)}` },
    ...(k > 0 ? pulsos : [{ rot: 'acoplamiento', txt: 'ninguno (k = 0): cada péndulo va a lo suyo', clase: 'ok' }]),
    { rot: 'energía total', txt: `${uds(d.E0, 'J')} (se conserva; error ${cif(d.deriva, 2)})` },
  ];
}

const pasos = ({ datos: { w1, w2 } }: Acoplados, k: number): PasoLab[] => [
  {
    tex: 'm L^2\\,\\ddot\\theta_1 = -m g L \\operatorname{sen}\\theta_1 + k\\,l^2(\\operatorname{sen}\\theta_2 - \\operatorname{sen}\\theta_1)\\cos\\theta_1',
    nota: 'Y la del otro péndulo con el signo del resorte cambiado. El resorte se toma horizontal (se estira l·(sin θ₂ − sin θ₁)), como en los libros: vale mientras los ángulos no sean grandes.',
  },
  {
    tex: `\\omega_1 = \\sqrt{\\frac{g}{L}} = ${udsTex(w1, 'rad/s', 5)},\\quad \\omega_2 = \\sqrt{\\frac{g}{L} + \\frac{2\\,k\\,l^2}{m\\,L^2}} = ${udsTex(w2, 'rad/s', 5)}`,
    nota: 'En fase el resorte ni se estira (va como un péndulo suelto); en oposición se estira el doble y oscilan más deprisa.',
  },
  ...(k > 0
    ? [
        {
          tex: '\\begin{aligned} \\theta_1 &\\approx \\theta_0 \\cos\\tfrac{(\\omega_2 - \\omega_1)t}{2} \\cos\\tfrac{(\\omega_1 + \\omega_2)t}{2} \\\\ \\theta_2 &\\approx \\theta_0 \\operatorname{sen}\\tfrac{(\\omega_2 - \\omega_1)t}{2} \\operatorname{sen}\\tfrac{(\\omega_1 + \\omega_2)t}{2} \\end{aligned}',
          nota: 'Soltando solo el primero: una oscilación rápida cuya amplitud sube y baja despacio (pulsaciones). Cuando la de uno es cero, la del otro es máxima.',
        },
      ]
    : []),
];

export const pendulosAcoplados: Pestana = (lab, T) => {
  const [m, L, k, l] = [
    lab.numeroEn('paM', 'kg'),
    lab.numeroEn('paL', 'm'),
    lab.numeroEn('paK', 'N/m'),
    lab.numeroEn('paLk', 'm'),
  ];
  const [th1, th2] = [aRad(lab.numeroEn('paTh1', '°')), aRad(lab.numeroEn('paTh2', '°'))];
  const [w1, w2] = [lab.numeroEn('paW1', 'rad/s'), lab.numeroEn('paW2', 'rad/s')];
  const p = { m, L, k, l, th1, th2, w1, w2, g: lab.numeroEn('peG', 'm/s^2'), tf: lab.numeroEn('paTf', 's') };
  const tomada = recordado(lab, 'acoplados', p, (datos) => {
    const mod = Mecanica.acoplados(datos);
    return toma(mod, mod.datos.T2, 1500);
  });
  const { mod } = tomada;
  return empaqueta({
    mod,
    ...escena(mod, T, L, l),
    opcionesPlano: SIN_EJES,
    graf: graficaAcoplados(graficaElegida(lab, 'acoplados'), tomada, T),
    lectura: (t) => {
      const { th, th2 } = mod.estado(t);
      return `t = ${cif(t, 4)} s · θ₁ = ${cif(aGrados(th!), 4)}° · θ₂ = ${cif(aGrados(th2!), 4)}°`;
    },
    resultados: fichas(mod, k, modoPuro(p)),
    pasos: pasos(mod, k),
    nota: 'Dos osciladores iguales que se tocan se pasan la energía: el que estaba quieto empieza a moverse y el que se movía se para, y vuelta a empezar. Es la misma física de las pulsaciones de dos diapasones y de la transferencia de energía entre moléculas. Soltados en fase o en oposición no se pasan nada: son los modos normales.',
  });
};
