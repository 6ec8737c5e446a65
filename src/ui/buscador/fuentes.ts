import type { CatalogoOperaciones, Figura, Operacion } from '../../core/ajenos';
import type { EntradaIndice } from '../../core/cinta';
import type { EntradaLab } from '../../core/documento';
import type { DefinicionPanel } from '../../core/paneles';
import type { FichaComando } from '../../math/formulas/catalogo-comandos';
import type { Modulos } from '../../torv';

/** Makes what choosing an item does. Without it the entries say what there is and do nothing. */
type AlElegir<T extends unknown[]> = (...de: T) => () => void;

/** Lower-case texts out of the parts that are there. */
export const junta = (...partes: (string | undefined | null | false)[]): string =>
  partes.filter(Boolean).join(' ').toLowerCase();

export function indiceDePaneles(defs: readonly DefinicionPanel[], alAbrir?: AlElegir<[id: string]>): EntradaIndice[] {
  return defs.map(({ id, titulo = id, ayuda }) => ({
    q: junta('panel', titulo, ayuda),
    rot: junta(titulo),
    ali: junta('panel', titulo),
    rotulo: `Panel «${titulo}»`,
    desc: ayuda,
    area: 'Panel lateral',
    panel: id,
    abrir: alAbrir?.(id),
  }));
}

export function indiceDeOperaciones(
  catalogo: Partial<CatalogoOperaciones> | undefined,
  alAbrir?: AlElegir<[Operacion]>,
): EntradaIndice[] {
  const { AREAS, lista } = catalogo ?? {};
  if (!AREAS || !lista) return [];
  return AREAS.flatMap((area) =>
    lista(area.id).map((o) => ({
      q: junta(o.nombre, o.descripcion, o.id, area.nombre, o.alias),
      rot: junta(o.nombre),
      // its id counts as much as its name
      ali: junta(o.id, o.alias),
      rotulo: o.nombre,
      desc: o.descripcion,
      area: area.nombre,
      abrir: alAbrir?.(o),
    })),
  );
}

/**
 * Of each laboratory, its tabs and then itself. The tabs are no synonyms of it: who names one wants to land on it.
 */
export function indiceDeLaboratorios(
  labs: readonly EntradaLab[] = [],
  alInsertar?: AlElegir<[lab: EntradaLab, pestana?: string]>,
): EntradaIndice[] {
  return labs.flatMap((lab) => {
    const nombre = lab.largo ?? lab.titulo;
    const pestanas = lab.pestanas.map((p) => ({
      q: junta(p.nombre, p.busca, nombre),
      rot: junta(p.nombre),
      ali: '',
      bus: junta(p.busca),
      rotulo: `${p.nombre} — ${nombre}`,
      area: 'Laboratorio',
      abrir: alInsertar?.(lab, p.id),
    }));
    const propia = {
      q: lab.busca ? junta(lab.busca) : junta(nombre, lab.desc),
      rot: junta(nombre),
      ali: '',
      rotulo: nombre,
      desc: lab.desc,
      area: 'Laboratorio',
      abrir: alInsertar?.(lab),
    };
    return [...pestanas, propia];
  });
}

/** What is typed in a formula. */
export function indiceDeComandos(
  fichas: readonly FichaComando[] = [],
  alEscribir?: AlElegir<[latex: string, ficha: FichaComando]>,
): EntradaIndice[] {
  return fichas.map((ficha) => {
    const { n, rot, desc, sintaxis, alias, tex } = ficha;
    return {
      q: junta(rot, n, alias, sintaxis[0], desc),
      rot: junta(rot),
      ali: junta(n, alias),
      rotulo: `${rot}: ${sintaxis[0]}`,
      desc,
      area: 'Escribir en la hoja',
      abrir: alEscribir?.(tex, ficha),
    };
  });
}

/** The lines of the plot command. */
export function indiceDeGraficas(
  fichas: readonly FichaComando[] = [],
  alDibujar?: AlElegir<[linea: string]>,
): EntradaIndice[] {
  return fichas
    .filter((f) => f.tipo === 'grafica')
    .map(({ rot, desc, alias, tex }) => ({
      q: junta('plot graficar dibujar grafica', rot, alias, tex),
      rot: 'plot',
      ali: junta('plot graficar dibujar', alias),
      rotulo: `${rot}: ${tex}`,
      desc,
      area: 'Gráfica',
      abrir: alDibujar?.(tex),
    }));
}

const sinMarcas = (html: string): string => html.replace(/<[^>]*>|&[a-z]+;/g, ' ');

export function indiceDelManual(
  secciones: readonly Pick<Modulos['ManualSecciones'][number], 'id' | 'titulo' | 'html'>[] = [],
  alAbrir?: AlElegir<[id: string]>,
): EntradaIndice[] {
  return secciones.map(({ id, titulo, html }) => ({
    q: junta(titulo, sinMarcas(typeof html === 'string' ? html : html())),
    rot: junta(titulo),
    ali: '',
    rotulo: titulo,
    area: 'Manual',
    abrir: alAbrir?.(id),
  }));
}

export const indiceDeSalidas = (salidas: ReturnType<Modulos['Salidas']['todas']> = []): EntradaIndice[] =>
  salidas.map(({ titulo, desc, ext, hace }) => ({
    q: junta('exportar convertir descargar', titulo, desc, ext),
    rot: junta('exportar', titulo),
    ali: junta(ext?.slice(1)),
    rotulo: `Exportar: ${titulo}`,
    desc,
    area: 'Programa',
    abrir: () => void hace(),
  }));

export function indiceDePiezas(
  piezas: Modulos['FigurasFisica']['PIEZAS'] = [],
  alPieza?: AlElegir<[pieza: { id: string; nombre: string }]>,
): EntradaIndice[] {
  return piezas.map((p) => ({
    q: junta(p.nombre, 'fisica pieza dibujo diagrama', p.grupo, p.clave),
    rot: junta(p.nombre),
    ali: junta(p.id, p.clave),
    rotulo: `${p.nombre} (física)`,
    area: 'Pieza de física del dibujo',
    abrir: alPieza?.(p),
  }));
}

export function indiceDeFiguras(figuras: readonly Figura[] = [], alFigura?: AlElegir<[Figura]>): EntradaIndice[] {
  return figuras.map((f) => {
    const solido = f.tipo === 'solido';
    const regular = f.id === 'poligono';
    return {
      q: junta(f.nombre, 'figura dibujo forma', solido && 'solido platonico poliedro', f.clave, f.param),
      // the word alone means this figure, and not the frequency polygon
      rot: regular ? 'polígono' : junta(f.nombre),
      ali: junta(f.id, regular && 'poligono regular pentagono hexagono octagono'),
      rotulo: f.nombre + (solido ? ' (sólido)' : ''),
      area: 'Figura del dibujo',
      abrir: alFigura?.(f),
    };
  });
}

/** Their names begin with the word, so that a figure called like the query stays above them. */
export function indiceDeEmojis(
  emojis: Modulos['Emojis']['TODOS'] = [],
  alEmoji?: AlElegir<[ch: string]>,
): EntradaIndice[] {
  return emojis.map(({ ch, n, k }) => ({
    q: junta('emoji', n, k),
    rot: junta('emoji', n),
    ali: '',
    rotulo: `${ch} ${n}`,
    area: 'Emoji',
    abrir: alEmoji?.(ch),
  }));
}
