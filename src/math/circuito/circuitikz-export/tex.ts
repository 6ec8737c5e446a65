/*
 * Writes a circuit as circuitikz source, placing texts and symbols by the same geometry helpers
 * that the drawing uses. figura lays down wires, parts, grounds, junctions and annotations in
 * turn; lineasDe writes one part and anotaciones the labels, voltages, currents, loops and free
 * texts. Points pass through punto, which changes scale and turns the y axis over, and labels pass
 * through aLatex in its print form. Letters that LaTeX lacks are dropped from the figure and told
 * in a comment beside it. tex wraps the result as a document or puts the preamble before it as
 * comments.
 */
import type { ModeloCircuito, P2, Pieza, ResultadoCircuito, Valores } from '../comun/tipos';
import { geoCorriente, geoLazo, geoNodo, geoTexto, tonoDe, trozosLibres } from '../simbolos-ctikz/anotaciones';
import { apilados } from '../simbolos-ctikz/apilados';
import { ctikzDe, cuerpoDe } from '../simbolos-ctikz/cuerpos';
import { geometria } from '../simbolos-ctikz/marco';
import { CM, G_CABLE, G_CUERPO, G_LAZO, PT, RLEN, SEP } from '../simbolos-ctikz/medidas';
import { type OpcionesTexto, partesTexto, posRotulo, textoDe } from '../simbolos-ctikz/pieza';
import type { Ancla, SitioTexto } from '../simbolos-ctikz/svg';
import { geoTension } from '../simbolos-ctikz/tension';
import { geometria as union } from '../solucion/geometria';
import { legible } from '../valor/legible';
import { aLatex } from './latex';
import { sinLetra, textoTex } from './signos';

export interface OpcionesTex {
  /** Told in comments. */
  resultados?: ResultadoCircuito | null;
  /** A whole document, or only the figure. */
  standalone?: boolean;
  /** What the sheet read for each part. */
  leidos?: Valores;
  /** Value texts to print instead of the parts' own. */
  valores?: Readonly<Record<string, string>>;
  unidadFinal?: boolean;
}

/**
 * The colour cian defined here is the name that color puts into the options below; a document
 * without it cannot set the annotations.
 */
const PREAMBULO = [
  '\\usepackage{amsmath}',
  '\\usepackage{xcolor}',
  '\\usepackage[siunitx,american,RPvoltages]{circuitikz}',
  '\\definecolor{cian}{HTML}{0E7490}',
];

/** What a document needs before it holds such figures. */
export const preambulo = (): string => PREAMBULO.map((l) => `${l}\n`).join('');

/**
 * Three decimals at most, and no trailing zeros: 2.000 is written as 2.
 */
const num = (x: number): string => String(Number((x * CM).toFixed(3)) + 0);
/**
 * y grows downwards in the drawing and upwards in TikZ, hence the change of sign.
 */
const punto = ([x, y]: P2): string => `(${num(x)},${num(-y)})`;
const puntos = (pts: readonly P2[]): string => pts.map(punto).join(' -- ');
const grueso = (ancho: number): string => `line width=${Number((ancho / PT).toFixed(2))}pt`;

/** Of symbols, beside that of wires. */
const GRUESO = Number((G_CUERPO / G_CABLE).toFixed(3));

/**
 * A line break inside the text would end the comment and leave the rest to be read as LaTeX. A run
 * of breaks and percent signs becomes one blank: «1\n%» ends as «1 ».
 */
const comentario = (texto: string): string => `  % ${texto.replace(/[\r\n%\u2028\u2029]+/g, ' ')}`;
const ojo = (aviso: string): string => comentario(`ojo: ${aviso}`);

const libro = (texto: string): string => aLatex(texto, { libro: true });

/** The corner of a text at its point, by what stands there: its top, middle or bottom, and its start or end. */
const ANCLAS = {
  arriba: { start: 'north west', middle: 'north', end: 'north east' },
  medio: { start: 'west', middle: '', end: 'east' },
  abajo: { start: 'south west', middle: 'south', end: 'south east' },
} as const;

/** A text where the drawing has it. TikZ adds a blank around it, which is taken away here. */
function nodoEn({ x, y, ancla, vbase }: SitioTexto, contenido: string, estilo = ''): string {
  // The node is pushed back by SEP towards its anchored side, so the letters and not the blank
  // begin at x. A middle anchor is centred and needs no shift; the line below does the same for
  // the height.
  const px = x + (ancla === 'start' ? -SEP : ancla === 'end' ? SEP : 0);
  const py = y + (vbase === 'abajo' ? SEP : vbase === 'arriba' ? -SEP : 0);
  const lado = ANCLAS[vbase][ancla];
  // A text centred both ways has no anchor to name, and TikZ centres nodes by itself.
  const opciones = [estilo, lado && `anchor=${lado}`].filter(Boolean).join(', ');
  return `  \\node${opciones && `[${opciones}]`} at ${punto([px, py])} {${contenido}};`;
}

