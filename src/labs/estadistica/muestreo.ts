import { Estadistica } from '../../math/estadistica/distribuciones';
import { type Analisis, Muestreo, type Simulacion } from '../../math/estadistica/muestreo';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { area, type Colores, curva, linea, puntos, rgba, texto } from '../comun';
import { barra } from '../comun/histograma';
import { conPlural } from '../comun/plural';
import type { EstadisticaLab } from '.';
import { alLado, dondeEsta, leyElegida } from './lee';
import { FAM_MUESTREO } from './parametros';

const { cif, cifTex } = LabRegion;
const { densidadMedia, histograma, probMedia, probMediaCorregida, probMediaExacta, simulaMedias, tcl } = Muestreo;
const { densidad, normalEstandar } = Estadistica;

const MUESTRAS = 400;
const BIEN = 0.005;

const n = (x: number, c = 6): string => cifTex(x, c);

const CALIDAD: Readonly<Record<Analisis['calidad'], readonly [texto: string, clase: string]>> = {
  exacta: ['exacta: la población ya es normal', 'ok'],
  buena: ['buena', 'ok'],
  aceptable: ['aceptable, aún no buena', 'warn'],
  dudosa: ['dudosa: n es pequeño', 'warn'],
  no: ['no se puede usar', 'bad'],
};

interface Anadido {
  fichas: ChipLab[];
  pasos: PasoLab[];
}

const errorDe = (rot: string, dif: number): ChipLab => ({ rot, tex: n(dif, 3), clase: dif < BIEN ? 'ok' : 'warn' });

function leyDeLaSuma({ exacta, d }: Analisis): string {
  const { d: suya, pars, desp } = exacta!;
  const lista = suya.p.map((p, i) => `${p} = ${cif(pars[i], 6)}`).join(' y ') || 'ningún parámetro';
  return `una ${d!.nombre} vuelve a ser una distribución conocida —${suya.nombre} con ${lista}${desp ? `, desplazada ${cif(desp)}` : ''}—`;
}

function conExacta(t: Analisis, a: number, b: number, pN: number, pC: number): Anadido {
  const pE = t.exacta ? probMediaExacta(t.clave, t.pars, t.n, a, b) : Number.NaN;
  if (!Number.isFinite(pE)) return { fichas: [], pasos: [] };
  if (t.normal) {
    return {
      fichas: [{ rot: 'valor EXACTO', txt: 'el mismo' }],
      pasos: [{ txt: 'La media de datos normales es normal con cualquier n: aquí no se aproxima nada.' }],
    };
  }
  const [eN, eC] = [Math.abs(pN - pE), Math.abs(pC - pE)];
  const corregida = Number.isFinite(pC);
  const gana =
    Math.abs(eC - eN) <= 1e-9
      ? 'da lo mismo aquí: a y b ya caen a medio camino entre dos valores alcanzables.'
      : eC < eN
        ? 'gana aquí, y suele ganar cuando a y b son valores que X̄ puede tomar de verdad.'
        : 'PIERDE aquí, y no es un fallo: a y b ya caen entre dos valores alcanzables, así que la franja estaba metida y meterla otra vez se pasa. La corrección se usa cuando los extremos son valores posibles, no siempre.';
  const compara = corregida
    ? ` Y compara los dos errores: la normal a secas falla ${cif(eN, 3)} y la normal ya corregida, ${cif(eC, 3)}. La corrección de continuidad ${gana}`
    : '';
  return {
    fichas: [
      { rot: 'valor EXACTO', tex: n(pE) },
      errorDe('error de la normal', eN),
      ...(corregida ? [errorDe('error ya corregido', eC)] : []),
    ],
    pasos: [
      {
        tex: `P_{\\text{exacta}} = ${n(pE)},\\quad P_{\\text{normal}} = ${n(pN)},\\quad |\\text{error}| = ${n(eN, 3)}`,
        nota: `Aquí no hay que creerse la aproximación: se puede comprobar. La suma de ${conPlural(t.n, 'dato')} de ${leyDeLaSuma(t)}, así que P(a ≤ X̄ ≤ b) tiene valor exacto. Sube n y mira cómo encoge el error: eso es el teorema central del límite midiéndose a sí mismo.${compara}`,
      },
    ],
  };
}

