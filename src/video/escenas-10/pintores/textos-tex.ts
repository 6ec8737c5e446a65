/** What the program writes for LaTeX, with «...» where it says more than a picture has room for. */

const CIRCUITO = [
  '\\begin{circuitikz}[line width=0.8pt, font=\\large]',
  '  \\draw (0,-5) to[sV, l={$\\mathbf{E}_1=10\\,\\mathrm{V}\\angle 0^\\circ$}] (0,0);',
  '  \\draw (0,0) to[R, l={$R_1=1\\,\\mathrm{k\\Omega}$}] (5,0);',
  '  \\draw (5,0) to[C, l={$C_1=1\\,\\mbox{\\textmu}\\mathrm{F}$}] (10,0);',
  '  \\draw (10,0) to[generic, l={$\\mathbf{Z}_1=100\\,\\mathrm{\\Omega}$}] (10,-5);',
  '  \\draw (2.5,-5) node[ground]{};',
] as const;

/** The circuit as a document of its own. */
export const DOCUMENTO = [
  '% Esquema de circuito exportado por Torvaly (CircuiTikZ).',
  '\\documentclass[border=8pt]{standalone}',
  '\\usepackage[siunitx, american, RPvoltages]{circuitikz}',
  '% ...',
  '\\begin{document}',
  ...CIRCUITO,
  '\\end{circuitikz}',
  '\\end{document}',
];

/** The circuit alone, to be put into a guide. */
export const SOLO = [
  '% Esquema de Torvaly. Preámbulo necesario:',
  '%   \\usepackage[siunitx, american, RPvoltages]{circuitikz}',
  '%   ...',
  ...CIRCUITO,
  '  % ...',
  '\\end{circuitikz}',
];

/**
 * The coordinates are the components in km, with north upwards: 25 km at 45° south of east gives
 * (17.6777, -17.6777), and 40 km at 60° north of east gives (20, 34.641). The third arrow is their
 * sum, (37.6777, 16.9633), so a change to one vector has to be carried into it and into the %
 * lines. The x and y options set the length of one unit, which makes the first arrow 25 × 0.09574,
 * about 2.39 cm. Backslashes are doubled because these are ordinary string literals, so the text
 * itself holds single ones.
 */
export const VECTORES = [
  '% Vectores de Torvaly (TikZ). Preámbulo necesario:',
  '%   \\usepackage{tikz}',
  '%   \\usetikzlibrary{arrows.meta, angles, quotes, calc, babel}',
  '%   ...',
  '\\begin{tikzpicture}[x=0.09574cm, y=0.09574cm]',
  '  % A_1 = 25,0 km a 45° al S del E',
  '  \\draw[vec, vcolA] (0,0) -- (17.6777,-17.6777) node[...] {...};',
  '  % B_1 = 40,0 km a 60,0° al N del E',
  '  \\draw[vec, compy] (0,0) -- (20,34.641) node[...] {...};',
  '  \\draw[res, cian] (0,0) -- (37.6777,16.9633) node[...] {$\\vec{R}$};',
  '  % ...',
  '\\end{tikzpicture}',
];

/** What the copied comments ask for. */
export const PREAMBULO = [
  '\\usepackage[siunitx, american]{circuitikz}',
  '\\usetikzlibrary{arrows.meta, angles, quotes, calc, babel}',
  '\\tikzset{vec/.style={...}, res/.style={...}, ...}',
] as const;

/** A guide that holds both drawings. */
export const GUIA = [
  '\\documentclass{article}',
  ...PREAMBULO,
  '\\begin{document}',
  '\\section*{Guía 9 · Circuitos}',
  '\\begin{circuitikz}',
  '  \\draw (0,0) to[R, l=$R_1$] (5,0);',
  '  % ...',
  '\\end{circuitikz}',
  '',
  '\\begin{tikzpicture}',
  '  \\draw[vec] (0,0) -- (17.7,-17.7);',
  '  % ...',
  '\\end{tikzpicture}',
  '\\end{document}',
];

/** The beginning of a whole sheet. */
export const HOJA = [
  '\\begin{document}',
  '\\maketitle',
  '\\subsection*{1 \\ensuremath{\\cdot } Trabajo, energía y potencia}',
  '',
  '\\begin{cuadroD}{Definición 1. Trabajo}',
  'Una fuerza $F$ que actúa a lo largo de un desplazamiento $d$, formando un ángulo $\\theta$ ...',
  '\\end{cuadroD}',
  '',
  '\\begin{cuadroF}{Ejemplo 1. Arrastrar una caja}',
  'Se tira de una caja con 100 N, a 60\\ensuremath{^{\\circ}} sobre la horizontal, a lo largo de 5 m. ...',
  '\\end{cuadroF}',
  '',
  '\\[F_1:=100\\,\\mathrm{N}\\]',
  '\\[W_1:= F_1d_1\\cos\\left(60^{\\circ}\\right) = 250\\,\\mathrm{J}\\]',
  '\\[P_1:=\\frac{W_1}{2\\,\\mathrm{s}} = 125\\,\\mathrm{W}\\]',
  '% ...',
];