const opcionesTexto = (p: Pieza, ca: boolean, { leidos, unidadFinal }: OpcionesTex): OpcionesTexto => ({
  ca,
  leido: leidos?.[p.id] ?? null,
  unidadFinal,
});

function rotuloDe(p: Pieza, ca: boolean, opc: OpcionesTex) {
  const partes = partesTexto(p, opc.valores?.[p.id], opcionesTexto(p, ca, opc));
  // An empty name stays empty, since a \mathbf around nothing would make escrito believe there is
  // a name.
  const nombre = partes.rot && (partes.negrita ? `\\mathbf{${libro(partes.rot)}}` : libro(partes.rot));
  return { nombre, valor: libro(partes.val), partes };
}

/** Name and value in one line, or one below the other, as the drawing has them. */
function escrito({ nombre, valor }: { nombre: string; valor: string }, apilado: boolean, ancla: Ancla): string {
  // With only one of the two there is neither an equals sign nor an array.
  if (!apilado || !nombre || !valor) return [nombre, valor].filter(Boolean).join('=');
  return `\\begin{array}{@{}${ancla === 'end' ? 'r' : 'l'}@{}}${nombre}\\\\${valor}\\end{array}`;
}

/** What the circuit gives, for whoever reads the source. */
function resultadoDe({ id }: Pieza, res: OpcionesTex['resultados']): string[] {
  // Without a solution, or without a current for this part, nothing is told.
  if (!res?.ok || !res.I[id]) return [];
  return [comentario(`V = ${legible(res.Vp[id], 'V')}, I = ${legible(res.I[id], 'I')}`)];
}

const faltan = (texto: string): string[] => {
  const letras = sinLetra(texto);
  return letras.length ? [ojo(`LaTeX no tiene ${letras.join(' ')} en sus letras: no se escribe`)] : [];
};

/**
 * One part as its comments, its path and whatever texts the path cannot carry. A part without
 * geometry or of an unknown type leaves only a comment, so the rest of the figure is still
 * written.
 */
function lineasDe(p: Pieza, ca: boolean, opc: OpcionesTex, apilado: boolean): string[] {
  const g = geometria(p);
  if (!g) return [`% no se dibuja la pieza «${p.id || '?'}»: necesita dos bornes distintos`];
  const bipolo = ctikzDe(p);
  if (!bipolo) return [`% no se dibuja la pieza «${p.id}»: no conozco el tipo «${String(p.tipo)}»`];
  const sitio = posRotulo(p)!;
  const { partes, ...rotulo } = rotuloDe(p, ca, opc);
  const texto = escrito(rotulo, apilado, sitio.ancla);
  // Entries that are false or empty are filtered out when joined. A part shorter than RLEN gets
  // its own length, so that the symbol fits between its ends; the 1e-9 keeps rounding from
  // shortening one of exactly that length. The braces around the label stop its commas and equals
  // signs from being read as further options.
  const opciones = [
    bipolo,
    g.L < RLEN - 1e-9 && `bipoles/length=${num(g.L)}cm`,
    p.espejo && (p.tipo === 'A' || p.tipo === 'Vm' ? 'invert' : 'mirror'),
    texto && sitio.natural && `${sitio.lado > 0 ? 'l' : 'l_'}={$${texto}$}`,
  ];
  // The signs of this source are taken from the primitives of its drawn body and written as nodes
  // of their own, at the points that g.en gives for them.
  const signos = p.tipo === 'sV' ? cuerpoDe(p, g)!.prims.flatMap((pr) => (pr.t === 'sg' ? [pr] : [])) : [];
  return [
    ...(p.id ? [comentario(p.id)] : []),
    ...resultadoDe(p, opc.resultados),
    ...(partes.aviso ? [ojo(partes.aviso)] : []),
    ...faltan(partes.rot + partes.val),
    `  \\draw ${punto(p.a)} to[${opciones.filter(Boolean).join(', ')}] ${punto(p.b)};`,
    ...(texto && !sitio.natural ? [nodoEn(sitio, `$${texto}$`)] : []),
    ...signos.map((pr) => `  \\node at ${punto(g.en(pr.u, pr.v))} {$${pr.signo}$};`),
  ];
}

/**
 * An empty string means the default ink, and opciones leaves it out of the brackets.
 */
const color = (x: object, propio: 'cian' | 'tinta'): string => (tonoDe(x, propio) === 'cian' ? 'cian' : '');
const opciones = (...todas: string[]): string => `[${todas.filter(Boolean).join(', ')}]`;

/**
 * Every kind of annotation follows one pattern: ask for its geometry, write nothing if there is
 * none, and otherwise put any warning about missing letters just before the text it concerns.
 */
