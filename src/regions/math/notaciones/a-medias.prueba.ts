const TROZO = /\{,\}|\\(?:[a-zA-Z]+|.)|[^\\]/gsu;
const HUECO = String.raw`\placeholder{}`;

/** What a formula looked like after each of its keys: what its drawing opens is closed, and what is empty is a hole. */
export function aMedias(latex: string): string[] {
  const trozos = latex.match(TROZO) ?? [];
  let k = 0;
  const grupo = (): string[] => {
    while (trozos[k] === ' ') k++;
    if (trozos[k] !== '{') return ['', trozos[k++] ?? ''];
    k++;
    const dentro = fila('}');
    k++;
    return dentro;
  };
  /** What stands there whole comes last. */
  const pieza = (): string[] => {
    const t = trozos[k++]!;
    const con = (abre: string, partes: readonly string[]): string[] => partes.map((p) => `${abre}{${p || HUECO}}`);
    if (t === '^' || t === '_') return con(t, grupo());
    if (t === '\\frac') {
      const [arriba, abajo] = [grupo(), grupo()];
      return [...arriba, ...con(`\\frac{${arriba.at(-1)}}`, abajo)];
    }
    if (t === '\\sqrt' && trozos[k] !== '[') return con(t, grupo());
    if (t === '\\left') {
      const abre = trozos[k++]!;
      const dentro = fila('\\right');
      k++;
      const cierra = trozos[k++]!;
      // the field closes what is opened
      return dentro.map((d) => `\\left${abre}${d}\\right${cierra}`);
    }
    if (t === '\\begin') {
      const desde = k - 1;
      while (k < trozos.length && trozos[k] !== '\\end') k++;
      k++;
      grupo();
      return [trozos.slice(desde, k).join('')];
    }
    if (/^\\(?:operatorname|mathrm|text|mathbf|vec|overline|bar|dot|placeholder|sqrt)$/.test(t)) {
      const desde = k - 1;
      if (trozos[k] === '[') while (trozos[k++] !== ']');
      grupo();
      return [trozos.slice(desde, k).join('')];
    }
    return [/^\\[a-zA-Z]/.test(t) && /[a-zA-Z]/.test(trozos[k] ?? '') ? `${t} ` : t];
  };
  const fila = (fin?: string): string[] => {
    const salida = [''];
    while (k < trozos.length && trozos[k] !== fin) {
      const antes = salida.at(-1)!;
      salida.push(...pieza().map((p) => antes + p));
    }
    return salida;
  };
  return [...new Set(fila())].filter(Boolean);
}
