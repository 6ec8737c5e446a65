import type { P2 } from '../../../kits/plano/tipos';
import { type DatosDoble, type Estado, Mecanica, type Modelo, type Modo } from '../../../math/fisica/mecanica';
import { type ChipLab, type GraficaLab, LabRegion, type ObjetoPlano, type PasoLab } from '../../../regions/lab';
import { linea, ptsCirculo, puntos, texto } from '../../comun';
import {
  aGrados,
  aRad,
  empaqueta,
  energias,
  enTiempo,
  estelaReciente,
  nivel,
  plegado,
  SIN_EJES,
  serie,
  sueltos,
  type Toma,
  toma,
  uds,
  udsTex,
} from '../dibujo';
import type { Pestana, Tinta } from '../tipos';
import { graficaElegida, recordado } from './comun';

const { cif, cifTex } = LabRegion;

type Doble = Modelo<DatosDoble>;

/** How far apart the twins start, in degrees. */
const DELTA = 0.001;
const GRADOS = aGrados(1);

/** How far two double pendulums are from each other, in degrees: a whole turn more is no difference. */
function separaGemelo(e1: Estado, e2: Estado): number {
  const aparte = (a: number, b: number): number => aGrados(Math.abs(Math.atan2(Math.sin(a - b), Math.cos(a - b))));
  return Math.hypot(aparte(e1.th!, e2.th!), aparte(e1.th2!, e2.th2!));
}

function separacion(t: Toma<Doble>, gemelo: Doble, T: Tinta): GraficaLab {
  const f = (s: number): number => Math.log10(Math.max(1e-12, separaGemelo(t.mod.estado(s), gemelo.estado(s))));
  const salida = Math.log10(DELTA);
  return enTiempo(t, T, 'sep', 'log₁₀ Δθ (°)', [{ ys: t.mu.t!.map(f), f, color: T.f, nombre: 'separación' }], {
    conCero: false,
    extraY: [salida],
    extra: [nivel('salida', [0, t.mod.tf], salida, T.s, { grosor: 1, nombre: 'la de salida' })],
  });
}

function graficaDoble(cual: string, t: Toma<Doble>, gemela: Toma<Doble> | null, T: Tinta): GraficaLab {
  const { mod, mu } = t;
  if (cual === 'sep' && gemela) return separacion(t, gemela.mod, T);
  if (cual === 'E') return enTiempo(t, T, 'E', 'E (J)', energias(t, T), { leyenda: true });
  const curva = (xs: readonly number[], ys: readonly number[], nombre: string) => ({
    xs,
    xRango: [Math.min(0, ...xs), Math.max(0, ...xs)] as const,
    series: [{ ys, color: T.a, nombre, grosor: 1.2 }],
  });
  if (cual === 'tray') {
    const { series, ...o } = curva(mu.x!, mu.y!, 'masa de abajo');
    return enTiempo(t, T, 'tray', 'y (m)', series, {
      ...o,
      iguales: true,
      xlab: 'x (m)',
      tray: (s) => {
        const { x, y } = mod.estado(s);
        return [x, y];
      },
    });
  }
  if (cual === 'fase') {
    const { series, ...o } = curva(mu.th!.map(aGrados), mu.w!, 'ω₁(θ₁)');
    return enTiempo(t, T, 'fase', 'ω₁ (rad/s)', series, {
      ...o,
      xlab: 'θ₁ (°)',
      tray: (s) => {
        const { th, w } = mod.estado(s);
        return [aGrados(th!), w!];
      },
    });
  }
  const gris = gemela
    ? [serie(gemela, 'th2', T.s, 'θ₂ del gemelo', { por: GRADOS, grosor: 1.2, estilo: 'dash', f: undefined })]
    : [];
  const series = [serie(t, 'th', T.ac, 'θ₁', { por: GRADOS }), serie(t, 'th2', T.a, 'θ₂', { por: GRADOS }), ...gris];
  return enTiempo(t, T, 'th', 'θ (°)', series, { leyenda: true });
}

type Datos = Parameters<typeof Mecanica.pendDoble>[0];

const angulos = ({ th, th2 }: Estado): string => `θ₁ = ${cif(plegado(th!), 4)}° · θ₂ = ${cif(plegado(th2!), 4)}°`;

function escena({ mod }: Toma<Doble>, gemelo: Doble | null, T: Tinta, { m1, m2, L1, L2 }: Datos) {
  const Lt = L1 + L2;
  const radio = (m: number): number => 5 + 5 * Math.sqrt(m / Math.max(m1, m2));
  const estaticos = [
    linea('alcance', ptsCirculo([0, 0], Lt), T.s, {
      grosor: 1,
      estilo: 'dot',
      nombre: 'hasta donde llega',
      leyenda: false,
    }),
    puntos('pivote', [[0, 0]], T.tinta, { radio: 3.5, seleccionable: false, leyenda: false }),
  ];
  const masas = ({ x1, y1, x, y }: Estado): [P2, P2] => [
    [x1!, y1!],
    [x, y],
  ];
  const moviles = (t: number): (ObjetoPlano | null)[] => {
    const e = mod.estado(t);
    const [P1, P] = masas(e);
    const otras = gemelo && masas(gemelo.estado(t));
    return sueltos(
      otras && linea('gemV', [[0, 0], ...otras], T.s, { grosor: 1.2, estilo: 'dash', seleccionable: false }),
      otras && puntos('gemelo', otras, T.s, { radio: 5, nombre: 'gemelo (0,001° distinto)' }),
      linea('estela', estelaReciente(mod, t, mod.datos.modos[1].T), T.w, {
        grosor: 1.6,
        nombre: 'estela (últimos 3 s)',
      }),
      linea('varillas', [[0, 0], P1, P], T.tinta, { grosor: 2, nombre: 'varillas' }),
      puntos('masa1', [P1], T.ac, { radio: radio(m1), nombre: 'masa de arriba' }),
      puntos('movil', [P], T.a, { radio: radio(m2), nombre: 'masa de abajo' }),
      texto('angT', [-1.15 * Lt, 1.12 * Lt], angulos(e), T.tinta, { dx: 0, dy: 0, seleccionable: false }),
    );
  };
  return { estaticos, moviles, vista: { x0: -1.2 * Lt, x1: 1.2 * Lt, y0: -1.2 * Lt, y1: 1.2 * Lt } };
}

