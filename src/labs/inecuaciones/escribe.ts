import { Inecuaciones, type Marca, type Paso, type Rel, type Resultado } from '../../math/algebra/inecuaciones';
import type { CeldaLab, ChipLab, PasoLab, TablaLab } from '../../regions/lab';

/** The lines of a list field. */
export const lineas = (texto: string): string[] =>
  texto
    .split(/[\n;]/)
    .map((t) => t.trim())
    .filter(Boolean);

const NOMBRES: Readonly<Record<string, string>> = {
  lineal: 'lineal (de primer grado)',
  cuadratica: 'cuadrática (de segundo grado)',
  polinomica: 'polinómica',
  racional: 'racional (con incógnita en el denominador)',
  absoluto: 'con valor absoluto',
  radical: 'con radical',
  exponencial: 'exponencial',
  logaritmica: 'logarítmica',
  doble: 'doble (dos desigualdades a la vez)',
  sistema: 'sistema de inecuaciones',
  union: 'varias, unidas por «o»',
  interseccion: 'varias a la vez, unidas por «y»',
  numerica: 'resuelta numéricamente',
  region: 'de dos variables',
};

export const nombreTipo = (tipo: string): string => NOMBRES[tipo] ?? tipo;

const RELACIONES: Partial<Record<Rel, string>> = { '<=': '\\le', '>=': '\\ge', '!=': '\\ne' };
export const relTex = (rel: Rel = '>'): string => RELACIONES[rel] ?? rel;

/** So many pieces of a solution are written out; of more, the first ones and the last. */
const MAX_TROZOS = 12;
const VISTOS = 3;

const esLarga = ({ solucion }: Resultado): boolean => solucion.length > MAX_TROZOS;

/** The solution in intervals, as long as somebody would read it. */
export function intervalosDe(r: Resultado): string {
  if (!esLarga(r)) return r.intervalos;
  const { txt } = Inecuaciones.I;
  return `${txt(r.solucion.slice(0, VISTOS))} ∪ … ∪ ${txt(r.solucion.slice(-1))} (${r.solucion.length} trozos)`;
}

/** The solution in the three notations that school uses. */
export const notaciones = (r: Resultado): ChipLab[] =>
  esLarga(r)
    ? [{ rot: 'solución (intervalos)', txt: intervalosDe(r), clase: 'ok' }]
    : [
        {
          rot: 'solución (intervalos)',
          tex: `S = ${r.intervalosTex}`,
          copia: r.intervalos,
          clase: r.vacia ? 'bad' : 'ok',
        },
        { rot: 'solución (conjuntos)', tex: r.conjuntoTex, copia: r.conjunto, clase: 'ancho' },
        { rot: 'desigualdad', tex: r.desigualdadTex, copia: r.desigualdad },
      ];

/** The steps that must not be missed, such as a sign that turns round. */
export const avisosClave = (r: { pasos: readonly Paso[] }): ChipLab[] =>
  r.pasos.filter((p) => p.clase === 'clave' && p.nota).map((p) => ({ rot: '¡ojo!', txt: p.nota, clase: 'warn' }));

function queEs({ txt, tipo, multP }: Marca): string {
  if (tipo === 'polo' || tipo === 'hueco') return `${txt} (anula el denominador)`;
  if (multP < 2) return txt;
  return `${txt} (raíz ${multP === 2 ? 'doble' : `de multiplicidad ${multP}`})`;
}

/** Critical points that are listed; of more, the first ones. */
const MAX_CRITICOS = 12;

const enLista = (textos: readonly string[], entre: string): string =>
  textos.slice(0, MAX_CRITICOS).join(entre) + (textos.length > MAX_CRITICOS ? `${entre}… (${textos.length})` : '');

/** The critical points, and which of them belong to the solution. */
export function fichaCriticos(r: Resultado): ChipLab[] {
  if (!r.criticos.length) return [];
  // with absolute values the solution ends elsewhere than where a case does
  const finales = r.solucion
    .flatMap(({ a, b }) => [a, b])
    .filter((p) => Number.isFinite(p.x) && p.x !== r.ventana?.x0 && p.x !== r.ventana?.x1)
    .filter((p) => !r.criticos.some((m) => m.txt === p.txt));
  const puntos = [
    ...r.criticos.map((m) => ({ p: m.punto, txt: queEs(m) })),
    ...finales.map((p) => ({ p, txt: p.txt })),
  ];
  const lista = (rot: string, dentro: boolean, clase: string): ChipLab[] => {
    const suyos = puntos
      .filter(({ p }) => Inecuaciones.I.dentro(r.solucion, p) === dentro)
      .toSorted((a, b) => a.p.x - b.p.x);
    return suyos.length ? [{ rot, txt: enLista([...new Set(suyos.map((s) => s.txt))], ' · '), clase }] : [];
  };
  return [
    {
      rot: 'puntos críticos',
      txt: enLista(
        r.criticos.map((m) => m.txt),
        ', ',
      ),
    },
    ...lista('entran en la solución', true, 'ok'),
    ...lista('quedan fuera', false, 'warn'),
  ];
}