function porNormal(t: Analisis, a: number, b: number): Anadido {
  const { muX, ee, sigma, d } = t;
  const [za, zb] = [(a - muX) / ee, (b - muX) / ee];
  const pN = probMedia(t, a, b);
  const conSigma = probMedia({ ...t, ee: sigma }, a, b);
  const confundidos =
    t.n === 1
      ? 'Con un solo dato los dos son lo mismo; con más, confundirlos es el error más repetido de todo el tema.'
      : `Confundir los dos es el error más repetido de todo el tema: con σ saldría ${cif(conSigma, 6)} en vez de ${cif(pN, 6)}.`;
  const resta = (x: number): string => `${n(x)} ${muX < 0 ? '+' : '-'} ${n(Math.abs(muX))}`;
  const z = (k: string, x: number, v: number): string => `z_${k} = \\frac{${resta(x)}}{${n(ee)}} = ${n(v, 4)}`;
  const fichas: ChipLab[] = [{ rot: `P(${cif(a, 5)} ≤ X̄ ≤ ${cif(b, 5)})`, tex: n(pN), clase: 'ok' }];
  const pasos: PasoLab[] = [
    {
      tex: `z = \\frac{\\bar{x} - \\mu}{\\sigma/\\sqrt{n}},\\qquad ${z('a', a, za)},\\qquad ${z('b', b, zb)}`,
      nota: `Se tipifica igual que con un dato suelto, pero dividiendo por σ/√n y NO por σ. ${confundidos}`,
    },
    {
      // far to the right both are 1, and only their tails tell them apart
      tex: `P(a \\le \\bar{X} \\le b) = \\Phi(z_b) - \\Phi(z_a) = ${za > 1 ? `\\Phi(-z_a) - \\Phi(-z_b) = ${n(normalEstandar(-za))} - ${n(normalEstandar(-zb))}` : `${n(normalEstandar(zb))} - ${n(normalEstandar(za))}`} = ${n(pN)}`,
      nota: 'El área verde del dibujo, bajo la campana roja de X̄ (no bajo la curva azul de la población: son cosas distintas).',
    },
  ];
  const pC = probMediaCorregida(t, a, b);
  if (d?.disc && Number.isFinite(pC)) {
    const salto = cif(1 / t.n, 4);
    fichas.push({ rot: 'con corrección de continuidad', tex: n(pC) });
    pasos.push({
      tex: `P\\left(a - \\frac{1}{2n} \\le \\bar{X} \\le b + \\frac{1}{2n}\\right) = ${n(pC)}`,
      nota: `La población es discreta, así que X̄ solo puede valer k/n: salta de ${salto} en ${salto}. Cada valor ocupa una franja de esa anchura y hay que meterla ENTERA, media franja a cada lado. Es la corrección de ±½ de toda la vida sobre la suma, dividida por n.`,
    });
  }
  const exacta = conExacta(t, a, b, pN, pC);
  return { fichas: [...fichas, ...exacta.fichas], pasos: [...pasos, ...exacta.pasos] };
}

function sinTeorema(t: Analisis, a: number, b: number): Anadido {
  const fichas: ChipLab[] = [{ rot: 'P(a ≤ X̄ ≤ b)', txt: '—', clase: 'bad', title: t.motivo ?? '' }];
  const pE = t.exacta ? probMediaExacta(t.clave, t.pars, t.n, a, b) : Number.NaN;
  if (!Number.isFinite(pE)) return { fichas, pasos: [] };
  return {
    fichas: [...fichas, { rot: 'valor EXACTO', tex: n(pE) }],
    pasos: [
      {
        tex: `P(${n(a)} \\le \\bar{X} \\le ${n(b)}) = ${n(pE)}`,
        nota: 'Por la normal no se puede (no hay σ), pero la ley exacta de X̄ sí se conoce y da este número. Cámbiale el n y compáralo: si NO baja ni sube al crecer n, es que la media de la muestra no está mejorando nada.',
      },
    ],
  };
}

function delIntervalo(t: Analisis, a: number | null, b: number | null): Anadido {
  if (a === null || b === null) return { fichas: [], pasos: [] };
  if (!t.aplica) return sinTeorema(t, a, b);
  return t.ee > 0 ? porNormal(t, a, b) : { fichas: [], pasos: [] };
}

