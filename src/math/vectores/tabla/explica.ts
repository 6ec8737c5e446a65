import { DE_ANGULO } from '../base/modelo';
import type { PrimitivaOperacion, ResultadoBueno, RotuloOperacion } from '../resultados/tipos';

type Frase = (x: { A: string; B: string; C: string; L: string; res: ResultadoBueno }) => string;

const CRUZ: readonly (readonly [papel: string, frase: Frase])[] = [
  [
    'area',
    ({ A, B }) =>
      `sombreado: el paralelogramo de ${A} y ${B}; su área es |${A} × ${B}|, y ${A} × ${B} es perpendicular a él (regla de la mano derecha)`,
  ],
  ['paralela', () => 'a trazos: los otros dos lados de ese paralelogramo'],
  ['giro', ({ A, B }) => `arco con flecha: el giro de ${A} hacia ${B}, que da el sentido de ${A} × ${B}`],
  ['sentido', ({ A, B }) => `⊙ sale del papel, ⊗ entra: hacia dónde apunta ${A} × ${B}`],
];

const entre: Frase = ({ A, B }) => `arco naranja: el ángulo θ entre ${A} y ${B}`;

const trasladado: Frase = ({ A, L, res }) => {
  if (DE_ANGULO.has(res.tipo))
    return `a trazos: ${L} llevado al mismo punto que ${A}, para ver el ángulo entre los dos`;
  if (res.tipo === 'recta') return `a trazos: ${L}, el director de la recta`;
  return `a trazos: ${L} trasladado, con su cola en la punta del anterior (es el mismo vector, en otro sitio)`;
};

const angulo: Frase = (x) => {
  const deDos = DE_ANGULO.has(x.res.tipo) || x.res.geometria.some((g) => g.papel === 'paralela');
  return deDos ? entre(x) : 'arco naranja: el ángulo de cada vector con la horizontal';
};

const FRASES: Readonly<Record<string, Frase>> = {
  trasladado,
  angulo,
  paralela: ({ A, B }) =>
    `a trazos: los otros dos lados del paralelogramo, paralelos a ${A} y a ${B}; la resultante es su diagonal`,
  referencia: () => 'raya gris a trazos: la horizontal desde la que se mide cada ángulo',
  opuesto: ({ L }) =>
    `a trazos: ${L}, el segundo vector al revés, desde la punta del primero (restar es sumar el opuesto)`,
  puntaApunta: ({ A, B }) => `a trazos: de la punta de ${B} a la punta de ${A} también es ${A} − ${B}`,
  'proyeccion segmento': () => 'a trazos: de la punta de la resultante a los ejes (sus componentes)',
  'proyeccion flecha': ({ A, B }) => `naranja: la proyección de ${A} sobre ${B}`,
  componente: ({ A, res }) =>
    res.tipo === 'componentes'
      ? `las componentes x e y de ${A}, con el ángulo recto`
      : 'las componentes x e y de cada vector, encadenadas sobre los ejes',
  'resultante trazos': () => 'a trazos: la resultante R, para comparar con la equilibrante (son opuestas)',
  cierre: () => 'a trazos: la equilibrante cierra el polígono de fuerzas',
  termino: () => 'a trazos: cada término de la combinación, uno tras otro',
  rejilla: () => 'rayas finas: la rejilla oblicua de la base nueva',
  perpendicular: ({ A }) => `violeta: la parte perpendicular, lo que queda de ${A} al quitarle su proyección`,
  recto: () => 'el cuadradito: un ángulo recto',
  distancia: () => 'a trazos: la distancia, perpendicular al plano',
};

function claseDe(g: PrimitivaOperacion): string {
  if (g.papel === 'proyeccion') return `proyeccion ${g.t}`;
  return g.papel === 'resultante' && g.trazo ? 'resultante trazos' : (g.papel ?? '');
}

/** A sentence for each kind of auxiliary line that a result draws. Names are written by `nombra`. */
export function explicaTrazos(res: ResultadoBueno, nombra: (nombre: string) => string): string[] {
  const [A = '?', B = '?', C = '?'] = res.vectores.map((v) => nombra(v.nombre));
  const dicho = { A, B, C, L: '', res };
  const hay = (papel: string): boolean => res.geometria.some((g) => g.papel === papel);
  if (res.tipo === 'cruz') return CRUZ.flatMap(([papel, frase]) => (hay(papel) ? [frase(dicho)] : []));
  if (res.tipo === 'mixto') {
    return [`a trazos: las aristas del paralelepípedo de ${A}, ${B} y ${C}; su volumen es |${A} · (${B} × ${C})|`];
  }
  const rotulo = ({ pre = '', base, texto = '', sub }: RotuloOperacion): string =>
    pre + nombra((base ?? texto) + (sub ? `_${sub}` : ''));
  const frases = new Set<string>();
  for (const g of res.geometria) {
    const L = 'rotulo' in g && g.rotulo ? rotulo(g.rotulo) : '';
    const frase = FRASES[claseDe(g)];
    if (frase) frases.add(frase({ ...dicho, L }));
  }
  // In space the scene draws the arc itself.
  if (res.tipo === 'angulo' && !hay('angulo')) frases.add(`${entre(dicho)}, con los dos saliendo del mismo punto`);
  return [...frases];
}