const deSigno = (txt: string): CeldaLab => ({ txt, clase: txt === '+' ? 'v' : 'f' });
const enPunto = (txt: string): CeldaLab => ({ txt, ...(txt === '∄' && { clase: 'f' }) });

/** The sign table as on the blackboard: intervals with the critical points between them. */
export function tablaDe(ts: Resultado['tablaSignos']): TablaLab | undefined {
  if (!ts) return undefined;
  const { columnas, filas, total, puntos } = ts;
  return {
    cabResuelta: true,
    cab: ['factor', ...columnas.flatMap((c, j) => [c.txt, ...(puntos[j] ? [puntos[j].txt] : [])])],
    filas: [...filas, { ...total, rot: 'SIGNO' }].map((f) => [
      { txt: f.rot, ...(f.total && { clase: 'v' }) },
      ...f.signos.flatMap((s, j) => [deSigno(s), ...(f.ceros[j] === undefined ? [] : [enPunto(f.ceros[j])])]),
    ]),
  };
}

/** The line of a region as a pupil writes it: x − y = 0, not 1x −1y = 0. */
const limpiaRecta = (nota: string): string =>
  nota.replace(/(la recta )(.*?=)/, (_, antes: string, recta: string) => {
    const sinUnos = recta.replace(/(^|[+\-−]\s?)1(?=[xy])/g, '$1');
    return antes + sinUnos.replace(/([xy])\s*([−-])\s*/g, '$1 − ');
  });

const MARCAS: Partial<Record<string, string>> = { clave: '⚠ ', final: '✓ ' };

/** A formula as a pupil writes it: 5x and (x − 1)(x − 4), without dots, ones and values that are there twice. */
export const limpia = (tex: string): string =>
  tex
    .replace(/(\d|\\right\)(?:\^\{\d+\})?) \\cdot (?=[a-zΑ-ω]|\\left\()/g, '$1')
    .replace(/(^|[^\d,}])1(?=[a-zΑ-ω](?![a-z]))/g, '$1')
    .replace(/= (\\dfrac\{[^{}]*\}\{[^{}]*\}) = \1$/, '= $1');

/** The same in plain text; 1/2·x keeps its dot. */
export const sinPuntos = (texto: string): string => texto.replace(/(?<!\/\d*)(\d)·(?=[a-zΑ-ω(])/g, '$1');

/** A step of the solver as one of the card. */
function pasoDe({ tex, txt, nota, clase, hace }: Paso): PasoLab {
  const dicha = sinPuntos(hace === 'recta' ? limpiaRecta(nota) : nota);
  return {
    ...(tex !== undefined && { tex: limpia(tex) }),
    ...(txt !== undefined && tex === undefined && { txt }),
    nota: dicha && `${MARCAS[clase ?? ''] ?? ''}${dicha}`,
  };
}

/** The steps of the solver. What is asked is left out where the first step says the same with its reason. */
export function pasosDe(r: { pasos: readonly Paso[] }): PasoLab[] {
  const pasos = 'solucion' in r && esLarga(r as Resultado) ? r.pasos.slice(0, -1) : r.pasos;
  const escritos = pasos.filter((p) => p.hace !== 'nada').map(pasoDe);
  const llana = (p: PasoLab | undefined): string => p?.tex?.replace(/\s/g, '') ?? '';
  return pasos[0]?.clase === 'enunciado' && llana(escritos[0]) === llana(escritos[1]) ? escritos.slice(1) : escritos;
}

const SIGNOS: Readonly<Record<string, string>> = { '<=': '≤', '>=': '≥', '!=': '≠', '*': '·' };
/** What somebody typed, with the signs that it stands for. */
export const bonita = (texto: string): string =>
  texto
    .replace(/[<>!]=|\*/g, (s) => SIGNOS[s]!)
    .replaceAll('-', '−')
    .replace(/\s*([≤≥≠<>=])\s*/g, ' $1 ');

/** The letter of an inequality: what its field says, unless the text has another one in its place. */
export function incognitaDe(texto: string, campo: string): string | undefined {
  const letra = Inecuaciones.conGriegas(campo.trim()) || 'x';
  const sola = new RegExp(`(?<!\\p{L})${letra.replace(/[^\p{L}\d_]/gu, '')}(?!\\p{L})`, 'u');
  return sola.test(Inecuaciones.conGriegas(texto)) ? letra : undefined;
}
