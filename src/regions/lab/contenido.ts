import type { Bloque, Trozo } from '../../core/documento/contenido';
import { soloPreguntas } from '../../kits/plano/preguntas';
import type { OpcionesExporta } from '../../kits/plano/tipos';
import { comaEnTexto } from '../../math/formulas/texfmt/coma';
import { grupos, opciones, rotulo, visible } from './campos/segun';
import { filasDe, leeMatrices, leeVectores } from './lee/lista';
import { cif } from './numeros';
import type { LabRegion } from './region';
import { esResultado } from './respuestas';
import type { CampoLab, CeldaLab, ChipLab, Plano, TablaLab } from './tipos';

/** A longer value says no more to who reads a list of data. Who has to work with them needs them all. */
const LARGO = 200;

const corta = (texto: string): string => (texto.length > LARGO ? `${texto.slice(0, LARGO - 1)}…` : texto);

/** What a field holds, in words, with the decimal comma that the results have. */
const valorDe = (lab: LabRegion, c: CampoLab): string => comaEnTexto(enPalabras(lab, c));

function enPalabras(lab: LabRegion, c: CampoLab): string {
  const texto = lab.val(c.k).trim();
  if (!texto) return '';
  switch (c.tipo) {
    case 'chk':
      return texto === '1' || texto === 'true' ? 'sí' : '';
    case 'botones':
      return '';
    case 'sel': {
      const todas = grupos(lab, c)?.flatMap((g) => g.opciones) ?? opciones(lab, c);
      return todas.find(([valor]) => String(valor) === texto)?.[1] ?? texto;
    }
    case 'vectores':
      return leeVectores(texto)
        .map((v) => `${v.n} = (${v.c.filter(Boolean).join('; ')})`)
        .join(', ');
    case 'matrices':
      return leeMatrices(texto)
        .map(
          (m) =>
            `${m.n} = [${filasDe(m)
              .map((fila) => fila.join(', '))
              .join('; ')}]`,
        )
        .join(', ');
    default:
      // who writes a format joins the lines
      return texto.replace(/\s*\n\s*/g, '; ');
  }
}

/** What a label says to who types there. */
const PARA_ESCRIBIR =
  /\s*\((?:opcional|p\. ej\.[^()]*|[^()]*por (?:línea|renglón)[^()]*)\)|(?: —|:) un[ao](?: elemento)? por renglón$/g;

/** The open tab's fields that hold something. A box without its tick holds nothing. */
export function datos(lab: LabRegion): [rot: string, valor: string, c: CampoLab][] {
  // a field that is not shown holds what is no concern of the user, or of another choice
  const campos = lab.pestanaActual().campos.filter((c) => visible(lab, c));
  return campos.flatMap((c): [string, string, CampoLab][] => {
    const valor = valorDe(lab, c);
    return valor ? [[rotulo(lab, c).replace(PARA_ESCRIBIR, '').replace(/\s*=$/, '') || c.k, valor, c]] : [];
  });
}

const trozo = ({ tex, txt }: CeldaLab | ChipLab): Trozo => (tex ? { tex } : cif(txt ?? ''));

