import type { RegionTexto } from '../../core/ajenos';
import type { ServiciosApp } from '../../core/servicios';
import { type Hallazgo, Ortografia, type Sugerencia } from '../../math/textos/ortografia';
import { cambia, type Indice, indice, rangoDe, textos } from '../textos';
import { Vocabulario } from './diccionario';
import { guardaOpciones, leeOpciones, type Opciones } from './opciones';

/** Something that the rules found in a text, or a word that the dictionary does not know. */
export interface AvisoTexto {
  reg: RegionTexto;
  tipo: 'regla' | 'palabra';
  nivel: Hallazgo['nivel'] | 'palabra';
  regla: string;
  a: number;
  b: number;
  texto: string;
  mensaje: string;
  sugerencias: readonly Sugerencia[];
  /** The plain text of the region. */
  contexto: string;
  /** The word begins a sentence. */
  inicio?: boolean;
}

/** The rules read a plain text once: most texts of a sheet are the same as at the last look. */
const leidos = new Map<string, Hallazgo[]>();
const RECUERDA = 2000;

function deReglas(texto: string, normas: boolean): Hallazgo[] {
  const clave = `${normas}${texto}`;
  const antes = leidos.get(clave);
  if (antes) return antes;
  if (leidos.size >= RECUERDA) leidos.clear();
  const hallazgos = Ortografia.revisa(texto, { normas });
  leidos.set(clave, hallazgos);
  return hallazgos;
}

const claveDe = ({ tipo, regla, texto }: AvisoTexto): string =>
  tipo === 'palabra' ? `p:${texto}` : `r:${regla}:${texto}`;

/** What is to be corrected in the texts of a sheet, and what the user has left as it is. */
export class Revision {
  readonly opciones: Opciones = leeOpciones();
  readonly vocabulario = new Vocabulario();
  private readonly omitidas: { reg: RegionTexto; texto: string; rango: Range }[] = [];
  private readonly omitidasTodo = new Set<string>();
  /** Grows with every omission. */
  omisiones = 0;

  constructor(readonly app: ServiciosApp) {}

  ponOpcion(clave: keyof Opciones, on: boolean): void {
    this.opciones[clave] = on;
    guardaOpciones(this.opciones);
  }

  /** What a text has to be corrected, in order. */
  deTexto(reg: RegionTexto, conPalabras: boolean, i: Indice = indice(reg.cuerpo)): AvisoTexto[] {
    const contexto = i.texto;
    const reglas = deReglas(contexto, this.opciones.normas);
    const avisos = reglas.map(
      (h): AvisoTexto => ({ ...h, reg, tipo: 'regla', texto: contexto.slice(h.a, h.b), contexto }),
    );
    if (conPalabras) avisos.push(...this.palabras(reg, contexto, reglas));
    return avisos
      .filter((aviso) => !this.omitidasTodo.has(claveDe(aviso)) && !this.omitida(aviso, i))
      .toSorted((x, y) => x.a - y.a);
  }

  private palabras(reg: RegionTexto, contexto: string, reglas: readonly Hallazgo[]): AvisoTexto[] {
    const { vocabulario } = this;
    return Ortografia.palabras(contexto)
      .filter(({ a, b }) => !reglas.some((h) => h.a < b && h.b > a))
      .filter(({ p, inicio }) => vocabulario.mal(p, inicio))
      .map(({ a, b, p, inicio }) => ({
        reg,
        tipo: 'palabra',
        nivel: 'palabra',
        regla: 'diccionario',
        a,
        b,
        texto: p,
        mensaje: `«${p}» no está en el diccionario.`,
        sugerencias: [],
        contexto,
        inicio,
      }));
  }

  private omitida({ reg, texto, a, b }: AvisoTexto, i: Indice): boolean {
    const iguales = this.omitidas.filter((o) => o.reg === reg && o.texto === texto);
    if (iguales.length === 0) return false;
    const rango = rangoDe(i, a, b);
    const mismo = (o: Range): boolean =>
      o.compareBoundaryPoints(Range.START_TO_START, rango!) === 0 &&
      o.compareBoundaryPoints(Range.END_TO_END, rango!) === 0;
    return !!rango && iguales.some((o) => o.rango.startContainer.isConnected && mismo(o.rango));
  }

  /** What all texts have to be corrected, in reading order. */
  deHoja(): AvisoTexto[] {
    return textos(this.app.doc).flatMap((reg) => this.deTexto(reg, this.vocabulario.hay));
  }

  sugerenciasDe({ tipo, sugerencias, texto, a, b }: AvisoTexto): readonly Sugerencia[] {
    return tipo === 'regla' ? sugerencias : this.vocabulario.sugiere(texto).map((por) => ({ a, b, por, ver: por }));
  }

  /** Leaves one as it is, wherever it moves. */
  omite(aviso: AvisoTexto, rango: Range | null = rangoDe(indice(aviso.reg.cuerpo), aviso.a, aviso.b)): void {
    if (rango) this.omitidas.push({ reg: aviso.reg, texto: aviso.texto, rango: rango.cloneRange() });
    this.omisiones++;
  }

  omiteTodas(aviso: AvisoTexto): void {
    this.omitidasTodo.add(claveDe(aviso));
    this.omisiones++;
  }

  /** Makes changes in one text, as a step; how many could be made. */
  cambia(reg: RegionTexto, cambios: readonly Sugerencia[]): number {
    const i = indice(reg.cuerpo);
    // from the last, so that none moves one that is still to come
    const hechos = cambios
      .toSorted((x, y) => y.a - x.a)
      .filter((s) => Ortografia.cambioSeguro(i.texto, s) && cambia(i, s.a, s.b, s.por));
    if (hechos.length > 0) {
      reg.onInput();
      reg.commitNow();
    }
    return hechos.length;
  }

  /** The same change wherever the sheet has the same fault, as one step. */
  cambiaIguales(lista: readonly AvisoTexto[], aviso: AvisoTexto, s: Sugerencia): number {
    const porRegion = new Map<RegionTexto, Sugerencia[]>();
    for (const otro of lista) {
      if (claveDe(otro) !== claveDe(aviso)) continue;
      const suya = otro === aviso ? s : this.sugerenciasDe(otro).find(({ por }) => por === s.por);
      if (suya) porRegion.set(otro.reg, [...(porRegion.get(otro.reg) ?? []), suya]);
    }
    // what was typed before is a step of its own
    for (const reg of porRegion.keys()) reg.commitNow();
    return this.app.doc.history.batch('Cambiar todo (ortografía)', () =>
      Array.from(porRegion, ([reg, cambios]) => this.cambia(reg, cambios)).reduce((suma, n) => suma + n, 0),
    );
  }
}
