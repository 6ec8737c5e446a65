import '../../core/evaluador';
import { Document } from '../../core/documento';
import type { Trozo } from '../../core/documento/contenido';
import { parse } from '../../core/lenguaje/sentencia';
import { motivoDe } from '../../kits/comun';
import { claseDe, escalas } from '../../kits/plano/preguntas';
import type { ObjetoPlano } from '../../kits/plano/tipos';
import { mathml } from '../../kits/tipografia';
import { milesDudosos } from '../../math/formulas/lectura-llana';
import type { CampoLab, LabRegion, PestanaLab, ResultadoLab } from '../../regions/lab';
import { grupos, opciones } from '../../regions/lab/campos/segun';
import { sinResultados } from '../../regions/lab/contenido';
import { cif } from '../../regions/lab/numeros';
import { esResultado, nombra } from '../../regions/lab/respuestas';
import { enMarcha, faltasDeObjetos, faltasDeVentana, puntosDe } from './revisa-dibujo.prueba';

function pon(tipo: string, pestana?: string, campos: Record<string, string | number> = {}): LabRegion {
  const doc = new Document();
  const r = { type: tipo, id: 'r', x: 0, y: 1000, pestana, campos };
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [r] });
  return doc.regions.get('r') as unknown as LabRegion;
}

function suResultado(lab: LabRegion): ResultadoLab {
  // what comes late is no part of it, and may fail where its engine is missing
  lab._res?.pendiente?.catch(() => {});
  return lab._res ?? {};
}

function calcula(lab: LabRegion): ResultadoLab {
  lab.recalcula();
  return suResultado(lab);
}

/** What a laboratory answers to the fields of one of its tabs, without a page. Fields that are left out have their `def`. */
export const resultado = (...que: Parameters<typeof pon>): ResultadoLab => suResultado(pon(...que));

/** The keys of the fields that are marked for its error. */
export function marcados(...que: Parameters<typeof pon>): string[] {
  const lab = pon(...que);
  return lab.culpables(suResultado(lab).error ?? '');
}

/** The same below some definitions of a sheet: `['g := 10']`. */
export function resultadoBajo(definiciones: readonly string[], ...que: Parameters<typeof pon>): ResultadoLab {
  const lab = pon(...que);
  const { graph } = lab.doc;
  definiciones.forEach((d, i) => {
    graph.set(`def${i}`, { statement: parse(d), order: [20 * i, 0] });
  });
  graph.recompute();
  return calcula(lab);
}