function deLaMedia(t: Analisis): PasoLab[] {
  if (!t.aplica) return [{ txt: t.motivo ?? '' }];
  return [
    {
      tex: `\\mu_{\\bar{X}} = \\mu = ${n(t.mu)},\\qquad \\sigma_{\\bar{X}} = \\frac{\\sigma}{\\sqrt{n}} = \\frac{${n(t.sigma)}}{\\sqrt{${t.n}}} = ${n(t.ee)}`,
      nota: 'La media de una muestra cae, por término medio, en la de la población; y se aparta menos cuantos más datos se promedian. Para la mitad de error hacen falta cuatro veces más datos.',
    },
  ];
}

interface Escena {
  objetos: ObjetoPlano[];
  vista: NonNullable<ResultadoLab['vista']>;
}

function dibujo(
  t: Analisis,
  a: number | null,
  b: number | null,
  medias: readonly number[],
  T: Colores,
): Partial<Escena> {
  const { d, pars, muX, ee, clave } = t;
  const aplica = t.aplica && ee > 0;
  const ley = d!;
  const campana = (x: number): number => Math.exp(-(((x - muX) / ee) ** 2) / 2) / (ee * Math.sqrt(2 * Math.PI));
  const deX = (x: number): number => (aplica ? campana(x) : densidadMedia(clave, pars, t.n, x));
  const puntas = dondeEsta(ley, pars);
  const suyas = aplica ? [muX - 4 * ee, muX + 4 * ee] : [];
  const [lo, hi] = [Math.min(...puntas, ...suyas), Math.max(...puntas, ...suyas)];
  // a law that stretches over all magnitudes has no drawing
  if (!Number.isFinite(hi - lo)) return {};
  const aire = 0.05 * (hi - lo || 1) + (ley.disc ? 0.4 : 0);
  const [x0, x1] = [lo - aire, hi + aire];
  const objetos: ObjetoPlano[] = [];
  const h = histograma(medias);
  if (h) {
    objetos.push(
      ...h.dens.map((alto, i) => {
        const lados = [h.min + i * h.w, h.min + (i + 1) * h.w] as const;
        const suyo = { nombre: 'medias sacadas de verdad', grupo: 'medias', leyenda: i === 0 };
        return barra(`h${i}`, lados, alto, T.b, 0.25, suyo);
      }),
    );
  }
  if (a !== null && b !== null && b > a) {
    const pts = curva(deX, Math.max(a, x0), Math.min(b, x1), MUESTRAS).filter((p) => p !== null);
    if (pts.length > 1) {
      objetos.push(
        area('area', [[pts[0]![0], 0], ...pts, [pts.at(-1)![0], 0]], T.c, {
          fill: rgba(T.c, 0.4, T.c),
          nombre: 'P(a ≤ X̄ ≤ b)',
          encuadrar: false,
        }),
      );
    }
  }
  const ks = ley.disc
    ? Array.from({ length: Math.min(400, Math.ceil(hi) - Math.floor(lo) + 1) }, (_, i) => Math.floor(lo) + i)
    : [];
  const poblacion = ley.disc
    ? ks.flatMap((k) => [[k, 0], [k, densidad(ley, pars, k)], null] as ([number, number] | null)[])
    : curva((x) => densidad(ley, pars, x), x0, x1, MUESTRAS);
  objetos.push(
    linea('pob', poblacion, T.a, {
      grosor: ley.disc ? Math.min(8, Math.max(2, 160 / ks.length)) : 2.2,
      nombre: 'población',
    }),
  );
  const deLaCurva = curva(deX, x0, x1, 2 * MUESTRAS);
  if (deLaCurva.some((p) => p)) {
    objetos.push(linea('media', deLaCurva, T.d, { grosor: 2.4, nombre: `media de ${conPlural(t.n, 'dato')}` }));
  }
  for (const [id, v] of [
    ['ma', a],
    ['mb', b],
  ] as const) {
    if (v === null || v < x0 || v > x1) continue;
    objetos.push(
      puntos(id, [[v, 0]], T.tinta, { radio: 6.5, drag: true, nombre: id === 'ma' ? 'a' : 'b', leyenda: false }),
    );
    objetos.push(texto(`t${id}`, [v, 0], `${id === 'ma' ? 'a' : 'b'} = ${cif(v, 4)}`, T.tinta, alLado(id === 'ma')));
  }
  // a density that is infinite at an end must not flatten the bell
  const picos = aplica ? campana(muX) : Math.max(0, ...deLaCurva.flatMap((p) => (p ? [p[1]] : [])));
  const propios = poblacion.flatMap((p) => (p && Number.isFinite(p[1]) ? [p[1]] : []));
  const alto = Math.max(picos, Math.min(Math.max(...propios, 0), 1.5 * picos || Infinity), ...(h?.dens ?? [])) || 1;
  return { objetos, vista: { x0, x1, y0: -0.1 * alto, y1: 1.12 * alto } };
}