const deModo = (rot: string, { T, forma }: Modo): ChipLab => ({
  rot: `${rot} (ángulos pequeños)`,
  txt: `${uds(T, 's')} · ${forma > 0 ? 'en fase' : 'en oposición'}, θ₂/θ₁ = ${cif(forma, 4)}`,
});

const pasos = ({ datos: { hmax, modos } }: Doble): PasoLab[] => [
  {
    tex: '\\begin{aligned} \\mathcal{L} ={}& \\tfrac{1}{2}(m_1 + m_2)L_1^2\\dot\\theta_1^2 + \\tfrac{1}{2}m_2L_2^2\\dot\\theta_2^2 + m_2L_1L_2\\dot\\theta_1\\dot\\theta_2\\cos(\\theta_1 - \\theta_2) \\\\ &+ (m_1 + m_2)gL_1\\cos\\theta_1 + m_2gL_2\\cos\\theta_2 \\end{aligned}',
    nota: `Las ecuaciones del movimiento salen de este lagrangiano (energía cinética menos potencial). No se pueden resolver con fórmulas: se integran con Runge-Kutta 4 (paso ${cif(hmax, 2)} s) y se vigila que la energía no cambie.`,
  },
  {
    tex: `\\begin{aligned} &m_1L_1L_2\\,\\omega^4 - (m_1 + m_2)g(L_1 + L_2)\\,\\omega^2 + (m_1 + m_2)g^2 = 0 \\\\ &\\Rightarrow\\; \\omega = ${cifTex(modos[0].w, 5)}\\ \\text{y}\\ ${udsTex(modos[1].w, 'rad/s', 5)} \\end{aligned}`,
    nota: 'Los dos modos normales de las oscilaciones PEQUEÑAS (det(K − ω²M) = 0), con estas masas y longitudes. Solo con masas y longitudes iguales salen θ₂/θ₁ = ±√2.',
  },
  {
    txt: 'Con un método más sencillo, como el de Euler, el error de cálculo daría o quitaría energía en cada paso. Aquí la energía se mide y el error está a la vista.',
  },
];

export const penduloDoble: Pestana = (lab, T) => {
  const [m1, m2] = [lab.numeroEn('pdM1', 'kg'), lab.numeroEn('pdM2', 'kg')];
  const [L1, L2] = [lab.numeroEn('pdL1', 'm'), lab.numeroEn('pdL2', 'm')];
  const [th1, th2] = [aRad(lab.numeroEn('pdTh1', '°')), aRad(lab.numeroEn('pdTh2', '°'))];
  const [w1, w2] = [lab.numeroEn('pdW1', 'rad/s'), lab.numeroEn('pdW2', 'rad/s')];
  const p = { m1, m2, L1, L2, th1, th2, w1, w2, g: lab.numeroEn('peG', 'm/s^2'), tf: lab.numeroEn('pdTf', 's') };
  const cual = graficaElegida(lab, 'doble');
  const conGemelo = lab.val('pdGem') !== 'no';
  const integra = (datos: Datos): Toma<Doble> => {
    const mod = Mecanica.pendDoble(datos);
    // the faster it swings at first, the more often
    const rapida = Math.max(mod.datos.modos[1].w, Math.sqrt((2 * mod.datos.E0) / (m1 + m2)) / L1);
    return toma(mod, (2 * Math.PI) / rapida, 2000);
  };
  const tomada = recordado(lab, 'doble', p, integra);
  const gemela =
    conGemelo || cual === 'sep' ? recordado(lab, 'gemelo', { ...p, th1: th1 + aRad(DELTA) }, integra) : null;
  const { mod } = tomada;
  const { E0, deriva, modos } = mod.datos;
  return empaqueta({
    mod,
    ...escena(tomada, conGemelo ? gemela!.mod : null, T, p),
    opcionesPlano: SIN_EJES,
    graf: graficaDoble(cual, tomada, gemela, T),
    lectura: (t) => `t = ${cif(t, 4)} s · ${angulos(mod.estado(t))}`,
    resultados: [
      {
        rot: 'energía mecánica',
        txt: `${uds(E0, 'J')} (se conserva; error del cálculo ${cif(deriva, 2)})`,
        clase: 'ok',
      },
      deModo('modo lento', modos[0]),
      deModo('modo rápido', modos[1]),
      ...(gemela
        ? [
            {
              rot: 'gemelo: diferencia al final',
              txt: `${cif(separaGemelo(mod.estado(mod.tf), gemela.mod.estado(mod.tf)), 4)}° (salió con ${cif(DELTA, 1)}°)`,
              title:
                'Si esto es mucho mayor que 0,001°, el movimiento es caótico: una diferencia minúscula al principio crece sin control',
            },
          ]
        : []),
    ],
    pasos: pasos(mod),
    nota: 'Con ángulos grandes el péndulo doble es CAÓTICO: sigue leyes exactas, pero una diferencia de una milésima de grado al principio acaba siendo de decenas de grados (mira el gemelo gris, o la gráfica «separación»). Por eso no se puede predecir a largo plazo, aunque no haya nada al azar. Con ángulos pequeños, en cambio, se mueve como una mezcla de sus dos modos.',
  });
};
