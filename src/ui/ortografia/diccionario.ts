import type { EstadoDiccionario } from '../../core/ajenos';
import { TORV } from '../../torv';

/** A host that does not answer must not keep the rules waiting. */
const ESPERA = 4000;

const aTiempo = <T>(promesa: Promise<T>): Promise<T | null> =>
  Promise.race([promesa, new Promise<null>((listo) => setTimeout(() => listo(null), ESPERA))]);

/** The words of science: only a page with a dictionary asks for them. */
async function deCiencias(): Promise<Set<string>> {
  try {
    await import('../../datos/vocabulario-ciencias');
  } catch (error) {
    console.error('vocabulario de ciencias', error);
  }
  return new Set(TORV.VocabularioCiencias?.palabras);
}

/** What the host's dictionary knows. Without one, no word is ever wrong. */
export class Vocabulario {
  propias: string[] = [];
  /** The words of science count as known. */
  activo = true;
  private conocidas = new Set<string>();
  private deCiencias = new Set<string>();
  private readonly vistas = new Map<string, boolean>();
  private readonly propuestas = new Map<string, readonly string[]>();

  get hay(): boolean {
    return TORV.Diccionario !== undefined;
  }

  olvida(): void {
    this.vistas.clear();
    this.propuestas.clear();
  }

  async lee(): Promise<void> {
    if (!this.hay) return;
    this.deCiencias = await deCiencias();
    let estado: EstadoDiccionario | null | undefined;
    try {
      estado = await aTiempo(Promise.resolve(TORV.Diccionario?.estado()));
    } catch (error) {
      console.error('diccionario', error);
    }
    if (!estado?.ok) return;
    this.conocidas = new Set(estado.conocidas);
    this.propias = (estado.propias ?? []).toSorted(new Intl.Collator('es').compare);
    this.activo = estado.vocabulario !== false;
  }

  /** Whether a word is wrong; at the beginning of a sentence its capital says nothing. */
  mal(palabra: string, inicio: boolean): boolean {
    const sabe = (p: string): boolean => this.conocidas.has(p) || (this.activo && this.deCiencias.has(p));
    if (sabe(palabra) || (inicio && sabe(palabra.toLowerCase()))) return false;
    let mal = this.vistas.get(palabra);
    if (mal === undefined) {
      mal = TORV.Diccionario?.mal(palabra) ?? false;
      this.vistas.set(palabra, mal);
    }
    return mal;
  }

  sugiere(palabra: string): readonly string[] {
    const dichas = this.propuestas.get(palabra) ?? TORV.Diccionario?.sugiere(palabra) ?? [];
    this.propuestas.set(palabra, dichas);
    return dichas;
  }

  /** Adds a word to the user's own; the forms that were stored, or why it could not be. */
  async anade(palabra: string, inicio: boolean): Promise<{ formas: string[] } | { error: string }> {
    try {
      const dicho = await aTiempo(Promise.resolve(TORV.Diccionario?.anade(palabra, inicio)));
      if (!dicho?.ok) return { error: dicho?.error ?? '' };
      const formas = dicho.formas?.length ? dicho.formas : [palabra];
      for (const forma of formas) {
        this.conocidas.add(forma);
        this.vistas.delete(forma);
      }
      await this.lee();
      return { formas };
    } catch (error) {
      return { error: error instanceof Error ? error.message : '' };
    }
  }

  private async cambia(hace: () => unknown): Promise<void> {
    try {
      await aTiempo(Promise.resolve(hace()));
    } catch (error) {
      console.error('diccionario', error);
    }
    await this.lee();
    this.olvida();
  }

  quita(palabra: string): Promise<void> {
    return this.cambia(() => TORV.Diccionario?.quita(palabra));
  }

  ciencias(on: boolean): Promise<void> {
    return this.cambia(() => TORV.Diccionario?.vocabulario(on));
  }
}