/** The same samples as long as nothing but the interval changes: a hand may be moving it. */
function sorteo(lab: EstadisticaLab, clave: string, pars: readonly number[], n: number, m: number): Simulacion {
  const semilla = lab.numero('msem');
  const que = [clave, ...pars, n, m, semilla].join('|');
  if (lab._sorteo?.que !== que) lab._sorteo = { que, sim: simulaMedias(clave, pars, n, m, semilla) };
  return lab._sorteo.sim;
}

export function muestreo(lab: EstadisticaLab, T: Colores): ResultadoLab {
  const { clave, d, pars } = leyElegida(lab, FAM_MUESTREO);
  const t = tcl(clave, pars, lab.entero('mn'));
  if (!t.aplica && !Number.isFinite(t.mu) && t.n < 1) throw new Error(t.motivo ?? '');
  if (!(t.n >= 1)) throw new Error('El tamaño de la muestra n tiene que ser un entero mayor o igual que 1.');
  const [a, b] = [lab.numero('ma', true), lab.numero('mb', true)];
  if (a !== null && b !== null && a > b) throw new Error('El intervalo está al revés: a tiene que ser menor que b.');
  const m = Number(lab.val('msim')) || 0;
  const sim = m > 0 ? sorteo(lab, clave, pars, t.n, m) : null;
  const suyo = delIntervalo(t, a, b);
  const [calidad, clase] = CALIDAD[t.calidad];
  const fijo = (x: number): string | null => (Number.isFinite(x) ? n(x) : null);
  const raya = (rot: string, x: number): ChipLab => (fijo(x) ? { rot, tex: fijo(x)! } : { rot, txt: '—' });
  const dentro = sim && a !== null && b !== null ? sim.medias.filter((v) => v >= a && v <= b).length / sim.m : null;
  return {
    resultados: [
      raya('μ de la población', t.mu),
      raya('σ de la población', t.sigma),
      raya('error estándar σ/√n', t.ee),
      { rot: 'la campana', txt: calidad, clase, title: t.motivo ?? '' },
      ...suyo.fichas,
      ...(sim
        ? [
            { txt: `${sim.m} muestras de verdad`, clase: 'titulo' },
            { rot: 'media de las medias', tex: n(sim.media) },
            { rot: 'su desviación', tex: n(sim.desv) },
            ...(dentro === null ? [] : [{ rot: 'cayeron entre a y b', txt: `${cif(100 * dentro, 4)} %` }]),
          ]
        : []),
    ],
    pasos: [...deLaMedia(t), ...suyo.pasos],
    ...dibujo(t, a, b, sim?.medias ?? [], T),
    claveVista: [clave, ...pars.map((v) => cif(v, 3)), t.n].join('|'),
    opcionesPlano: { ejes: true, rejilla: true, leyenda: true, xlab: 'x', ylab: 'densidad', ejeY: 'borde' },
    nota:
      t.aplica && t.nSugerido !== null && t.n < t.nSugerido && !t.normal
        ? `La ${d.nombre} no es una normal: hasta n = ${t.nSugerido} más o menos la media no se reparte como una campana limpia.`
        : 'La curva azul es la de un dato suelto; la roja, la de la media. No cambia la población: cambia lo que se promedia.',
    ...(!t.aplica && t.motivo && { aviso: t.motivo }),
  };
}
