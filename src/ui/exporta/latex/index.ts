import type { DisenoPagina } from '../../../core/ajenos';
import type { Escritor } from '../../../core/documento/contenido';
import type { Documento } from '../../../core/documento/tipos';
import { CircuitikzExport } from '../../../math/circuito/circuitikz-export';
import { declaraSignos, escTex, texSeguro } from '../../../math/formulas/exporta-tex';
import { latex as bandas } from '../../../math/textos/encabezado-pie/latex';
import { VectoresTikz } from '../../../math/vectores/tikz';
import { recorre } from '../pasada';
import { CuadrosDeHoja, htmlDe } from '../texto';
import { bloqueTex } from './bloques';
import { CABE, trozoTex } from './formula';
import { htmlATex } from './texto';

const PREAMBULO = [
  '\\documentclass[12pt]{article}',
  // newer programs than pdfLaTeX read the letters of a text by themselves
  '\\usepackage{iftex}',
  '\\ifPDFTeX\\usepackage[utf8]{inputenc}\\usepackage[T1]{fontenc}\\else\\usepackage{fontspec}\\fi',
  '\\usepackage[spanish]{babel}',
  '\\usepackage{amsmath,amssymb,amsfonts,mathtools,graphicx}',
  '\\DeclareMathOperator{\\sen}{sen}\\DeclareMathOperator{\\tg}{tg}\\DeclareMathOperator{\\ctg}{ctg}',
  '\\providecommand{\\placeholder}[1]{\\square}',
];

/**
 * Spanish shorthands would take quotes and decimal points for their own, and the Spanish percent sign is an error behind a
 * blank in a formula. Links are blue, without boxes round them.
 */
const AJUSTES = [
  '\\AtBeginDocument{\\shorthandoff{"<>}\\decimalpoint\\spanishplainpercent}',
  '\\setcounter{MaxMatrixCols}{50}\\setlength{\\parskip}{6pt}',
  '\\hypersetup{colorlinks,linkcolor={},urlcolor=blue}',
];

/** Packages and commands that only some formulas need. */
const SEGUN_USO: readonly (readonly [RegExp, string])[] = [
  [/\\[bx]?cancel(?![a-zA-Z])/, '\\usepackage{cancel}'],
  [/\\(?:text)?color(?:box)?(?![a-zA-Z])/, '\\usepackage{xcolor}'],
  [/\\cabe\{/, CABE],
];

/** What pdfLaTeX does by itself for `declaraSignos`. */
const DECLARA_SIGNO =
  '\\ifPDFTeX\\else\\def\\DeclareUnicodeCharacter#1#2{\\catcode"#1=13 \\begingroup\\lccode`\\~="#1 \\lowercase{\\endgroup\\protected\\def~}{#2}}\\fi';

/** Between the parts of a region. A formula belongs to the paragraph before it. */
const une = (partes: readonly string[]): string =>
  partes.reduce((todo, parte) => `${todo}${parte.startsWith('\\[') ? '\n' : '\n\n'}${parte}`);

/** The sheet as a document for LaTeX. */
export function toLatex(doc: Documento): string {
  const cuadros = new CuadrosDeHoja(doc);
  const escritor: Escritor = {
    formato: 'latex',
    texto: (r) => cuadros.pon(r, 'latex', htmlATex(htmlDe(r), r), trozoTex),
    bloque: bloqueTex,
    rotulo: (dice) => `\\noindent\\textit{${escTex(dice)}}`,
    suyo: (texto, r) => (r.type === 'trozos' ? texSeguro(texto) : texto).trim(),
  };
  const cuerpo = recorre(doc, escritor)
    .map(({ partes }) => une(partes))
    .join('\n\n');
  const conCircuito = [...doc.regions.values()].some((r) => r.type === 'circuito');
  const conVectores = cuerpo.includes('\\begin{tikzpicture}');
  const signos = declaraSignos(cuerpo);
  const { hf } = (doc.meta.pagina ?? {}) as Partial<DisenoPagina>;
  const cabeza = [
    ...PREAMBULO,
    cuadros.tex.preambulo().trimEnd(),
    conCircuito ? CircuitikzExport.preambulo().trimEnd() : '',
    ...(conVectores ? VectoresTikz.preambulo(cuerpo.includes('tdplot')) : []),
    ...SEGUN_USO.flatMap(([uso, linea]) => (uso.test(cuerpo) ? [linea] : [])),
    '\\usepackage{hyperref}',
    ...AJUSTES,
    hf ? bandas(hf, doc.title) : '',
    ...(signos.length > 0 ? [DECLARA_SIGNO, ...signos] : []),
    `\\title{${escTex(doc.title)}}`,
  ];
  // a title has a page style of its own, with a plain number
  const titulo = ['\\maketitle', ...(hf ? [`\\thispagestyle{${hf.primera ? 'empty' : 'fancy'}}`] : [])];
  return [...cabeza.filter(Boolean), '\\begin{document}', ...titulo, '', cuerpo, '', '\\end{document}', ''].join('\n');
}
