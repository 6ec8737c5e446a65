import type { Lugar } from '../../../core/ajenos';
import { aclara, BLANCO, contraste, NEGRO, OSCURO, oscurece, UMBRAL, valida } from './color';
import { POR_ID } from './registro';

/** What lies behind the text of a design. */
export const fondosBajoTexto = (id: string, color: unknown, lugar: Lugar): string[] =>
  POR_ID.get(id)
    ?.fondos(valida(color), lugar === 'pie' ? 'pie' : 'enc')
    .map(valida) ?? [BLANCO];

const peor = (tinta: string, fondos: readonly string[]): number =>
  Math.min(...fondos.map((fondo) => contraste(tinta, fondo)));

/** The ink that stays readable over a design, the same for header and footer. */
export function tinta(id: string, color: unknown): string {
  const diseno = POR_ID.get(id);
  if (!diseno) return OSCURO;
  const fondos = [...fondosBajoTexto(id, color, 'enc'), ...fondosBajoTexto(id, color, 'pie')];
  const seLee = (c: string): boolean => peor(c, fondos) >= UMBRAL;
  const preferidas = diseno.tintas(valida(color)).map(valida);
  const buena = preferidas.find(seLee);
  if (buena) return buena;
  const primera = preferidas[0] ?? OSCURO;
  for (let k = 1; k <= 10; k++) {
    const otra = [oscurece(primera, k / 10), aclara(primera, k / 10)].find(seLee);
    if (otra) return otra;
  }
  return peor(NEGRO, fondos) >= peor(BLANCO, fondos) ? NEGRO : BLANCO;
}

/** The background on which the ink reads worst; null over bare paper. */
export function fondoBajoTexto(id: string, color: unknown, lugar: Lugar): string | null {
  const fondos = fondosBajoTexto(id, color, lugar);
  if (fondos.every((fondo) => fondo === BLANCO)) return null;
  const escrita = tinta(id, color);
  const razones = fondos.map((fondo) => contraste(escrita, fondo));
  return fondos[razones.indexOf(Math.min(...razones))]!;
}
