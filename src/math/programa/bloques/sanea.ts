import { nuevaRama, nuevoId, plantilla } from './arbol';
import { MAX_NIVELES } from './mueve';
import { esNombre } from './nombre';
import { esTipo } from './tarjetas';
import type { ArbolPrograma, NodoPrograma, RamaPrograma, TextoCampo, TipoBloque } from './tipos';

const MAX_PARAMS = 12;
const MAX_BLOQUES = 5000;
const MAX_TEXTO = 20_000;

type Crudo = Record<string, unknown>;

const esCrudo = (v: unknown): v is Crudo => typeof v === 'object' && v !== null && !Array.isArray(v);
const texto = (v: unknown): string => (typeof v === 'string' ? v.slice(0, MAX_TEXTO) : '');

function campo(v: unknown): TextoCampo {
  const { txt, tex } = esCrudo(v) ? v : { txt: v };
  return typeof tex === 'string' ? { txt: texto(txt), tex: texto(tex) } : { txt: texto(txt) };
}

const parametros = (v: unknown): string[] =>
  (Array.isArray(v) ? v : [])
    .map((p) => texto(typeof p === 'number' ? String(p) : p).trim())
    .filter(Boolean)
    .slice(0, MAX_PARAMS);

/** One reading of a tree from outside: every id once, every list there, nothing that the engine does not know. */
class Lector {
  private readonly ids = new Set<string>();
  private bloques = 0;
  readonly cortes = new Set<string>();

  private id(v: unknown): string {
    const sirve = typeof v === 'string' && /^[^:]{1,80}$/.test(v) && !this.ids.has(v);
    const id = sirve ? v : nuevoId();
    this.ids.add(id);
    return id;
  }

  cuerpo(v: unknown, nivel: number): NodoPrograma[] {
    if (!Array.isArray(v) || !v.length) return [];
    if (nivel >= MAX_NIVELES) {
      this.cortes.add(`un programa tenía bloques dentro de otros a más de ${MAX_NIVELES} niveles`);
      return [];
    }
    return v.flatMap((nodo) => this.nodo(nodo, nivel) ?? []);
  }

  private nodo(v: unknown, nivel: number): NodoPrograma | null {
    if (!esCrudo(v) || !esTipo(v.t)) {
      this.cortes.add('un programa tenía bloques de un tipo desconocido');
      return null;
    }
    if (++this.bloques > MAX_BLOQUES) {
      this.cortes.add(`un programa tenía más de ${MAX_BLOQUES} bloques`);
      return null;
    }
    return { id: this.id(v.id), t: v.t, ...this.campos(v.t, v, nivel + 1) } as NodoPrograma;
  }

  private opcional(v: unknown, nivel: number): NodoPrograma[] | null {
    return Array.isArray(v) ? this.cuerpo(v, nivel) : null;
  }

  private ramas(v: unknown, nivel: number): RamaPrograma[] {
    const crudas = Array.isArray(v) ? v.filter(esCrudo) : [];
    if (!crudas.length) return [nuevaRama()];
    return crudas.map((r) => ({ id: this.id(r.id), ...campo(r), cuerpo: this.cuerpo(r.cuerpo, nivel) }));
  }

  private campos(t: TipoBloque, v: Crudo, nivel: number): object {
    switch (t) {
      case 'linea':
      case 'devolver':
      case 'mostrar':
        return campo(v);
      case 'romper':
      case 'continuar':
        return {};
      case 'nota':
        return { texto: texto(v.texto) };
      case 'si':
        return { ramas: this.ramas(v.ramas, nivel), sino: this.opcional(v.sino, nivel) };
      case 'segun':
        return { ...campo(v), casos: this.ramas(v.casos, nivel), otro: this.opcional(v.otro, nivel) };
      case 'para':
        return {
          var: texto(v.var) || 'k',
          desde: campo(v.desde),
          hasta: campo(v.hasta),
          paso: v.paso ? campo(v.paso) : null,
          cuerpo: this.cuerpo(v.cuerpo, nivel),
        };
      case 'paracada':
        return { var: texto(v.var) || 'x', en: campo(v.en), cuerpo: this.cuerpo(v.cuerpo, nivel) };
      case 'funcion':
        return {
          nombre: texto(v.nombre),
          params: parametros(v.params),
          doc: texto(v.doc),
          cuerpo: this.cuerpo(v.cuerpo, nivel),
        };
      default:
        return { ...campo(v), cuerpo: this.cuerpo(v.cuerpo, nivel) };
    }
  }
}

/** A sound program out of whatever a file or a paste holds, as a copy of its own; `avisa` is told what was left out. */
export function normaliza(p: unknown, avisa?: (corte: string) => void): ArbolPrograma {
  const v: Crudo = esCrudo(p) && Array.isArray(p.cuerpo) ? p : {};
  const lector = new Lector();
  const cuerpo = lector.cuerpo(v.cuerpo, 0);
  if (avisa) lector.cortes.forEach(avisa);
  return {
    nombre: esNombre(v.nombre) ? v.nombre : '',
    params: parametros(v.params),
    ...(v.funcion === undefined ? {} : { funcion: Boolean(v.funcion) }),
    ...(v.doc === undefined ? {} : { doc: texto(v.doc) }),
    cuerpo: cuerpo.length ? cuerpo : [plantilla('linea')],
  };
}
