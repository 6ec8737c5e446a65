const ABRE = '([{';
const CIERRA = ')]}';

/** The parts of a text between separators that stand in no parentheses. */
export function parteNivel0(s: string, separadores: string): string[] {
  const partes = [''];
  let hondura = 0;
  for (const c of s) {
    if (ABRE.includes(c)) hondura++;
    else if (CIERRA.includes(c)) hondura--;
    if (hondura === 0 && separadores.includes(c)) partes.push('');
    else partes[partes.length - 1] += c;
  }
  return partes.map((p) => p.trim()).filter(Boolean);
}

/** Where the parenthesis at j closes; −1 when it does not. */
export function cierraParentesis(s: string, j: number): number {
  let hondura = 0;
  for (let i = j; i < s.length; i++) {
    if (s[i] === '(') hondura++;
    else if (s[i] === ')' && --hondura === 0) return i;
  }
  return -1;
}
