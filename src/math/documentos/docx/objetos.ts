import { seCompone } from '../../../kits/tipografia';
import { texHTML } from '../../textos/html';
import { MtefLatex, type ResultadoEcuacion } from '../mtef';
import { WmfSvg } from '../wmf';
import { avisa, avisaObjeto } from './avisos';
import { imagen, medidasVml } from './imagenes';
import { hazUnaVez } from './partes';
import type { BloqueImagen, Lectura } from './tipos';
import { atributo, dentro, type Nodo } from './xml';

const esEcuacion = (programa: string): boolean => /^(?:equation\.|mathtype)/i.test(programa);

/** The parts that are looked into: data of equation objects, and drawings that browsers do not show. */
export function partesMiradas(l: Lectura, cuerpo: Nodo): string[] {
  const ecuaciones = dentro(cuerpo, 'o:OLEObject').filter((o) => esEcuacion(atributo(o, 'ProgID') ?? ''));
  const datos = ecuaciones.map((o) => l.rels.get(atributo(o, 'r:id') ?? ''));
  const dibujos = [...l.rels.values()].filter((r) => /\.wmf$/i.test(r.destino));
  return [...datos, ...dibujos].flatMap((r) => (r && !r.externo ? [r.destino] : []));
}

const parte = (l: Lectura, id: string | undefined): Uint8Array | undefined => {
  const rel = l.rels.get(id ?? '');
  return rel && !rel.externo ? l.bin.get(rel.destino) : undefined;
};

function comprobada(r: ResultadoEcuacion, dibujo: Uint8Array | undefined): string[] {
  if (!seCompone(r.latex)) return ['no se puede escribir como fórmula'];
  if (!dibujo) return [];
  let motivo = 'su dibujo no se pudo leer';
  try {
    motivo = MtefLatex.verifica(r, WmfSvg.convierte(dibujo)).motivo;
  } catch (error) {
    console.warn('dibujo de una ecuación', error);
  }
  return motivo ? [`no cuadra con su dibujo: ${motivo}`] : [];
}

/** The formula of an equation object, when it can be trusted; else why not. */
function formula(
  datos: Uint8Array | undefined,
  dibujo: Uint8Array | undefined,
): { latex: string; problemas: string[] } {
  if (!datos) return { latex: '', problemas: ['no trae sus datos (solo su dibujo)'] };
  try {
    const r = MtefLatex.desdeOle(datos);
    return { latex: r.latex, problemas: r.latex && r.problemas.length === 0 ? comprobada(r, dibujo) : r.problemas };
  } catch (error) {
    return { latex: '', problemas: [(error as Error).message] };
  }
}

function marca(numero: number, dibujo: BloqueImagen | null): string {
  const donde = !dibujo ? 'sin dibujo' : dibujo.dibujable ? 'va aparte, como imagen' : 'no se puede ver aquí';
  return `<b>[ecuación de MathType ${numero}: ${donde}]</b>`;
}

/** An old drawing or an embedded object: its HTML in the line, and its picture for the list. */
export function objeto(l: Lectura, n: Nodo, imagenes: BloqueImagen[]): string {
  const [ole] = dentro(n, 'o:OLEObject');
  const [datos] = dentro(n, 'v:imagedata');
  const programa = atributo(ole, 'ProgID') ?? '';
  const idDibujo = atributo(datos, 'r:id');
  const numero = esEcuacion(programa) ? ++l.cuenta.mathtype : undefined;
  if (dentro(n, 'w:txbxContent').length > 0) avisa(l, 'cuadros');
  if (numero !== undefined) {
    const idDatos = atributo(ole, 'r:id');
    const partes = [idDatos, idDibujo].map((id) => l.rels.get(id ?? '')?.destino);
    const { latex, problemas } = hazUnaVez(l, `formula ${partes.join(' ')}`, () =>
      formula(parte(l, idDatos), parte(l, idDibujo)),
    );
    if (latex && problemas.length === 0) {
      l.cuenta.mathtypeFormulas++;
      return texHTML(latex);
    }
    l.problemas.push(`ecuación de MathType ${numero}: ${problemas.join('; ')}`);
  }
  if (!datos && ole) avisaObjeto(l, programa);
  const dibujo = datos ? imagen(l, idDibujo, medidasVml(dentro(n, 'v:shape')[0])) : null;
  if (dibujo) {
    if (numero === undefined) l.cuenta.imagenes++;
    imagenes.push(numero === undefined ? dibujo : { ...dibujo, mathtype: true, numero });
  }
  return numero === undefined ? '' : marca(numero, dibujo);
}
