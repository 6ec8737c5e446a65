/** What a translated program may need beside itself; each behaves as the sheet does. */
export const AYUDAS = {
  normaliza: {
    usa: ['unicodedata'],
    py: `def normaliza(x):
    """Al comparar textos no cuentan las mayúsculas ni las tildes."""
    letras = unicodedata.normalize("NFD", str(x).strip())
    return "".join(c for c in letras if not unicodedata.combining(c)).lower()`,
  },
  pon: {
    usa: [],
    py: `def pon(v, i, x):
    """v[i] := x, contando desde 1; si el vector es corto, crece con ceros."""
    v.extend([0] * (int(i) - len(v)))
    v[int(i) - 1] = x`,
  },
  pon2: {
    usa: [],
    py: `def pon2(M, i, j, x):
    """M[i, j] := x, contando desde 1; si la matriz es pequeña, crece con ceros."""
    columnas = max([int(j)] + [len(fila) for fila in M])
    M.extend([] for _ in range(int(i) - len(M)))
    for fila in M:
        fila.extend([0] * (columnas - len(fila)))
    M[int(i) - 1][int(j) - 1] = x`,
  },
  rango: {
    usa: ['math'],
    py: `def rango(a, b, p=1):
    """De a hasta b, los dos incluidos, de p en p; también con decimales."""
    for i in range(math.floor((b - a) / p + 1e-9) + 1):
        x = a + i * p
        yield int(x) if x == int(x) else x`,
  },
  cada: {
    usa: [],
    py: `def cada(f, a, b):
    """La misma cuenta con cada elemento: Python no suma ni multiplica listas como vectores."""
    if isinstance(a, list) and isinstance(b, list):
        return [cada(f, x, y) for x, y in zip(a, b, strict=True)]
    if isinstance(a, list):
        return [cada(f, x, b) for x in a]
    if isinstance(b, list):
        return [cada(f, a, y) for y in b]
    return f(a, b)`,
  },
} satisfies Record<string, { usa: readonly string[]; py: string }>;

/**
 * The satisfies above checks the shape of each entry without widening the keys, so this is the
 * union of the keys of AYUDAS and a misspelt name does not compile. Estado.usa records such a key
 * and gives it back, and the translators write it straight into the Python text as the function
 * they call. A key must therefore equal the name behind def in its own py: usa('pon') leads to a
 * call of pon, which needs def pon. Modules that this text calls belong in its usa list.
 */
export type Ayuda = keyof typeof AYUDAS;