function anotaciones(m: ModeloCircuito, opc: OpcionesTex): string[] {
  const porId = new Map(m.piezas.map((p) => [p.id, p]));
  const ca = m.analisis.modo === 'ca';
  return [
    ...m.rotulos.flatMap((r) => {
      const sitio = geoNodo(r.p, 'dir' in r ? r.dir : undefined);
      return sitio ? [...faltan(r.texto), nodoEn(sitio, `$${libro(r.texto)}$`, 'cian')] : [];
    }),
    ...m.tensiones.flatMap((u) => {
      const p = porId.get(u.pieza);
      // A voltage whose part is not in the model has no geometry and is skipped.
      const geo = p && geoTension(u, p, { ca, leido: opc.leidos?.[p.id] ?? null, valorTexto: opc.valores?.[p.id] });
      if (!geo) return [];
      const tinta = color(u, 'cian');
      const signo = (q: P2, s: string): string => `  \\node${opciones(tinta)} at ${punto(q)} {$${s}$};`;
      return [
        signo(geo.mas, '+'),
        signo(geo.menos, '-'),
        ...(geo.nombre ? [...faltan(geo.nombre), nodoEn(geo.texto, `$${libro(geo.nombre)}$`, tinta)] : []),
      ];
    }),
    ...m.corrientes.flatMap((c) => {
      const geo = geoCorriente(c);
      if (!geo) return [];
      const tinta = color(c, 'cian');
      return [
        `  \\draw${opciones(tinta, '-latex', 'line width=1pt')} ${punto(geo.ini)} -- ${punto(geo.fin)};`,
        ...(c.texto ? [...faltan(c.texto), nodoEn(geo.texto, `$${libro(c.texto)}$`, tinta)] : []),
      ];
    }),
    ...m.lazos.flatMap((l) => {
      const geo = geoLazo(l);
      if (!geo) return [];
      const tinta = color(l, 'cian');
      // A TikZ arc begins at the current point, so geo.ini has to be the point of the circle at
      // the angle desde.
      const arco = `arc[start angle=${geo.desde}, end angle=${geo.hasta}, radius=${num(geo.r)}]`;
      return [
        `  \\draw${opciones(tinta, '-latex', grueso(G_LAZO))} ${punto(geo.ini)} ${arco};`,
        ...(l.texto
          ? [
              ...faltan(l.texto),
              `  \\node${opciones(tinta)} at ${punto(geo.c)} {\\Large$\\mathbf{${libro(l.texto)}}$};`,
            ]
          : []),
      ];
    }),
    ...m.textos.flatMap((t) => {
      const sitio = geoTexto(t);
      if (!sitio) return [];
      // Free text mixes words and names: pieces marked as rotulo are set as formulas, and the
      // others go through textoTex, which escapes them.
      const contenido = trozosLibres(t.texto.trim())
        .map(({ texto, rotulo }) => (rotulo ? `$${libro(texto)}$` : textoTex(texto)))
        .join('');
      return [...faltan(t.texto), nodoEn(sitio, contenido, color(t, 'tinta'))];
    }),
  ];
}

function figura(m: ModeloCircuito, opc: OpcionesTex): string[] {
  const ca = m.analisis.modo === 'ca';
  // Worked out for all parts together before any is written, because whether name and value are
  // stacked depends on the neighbours: two upright resistors side by side stack theirs. lineasDe
  // then only asks by id.
  const estrechas = apilados(m.piezas, (p) => textoDe(p, opc.valores?.[p.id], opcionesTexto(p, ca, opc)));
  // TikZ paints in the order of the source, so junction dots cover the wires and annotations come
  // on top. A wire of a single point has no path to draw and is left out.
  return [
    `\\begin{circuitikz}[${grueso(G_CABLE)}]`,
    `  \\ctikzset{bipoles/thickness=${GRUESO}, grounds/thickness=${GRUESO}}`,
    ...m.cables.filter((c) => c.pts.length > 1).map((c) => `  \\draw ${puntos(c.pts)};`),
    ...m.piezas.flatMap((p) => lineasDe(p, ca, opc, estrechas.has(p.id))),
    ...m.tierras.map((t) => `  \\node[ground] at ${punto(t.p)} {};`),
    ...union(m).puntosUnion.map((q) => `  \\node[circ] at ${punto(q)} {};`),
    ...anotaciones(m, opc),
    '\\end{circuitikz}',
  ];
}

/** A circuit as LaTeX that prints the same figure as the screen shows. */
export function tex(m: ModeloCircuito, opc: OpcionesTex = {}): string {
  // A bare figure cannot load packages in the middle of a document, so its preamble is given as
  // comments to copy.
  const lineas = opc.standalone
    ? [
        '\\documentclass{article}',
        ...PREAMBULO,
        '\\pagestyle{empty}',
        '\\begin{document}',
        ...figura(m, opc),
        '\\end{document}',
      ]
    : ['% En el preámbulo del documento:', ...PREAMBULO.map((l) => `% ${l}`), ...figura(m, opc)];
  return `${lineas.join('\n')}\n`;
}
