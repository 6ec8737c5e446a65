import type { P2 } from '../../../kits/plano/tipos';
import { type DatosPendulo, Mecanica, type Modelo } from '../../../math/fisica/mecanica';
import { type ChipLab, type GraficaLab, LabRegion, type ObjetoPlano, type PasoLab } from '../../../regions/lab';
import { linea, ptsArco, ptsCaja, ptsCirculo, puntos, texto } from '../../comun';
import {
  aGrados,
  aRad,
  empaqueta,
  energias,
  enTiempo,
  escalaDe,
  grafica,
  magnitud,
  nivel,
  plegado,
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

const { cif, cifTex } = LabRegion;

type Pendulo = Modelo<DatosPendulo>;

const GRADOS = aGrados(1);
/** A ratio above it is left out: it grows without end towards 180°. */
const TOPE = 4;

/** How the period grows with the amplitude, beside what textbooks say. */
function periodos({ datos: { thMax, cociente } }: Pendulo, T: Tinta): GraficaLab {
  const xs = Array.from({ length: 358 }, (_, i) => (i + 1) / 2);
  const hasta = (y: number): number => (y > TOPE ? Number.NaN : y);
  const exacto = xs.map((a) => hasta(1 / Mecanica.agm(1, Math.cos(aRad(a) / 2))));
  const serieLibros = xs.map((a) => hasta(1 + aRad(a) ** 2 / 16));
  return grafica({
    T,
    xs,
    xRango: [0, 180],
    series: [
      { ys: exacto, color: T.a, nombre: 'exacto' },
      { ys: serieLibros, color: T.s, estilo: 'dash', nombre: '1 + θ²/16' },
    ],
    extra: [nivel('T0', [0, 180], 1, T.w, { grosor: 1.1, estilo: 'dot', nombre: 'T₀ (libros)', leyenda: true })],
    leyenda: true,
    xlab: 'amplitud θ_max (°)',
    ylab: 'T / T₀',
    clave: 'per',
    tray: () => (thMax === null ? null : [aGrados(thMax), cociente]),
  });
}

function graficaPendulo(cual: string, t: Toma<Pendulo>, T: Tinta, fantasma: boolean): GraficaLab {
  const { mod, mu } = t;
  if (cual === 'w') return enTiempo(t, T, 'w', 'ω (rad/s)', [serie(t, 'w', T.v, 'ω(t)')]);
  if (cual === 'per') return periodos(mod, T);
  if (cual === 'E') {
    return enTiempo(t, T, 'E', 'E (J)', energias(t, T, 'Ec', 'Ep = mgL(1 − cos θ)'), { leyenda: true });
  }
  if (cual === 'T') {
    const peso = mod.p.m * mod.p.g;
    return enTiempo(t, T, 'T', 'tensión (N)', [serie(t, 'tension', T.w, 'tensión')], {
      extra: [nivel('mg', [0, mod.tf], peso, T.f, { nombre: 'mg' })],
      extraY: [peso],
    });
  }
  if (cual === 'fase') {
    const xs = mu.th!.map(aGrados);
    return enTiempo(t, T, 'fase', 'ω (rad/s)', [{ ys: mu.w!, color: T.a, nombre: 'ω(θ)' }], {
      xs,
      xRango: [Math.min(0, ...xs), Math.max(0, ...xs)],
      xlab: 'θ (°)',
      tray: (s) => {
        const { th, w } = mod.estado(s);
        return [aGrados(th!), w!];
      },
    });
  }
  const libro = serie(t, 'xlin', T.s, 'sin θ ≈ θ', { por: GRADOS, grosor: 1.4, estilo: 'dash' });
  const series = [serie(t, 'th', T.a, 'exacto', { por: GRADOS }), ...(fantasma ? [libro] : [])];
  return enTiempo(t, T, 'th', 'θ (°)', series, { leyenda: fantasma });
}

function escena({ mod, mu }: Toma<Pendulo>, T: Tinta, L: number, fantasma: boolean) {
  const { tipo, thMax, tensionMax } = mod.datos;
  const peso = mod.p.m * mod.p.g;
  // it rises above its pivot
  const arriba = thMax === null || thMax > Math.PI / 2;
  const ev = escalaDe(0.5 * L, ...mu.v!);
  const ef = escalaDe(0.5 * L, peso, tensionMax);
  const camino =
    thMax === null ? ptsCirculo([0, 0], L) : ptsArco([0, 0], L, -Math.PI / 2 - thMax, -Math.PI / 2 + thMax, 60);
  const estaticos = [
    ...(arriba ? [] : [solido('techo', ptsCaja(-0.35 * L, 0, 0.35 * L, 0.05 * L), T)]),
    linea('camino', camino, T.s, { grosor: 1, estilo: 'dot', seleccionable: false, leyenda: false }),
    linea(
      'vertical',
      [
        [0, 0],
        [0, -L],
      ],
      T.s,
      { grosor: 1, estilo: 'dash', seleccionable: false, leyenda: false },
    ),
    puntos('pivote', [[0, 0]], T.tinta, { radio: 3.5, seleccionable: false, leyenda: false }),
  ];
  const moviles = (t: number): (ObjetoPlano | null)[] => {
    const { x, y, vx, vy, th = 0, tension = 0, xlin = 0 } = mod.estado(t);
    const P: P2 = [x, y];
    const q: P2 = [L * Math.sin(xlin), -L * Math.cos(xlin)];
    const angulo = cif(tipo === 'oscila' ? aGrados(th) : plegado(th), 4);
    const otro = fantasma ? ` · fantasma ${cif(aGrados(xlin), 4)}°` : '';
    return sueltos(
      fantasma && linea('hiloF', [[0, 0], q], T.s, { grosor: 1, estilo: 'dash', seleccionable: false }),
      fantasma && puntos('fantasma', [q], T.s, { radio: 7, nombre: 'aproximación sin θ ≈ θ' }),
      linea('hilo', [[0, 0], P], T.tinta, { grosor: 1.6, nombre: 'hilo' }),
      puntos('movil', [P], T.a, { radio: 9, nombre: 'masa' }),
      ...magnitud('vec_v', P, [x + ev * vx, y + ev * vy], T.v, 'velocidad', 'v'),
      ...magnitud('vec_mg', P, [x, y - peso * ef], T.f, 'peso mg', 'mg'),
      ...magnitud('vec_T', P, [x - tension * ef * Math.sin(th), y + tension * ef * Math.cos(th)], T.w, 'tensión', 'T'),
      texto('angT', [-1.3 * L, arriba ? 1.25 * L : 0.24 * L], `θ = ${angulo}°${otro}`, T.tinta, {
        dx: 0,
        dy: 0,
        seleccionable: false,
      }),
    );
  };
  return {
    estaticos,
    moviles,
    vista: {
      x0: -1.5 * L,
      x1: 1.5 * L,
      y0: -L - Math.max(peso * ef, 0.1 * L) - 0.12 * L,
      y1: (arriba ? 1.4 : 0.4) * L,
    },
  };
}

function fichas({ datos: d }: Pendulo): ChipLab[] {
  const falta = Math.max(0, 100 * (1 - 1 / d.cociente));
  const comunes: ChipLab[] = [
    { rot: 'periodo de los libros T₀ = 2π√(L/g)', txt: uds(d.T0, 's', 5) },
    { rot: 'rapidez abajo', txt: uds(d.vAbajo, 'm/s', 5) },
    { rot: 'tensión máxima (abajo)', txt: uds(d.tensionMax, 'N', 5) },
    { rot: 'energía (desde abajo)', txt: uds(d.E0, 'J', 5) },
  ];
  if (d.tipo === 'separatriz') return [{ rot: 'periodo', txt: 'infinito: se queda arriba', clase: 'warn' }, ...comunes];
  if (d.tipo === 'gira') return [{ rot: 'da una vuelta en', txt: uds(d.T, 's', 5), clase: 'ok' }, ...comunes];
  return [
    { rot: 'periodo exacto T', txt: uds(d.T, 's', 5), clase: 'ok' },
    { rot: 'los libros se quedan cortos en', txt: `${cif(falta, 3)} %`, title: '1 − T₀/T' },
    ...(d.Tmedido === null ? [] : [{ rot: 'medido en la simulación', pide: false, txt: uds(d.Tmedido, 's', 5) }]),
    { rot: 'amplitud', txt: `${cif(aGrados(d.thMax!), 4)}°` },
    ...comunes,
  ];
}

function pasos({ datos: d, p }: Pendulo, L: number): PasoLab[] {
  const { m, g } = p;
  const exacto: PasoLab[] =
    d.thMax === null
      ? []
      : [
          {
            tex: `T = \\frac{T_0}{\\operatorname{agm}\\left(1, \\cos\\frac{\\theta_{\\text{máx}}}{2}\\right)} = ${udsTex(d.T, 's', 6)}`,
            nota: 'agm es la media aritmético-geométrica: se sustituyen los dos números por su media aritmética y su media geométrica, y tras tres o cuatro veces ya son iguales.',
          },
        ];
  return [
    {
      tex: `T_0 = 2\\pi\\sqrt{\\frac{L}{g}} = 2\\pi\\sqrt{\\frac{${cifTex(L)}}{${cifTex(g)}}} = ${udsTex(d.T0, 's', 5)}`,
      nota: 'La fórmula de los libros cambia sen θ por θ, y eso solo vale con ángulos pequeños. La masa no aparece.',
    },
    ...exacto,
    {
      tex: `E = ${udsTex(d.E0, 'J', 5)} = \\tfrac{1}{2}\\,m\\,v^2 \\;\\Rightarrow\\; v_{\\text{abajo}} = ${udsTex(d.vAbajo, 'm/s', 5)}`,
      nota: 'La energía se conserva: toda la de la altura es velocidad al pasar por abajo.',
    },
    {
      tex: `T_{\\text{abajo}} = m\\,g + \\frac{m\\,v^2}{L} = ${cifTex(m * g, 5)} + ${cifTex((m * d.vAbajo ** 2) / L, 5)} = ${udsTex(d.tensionMax, 'N', 5)}`,
      nota: 'El hilo no solo sostiene el peso: también obliga a la masa a girar.',
    },
  ];
}

const NOTAS = {
  oscila: 'El periodo exacto siempre es mayor que el de los libros: con 10° apenas se nota, con 90° es un 18 % más.',
  gira: 'Con tanta energía no oscila: da vueltas, deprisa por abajo y despacio por arriba.',
  separatriz: 'Es la frontera entre oscilar y dar vueltas: con un poco menos de energía vuelve, con un poco más pasa.',
};

const FANTASMA = ' El fantasma gris va con la fórmula sencilla y se adelanta.';

const FLOJO =
  'La tensión llega a ser negativa: un hilo se aflojaría y la masa caería dentro del círculo. Así solo se mueve con una varilla rígida.';

export const penduloSimple: Pestana = (lab, T) => {
  const [L, th, w0] = [lab.numeroEn('peL', 'm'), lab.numeroEn('peTh', '°'), lab.numeroEn('peW', 'rad/s')];
  const [m, g, tf] = [lab.numeroEn('peM', 'kg'), lab.numeroEn('peG', 'm/s^2'), lab.numeroEn('peTf', 's')];
  const fantasma = lab.val('peFan') !== 'no';
  const tomada = recordado(lab, 'simple', { L, th0: aRad(th), w0, g, m, tf }, (p) => {
    const mod = Mecanica.pendulo(p);
    return toma(mod, Math.min(mod.datos.T, mod.datos.T0), 600);
  });
  const { mod } = tomada;
  return empaqueta({
    mod,
    ...escena(tomada, T, L, fantasma),
    opcionesPlano: SIN_EJES,
    graf: graficaPendulo(graficaElegida(lab, 'simple'), tomada, T, fantasma),
    lectura: (t) => {
      const { th, w } = mod.estado(t);
      const angulo = mod.datos.tipo === 'oscila' ? aGrados(th!) : plegado(th!);
      return `t = ${cif(t, 4)} s · θ = ${cif(angulo, 4)}° · ω = ${cif(w, 4)} rad/s`;
    },
    aviso: mod.datos.tensionMin < 0 && FLOJO,
    resultados: fichas(mod),
    pasos: pasos(mod, L),
    nota: NOTAS[mod.datos.tipo] + (fantasma && mod.datos.tipo === 'oscila' ? FANTASMA : ''),
  });
};