const DE_PROGRAMA = /\bundefined\b|\bNaN\b|\bInfinity\b|\[object |is not |Cannot /;

function* textosDe({ resultados, pasos, tabla, ...r }: ResultadoLab): Generator<{ tex?: string; txt?: unknown }> {
  for (const txt of [r.error, r.aviso, r.nota]) yield { txt };
  for (const c of resultados ?? []) yield* [c, { txt: c.rot }, { txt: c.title }];
  for (const p of pasos ?? []) yield* [p, { txt: p.nota }];
  for (const celda of tabla?.filas.flat() ?? []) yield typeof celda === 'object' ? celda : { txt: celda };
}

function* faltasDe(res: ResultadoLab): Generator<string> {
  for (const { tex, txt } of textosDe(res)) {
    if (txt !== undefined && DE_PROGRAMA.test(String(txt))) yield String(txt);
    if (!tex) continue;
    if (DE_PROGRAMA.test(tex)) yield tex;
    if (!mathml(tex)) yield `no se puede componer ${tex}`;
  }
  yield* faltasDeObjetos(res.objetos ?? []);
  for (const { t, objetos, lectura = '' } of enMarcha(res)) {
    if (DE_PROGRAMA.test(lectura)) yield `en t = ${t}: ${lectura}`;
    for (const falta of faltasDeObjetos(objetos)) yield `en t = ${t}: ${falta}`;
  }
}

const CIFRAS = /\d+(?:[.,]\d+)?/g;
const soloCifras = (n: string): string => n.replace(/\D/g, '').replace(/^0+|0+$/g, '');
const cifrasDe = (texto: string): string[] => Array.from(texto.matchAll(CIFRAS), ([n]) => soloCifras(n));

const dibujado = ({ objetos = [], ...res }: ResultadoLab): ObjetoPlano[] => [
  ...objetos,
  ...(enMarcha(res).next().value?.objetos ?? []),
];

/** Also the graph below it, of which a handout has the axes. */
const todo = (res: ResultadoLab): ObjetoPlano[] => [...dibujado(res), ...(res.grafica?.objetos ?? [])];

/** All that a handout writes beside its data: what is asked, headings, and the cells that are given. */
function escritoEnTaller(lab: LabRegion): string[] {
  const llano = (t: Trozo = ''): string => (typeof t === 'string' ? t : t.tex.replaceAll('{,}', ','));
  return lab.contenido({ taller: true }).flatMap((b) => {
    if (b.es === 'lista') return b.filas.map(({ rot = '', valor, dada }) => `${rot} ${dada ? llano(valor) : ''}`);
    if (b.es !== 'tabla') return [];
    return [...(b.cab ?? []).map(llano), ...b.filas.flatMap((fila) => (b.dadas ?? []).map((c) => llano(fila[c])))];
  });
}

/** What a handout tells of the results: in its words, and in its drawing. */
function* delata(lab: LabRegion, res: ResultadoLab): Generator<string> {
  const { resultados = [] } = res;
  const todos = dibujado(res);
  const dados = new Set(lab.contenido().flatMap((b) => (b.es === 'datos' ? cifrasDe(b.pares.flat().join(' ')) : [])));
  // two digits may be anything; three are the result's
  const suyas = resultados
    .filter(({ pide, dado }) => pide !== false && !dado)
    .flatMap(({ tex = '', txt = '' }) => cifrasDe(tex.replace(/\{,\}/g, ',').replaceAll('\\,', '') || String(txt)))
    .filter((c) => c.length > 2 && !dados.has(c));
  for (const dice of escritoEnTaller(lab)) {
    if (cifrasDe(dice).some((c) => suyas.includes(c))) yield `el taller escribe «${dice.trim()}»`;
  }
  const quedan = sinResultados(lab)(todos);
  const deEscala = escalas(quedan);
  const dichos = quedan.filter((o) => esResultado(lab, o) !== false && !deEscala.has(claseDe(o)));
  for (const dice of dichos.map((o) => [o.nombre, 'txt' in o && o.txt].filter(Boolean).join(' '))) {
    // a drawing rounds more than the list beside it
    const hallada = cifrasDe(dice).find((c) => c.length > 2 && suyas.some((s) => s.startsWith(c.slice(0, -1))));
    if (hallada && !dados.has(hallada)) yield `el taller dice «${dice}»`;
  }
}

/** The tab with numbers that nobody would choose: what is the same in two places then is no chance. */
function conNumerosRaros(tipo: string, { id, campos }: PestanaLab, lab: LabRegion): LabRegion {
  const numeros = campos.filter((c) => (c.tipo ?? 'num') === 'num' && Number(lab.val(c.k)));
  const raros = numeros.map(
    ({ k }, i) => [k, Number((Number(lab.val(k)) * (1.0137 + i / 73)).toPrecision(4))] as const,
  );
  return pon(tipo, id, Object.fromEntries(raros));
}

/** What a handout marks where an answer can be read: F at −f, on a numbered axis. */
function* senala(lab: LabRegion): Generator<string> {
  const res = suResultado(lab);
  const { ejes = true, reglas = ejes } = res.opcionesPlano ?? {};
  if (res.error || !(ejes || reglas)) return;
  const dados = new Set(lab.contenido().flatMap((b) => (b.es === 'datos' ? cifrasDe(b.pares.flat().join(' ')) : [])));
  const pedidos = (res.resultados ?? [])
    .filter(({ pide, dado }) => pide !== false && !dado)
    .flatMap(({ tex, txt = '' }) => cifrasDe((tex ?? String(txt)).replaceAll('{,}', ',')))
    .filter((n) => n.length > 3 && !dados.has(n));
  const { x0, x1, y0, y1 } = res.vista ?? { x0: -Infinity, x1: Infinity, y0: -Infinity, y1: Infinity };
  for (const o of sinResultados(lab)(dibujado({ ...res, grafica: undefined }))) {
    const sitios = puntosDe(o).filter((p) => p !== null);
    // a curve passes everywhere
    if (sitios.length > 2) continue;
    const vistos = sitios.filter(([x, y]) => x >= x0 && x <= x1 && y >= y0 && y <= y1);
    const suyo = pedidos.find((n) => vistos.flat().some((c) => cifrasDe(cif(Math.abs(c), n.length))[0] === n));
    if (suyo) yield `el taller señala ${suyo} con «${o.id}»`;
  }
}

/** What a tab would keep back from a handout, and draws with none of its choices. */
function* sinDibujar(lab: LabRegion, dibujados: Iterable<ObjetoPlano>): Generator<string> {
  const todos = [...dibujados];
  const { RESPUESTAS } = lab.constructor as typeof LabRegion;
  for (const clase of (RESPUESTAS[lab.pestanaActual().id] ?? '').split(' ').filter(Boolean)) {
    if (!todos.some((o) => nombra(clase.replace('!', ''), o))) yield `no dibuja ningún «${clase}»`;
  }
}

/** What a calculation that failed halfway, or a motion, throws is a fault like any other. */
function deUna(faltas: () => Iterable<string>): string[] {
  try {
    return [...faltas()];
  } catch (error) {
    return [motivoDe(error)];
  }
}

/** Notes the fields that a laboratory reads and does not have. What it writes itself it may read. */
function vigilaCampos(lab: LabRegion): Set<string> {
  const suyos = new Set(lab.meta.pestanas.flatMap(({ campos }) => campos.map(({ k }) => k)));
  const ajenos = new Set<string>();
  lab.campos = new Proxy(lab.campos, {
    get: (campos, k) => {
      if (typeof k === 'string' && !suyos.has(k) && !(k in campos)) ajenos.add(k);
      return Reflect.get(campos, k);
    },
  });
  return ajenos;
}

/** How far each number is taken up and down: a pupil's values are not those of the author. */
const VECES = [20, 1 / 20];

/** What happens to the drawing when one number of a tab is much larger or smaller. */
function* lejosDeCasa(tipo: string, p: PestanaLab, lab: LabRegion, inicial: ResultadoLab): Generator<string> {
  for (const { k, tipo: clase = 'num' } of p.dibujo === 'plano' ? p.campos : []) {
    const valor = Number(lab.val(k));
    if (clase !== 'num' || !valor) continue;
    for (const veces of VECES) {
      const otro = String(Number((valor * veces).toPrecision(6)));
      const res = resultado(tipo, p.id, { [k]: otro });
      if (res.error) continue;
      for (const falta of deUna(() => faltasDeVentana(res, inicial, p))) yield `${k} = ${otro}: ${falta}`;
    }
  }
}

/** An angle of nearly nothing is written with a power of ten, which takes no degree sign behind it. */
function* casiLlano(tipo: string, { id, campos }: PestanaLab): Generator<string> {
  for (const { k } of campos.filter((c) => c.rot?.includes('°'))) {
    for (const { tex } of textosDe(resultado(tipo, id, { [k]: '0.00001' }))) {
      if (tex && !mathml(tex)) yield `${k} = 0.00001: no se puede componer ${tex}`;
    }
  }
}

/** What a choice wrote is read once more when the sheet is opened, and nobody remembers then who wrote it. */
const comoMiles = ({ puestos }: LabRegion): string[] =>
  [...puestos].flatMap(([k, v]) => milesDudosos(v).map((n) => `escribe ${n} en «${k}», que parecen miles`));

/** Everything that a field lets its user choose. */
function elecciones(lab: LabRegion, c: CampoLab): string[] {
  if (c.tipo === 'chk') return ['0', '1'];
  if (c.tipo !== 'sel' && c.tipo !== 'botones') return [];
  return (grupos(lab, c)?.flatMap((g) => g.opciones) ?? opciones(lab, c)).map(([valor]) => valor);
}

/**
 * What is wrong with a laboratory as it comes, and after each single choice that its tabs offer: a tab that starts with an
 * error, formulas that cannot be typeset, texts that show the program's insides, objects that share an id, a motion that
 * fails, a field that is missing or goes away once it is empty, a choice that is none, a drawing that other numbers take out of sight.
 */
export function faltas(tipo: string): string[] {
  const meta = (pon(tipo) as LabRegion | undefined)?.meta;
  if (!meta) return [`no hay «${tipo}»: la carpeta se llama como el id`];
  const halladas = new Set<string>();
  for (const p of meta.pestanas) {
    const { id, campos } = p;
    const lab = pon(tipo, id);
    const ajenos = vigilaCampos(lab);
    const inicial = calcula(lab);
    if (inicial.error) halladas.add(`${id}: ${inicial.error}`);
    for (const k of ajenos) halladas.add(`${id}: falta el campo «${k}»`);
    for (const falta of deUna(() => [...faltasDe(inicial), ...delata(lab, inicial)])) halladas.add(`${id}: ${falta}`);
    for (const falta of deUna(() => senala(conNumerosRaros(tipo, p, lab)))) halladas.add(`${id}: ${falta}`);
    for (const falta of [...lejosDeCasa(tipo, p, lab, inicial), ...casiLlano(tipo, p)]) halladas.add(`${id}, ${falta}`);
    const dibujados = new Map(todo(inicial).map((o) => [o.id, o]));
    const elegido = pon(tipo, id);
    const comienzo = { ...elegido.campos };
    for (const c of campos) {
      const suyas = c.tipo === 'sel' ? elecciones(lab, c) : [];
      if (suyas.length && c.def !== undefined && !suyas.includes(String(c.def))) {
        halladas.add(`${id}, ${c.k}: «${c.def}» no es ninguna de sus opciones`);
      }
      const seVe = (texto: string): boolean => {
        elegido.campos = { ...comienzo, [c.k]: texto };
        return c.si?.(elegido) !== false;
      };
      if (!elecciones(lab, c).length && seVe('1') && !seVe('')) halladas.add(`${id}, ${c.k}: vacío, desaparece`);
      for (const valor of elecciones(lab, c)) {
        // a button may do anything; a choice changes fields only, so one laboratory takes them all in turn
        const lab = c.alPulsar || c.tipo === 'botones' ? pon(tipo, id) : elegido;
        if (c.alPulsar) c.alPulsar(lab, valor);
        else if (c.tipo === 'botones') lab.alPulsarBoton?.(c.k, valor);
        else {
          lab.campos = { ...comienzo };
          lab.puestos.clear();
          const antes = lab.val(c.k);
          lab.pon(c.k, valor);
          lab.alCambiarCampo(c.k, antes);
        }
        const malas = deUna(() => {
          const res = calcula(lab);
          for (const o of todo(res)) dibujados.set(o.id, o);
          return [...faltasDe(res), ...delata(lab, res)];
        });
        for (const falta of [...malas, ...comoMiles(lab)]) halladas.add(`${id}, ${c.k} ${valor}: ${falta}`);
      }
    }
    for (const falta of sinDibujar(lab, dibujados.values())) halladas.add(`${id}: ${falta}`);
  }
  return [...halladas];
}