const primera = (texto: string): number => Number.parseFloat(texto.replace(/\s/g, '').replace(/\{?,\}?/, '.'));
/** «V en P» asks for V; P is where. */
const letraDe = (rot: string): string | undefined =>
  rot
    .replace(/\(.*/, '')
    .replace(/ en \p{Lu}\s*$/u, '')
    .trim()
    .split(/\s+/)
    .at(-1);

const DE_MOTOR = / \(SymPy\)/;

const entreBlancos = (texto: string): string => ` ${texto.toLowerCase()} `;

/** A result that only says again what was chosen: «tipo: pasa bajos» below «red = RC pasa bajos». */
const repite = ({ txt }: ChipLab, dados: readonly (readonly [string, string])[]): boolean => {
  const dice = String(txt ?? '').trim();
  // of a list one may be asked for
  return (
    /^[^\d,;]+$/.test(dice) &&
    dados.some(([, valor]) => !/[,;]/.test(valor) && entreBlancos(valor).includes(entreBlancos(dice)))
  );
};

/**
 * Of the results, those that who solves it is to find, each asked once: "C: 60°" is none where the angle C was given as 60,
 * nor is what only tells how another was found.
 */
function porHallar(chips: readonly ChipLab[], dados: readonly (readonly [string, string])[]): ChipLab[] {
  const seDio = ({ rot, tex, txt }: ChipLab): boolean =>
    dados.some(
      ([nombre, valor]) => rot && letraDe(nombre) === letraDe(rot) && primera(valor) === primera(tex ?? String(txt)),
    );
  const pedidos = new Set<string>();
  return chips.flatMap((c) => {
    if (c.pide === false || (!c.dado && (seDio(c) || repite(c, dados)))) return [];
    const rot = (typeof c.pide === 'string' ? c.pide : c.rot)?.replace(DE_MOTOR, '');
    if (rot && pedidos.has(rot)) return [];
    if (rot) pedidos.add(rot);
    return [{ ...c, ...(rot && { rot }) }];
  });
}

/** The results, a list below each of their headings. */
function listas(chips: readonly ChipLab[]): Bloque[] {
  const todas: Bloque[] = [];
  for (const c of chips) {
    if (/\btitulo\b/.test(c.clase ?? '')) {
      todas.push({ es: 'texto', como: 'rotulo', trozos: [cif(c.txt ?? c.rot ?? '')] });
      continue;
    }
    let lista = todas.at(-1);
    if (lista?.es !== 'lista') {
      lista = { es: 'lista', filas: [] };
      todas.push(lista);
    }
    lista.filas.push({ ...(c.rot && { rot: c.rot }), valor: trozo(c), ...(c.dado && { dada: true as const }) });
  }
  return todas;
}

function tabla(
  { cab, filas, cotejos, cabResuelta, dadas = cabResuelta ? [] : [0] }: TablaLab,
  taller: boolean,
): Bloque {
  const antes = (c: number): number => cotejos?.filter((otra) => otra < c).length ?? 0;
  const quedan = <T>(fila: readonly T[]): T[] => fila.filter((_, c) => !(taller && cotejos?.includes(c)));
  const titulo = (t: string | number, c: number): string => (taller && cabResuelta && c > 0 ? '' : cif(t));
  return {
    es: 'tabla',
    ...(taller && { dadas: dadas.map((c) => c - antes(c)) }),
    ...(cab && { cab: quedan(cab).map(titulo) }),
    filas: filas.map((fila) =>
      quedan(fila).map((c) => {
        if (typeof c !== 'object' || c === null) return cif(c);
        return taller && c.hallada ? '' : trozo(c);
      }),
    ),
  };
}

/** Of a drawing that is handed out: the objects that tell no result. */
export function sinResultados(lab: LabRegion): NonNullable<OpcionesExporta['elige']> {
  const dados = datos(lab).map(([rot, valor]) => [rot, valor] as const);
  return (objetos) => soloPreguntas(objetos, dados, (o) => esResultado(lab, o));
}

/** A board of which a handout keeps nothing, and without axes to draw on, is an empty place. */
const quedaVacio = (lab: LabRegion): boolean => {
  const { objetos = [], opcionesPlano, anim } = lab._res ?? {};
  return opcionesPlano?.ejes === false && !anim && sinResultados(lab)(objetos).length === 0;
};

/** `taller`: to be handed out; a graph of the results as its axes alone, to be drawn on. */
const figura = (lab: LabRegion, plano: Plano | null, taller: boolean | 'ejes'): Bloque => ({
  es: 'figura',
  que: 'laboratorio',
  ...(plano && {
    svg: () =>
      plano.toSVG({
        claro: true,
        enClaro: (lugar) => lab.aspecto.en(lugar),
        ...(taller && { elige: taller === 'ejes' ? () => [] : sinResultados(lab) }),
      }),
  }),
});

/** What a laboratory's open tab holds: its data, results, table and drawing. The steps are for who works with it. */
export function contenido(lab: LabRegion, { taller = false } = {}): Bloque[] {
  const { error, aviso, resultados = [], tabla: t } = lab._res ?? {};
  const { nombre, dibujo } = lab.pestanaActual();
  const pares = datos(lab)
    .filter(([, , { tipo, deVista = tipo === 'chk' }]) => !(taller && deVista))
    .map(([rot, valor, { tipo }]): [string, string] => [rot, tipo === 'chk' ? '' : taller ? valor : corta(valor)]);
  const frase = (como: 'titulo' | 'error' | 'aviso', texto: string | undefined): Bloque[] =>
    texto ? [{ es: 'texto', como, trozos: [texto] }] : [];
  return [
    ...frase('titulo', [`Laboratorio «${lab.meta.titulo}»`, nombre].filter(Boolean).join(' · ')),
    ...(pares.length ? [{ es: 'datos' as const, pares }] : []),
    ...frase('error', error),
    ...frase('aviso', aviso),
    ...listas(taller ? porHallar(resultados, pares) : resultados),
    ...(t?.filas.length ? [tabla(t, taller)] : []),
    ...(dibujo && !(taller && quedaVacio(lab)) ? [figura(lab, dibujo === 'plano' ? lab.plano : null, taller)] : []),
    // without its curves, a graph that has no axes shows nothing
    ...(lab._res?.grafica && lab.planoGrafica && !(taller && lab._res.grafica.opciones?.ejes === false)
      ? [figura(lab, lab.planoGrafica, taller && 'ejes')]
      : []),
  ];
}
