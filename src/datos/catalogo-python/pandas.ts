/*
 * Lists pandas functions as rows of signature, Spanish description and Python example. Signatures
 * leave out the module alias, because `entradas` can prefix it and also cuts the signature at its
 * first parenthesis to get the name to insert. The examples do write `pd.`, so they run only where
 * that name is already bound. Rows that need a table to work on put the shared `TABLA` text in
 * front of their own code.
 */
import type { FilaPy } from './tipos';

/**
 * The closing newline is needed: rows append their own code straight after this text, and without
 * it both statements would share one line and fail to parse. Changing a value changes several
 * results. For instance `tabla["nota"] > 7` keeps Ana (9) and Eva (8), and the mean per course is
 * 8.5 for A and 6 for B.
 */
const TABLA = 'tabla = pd.DataFrame({"nombre": ["Ana", "Luis", "Eva"], "curso": ["A", "B", "A"], "nota": [9, 6, 8]})\n';

/**
 * Escapes work at two levels: `\n` breaks the Python code into lines, while `\\n` reaches Python
 * as an escape inside its own string, as the CSV text needs. Bins in `cut` include their right
 * edge, so 3 and 5 fall in "bajo" and 9 in "alto".
 */
export const PANDAS: readonly FilaPy[] = [
  [
    'DataFrame(datos)',
    'Una tabla; cada clave del diccionario es una columna. Tiene `.head()`, `.describe()`, `.groupby()`, `.sort_values()`, `.plot()`…',
    `${TABLA}tabla[tabla["nota"] > 7]`,
  ],
  ['Series(datos, index)', 'Una columna de datos con sus etiquetas.', 'pd.Series([3, 5], index=["a", "b"])'],
  [
    'read_csv(archivo, sep=",")',
    'Lee una tabla de un archivo CSV o de un texto con `io.StringIO`.',
    'import io\npd.read_csv(io.StringIO("x,y\\n1,2\\n3,4"))',
  ],
  [
    'read_json(archivo)',
    'Lee una tabla en formato JSON.',
    'import io\npd.read_json(io.StringIO(\'[{"x": 1}, {"x": 2}]\'))',
  ],
  [
    'concat([a, b])',
    'Une tablas, una debajo de otra; con `axis=1`, una al lado de otra.',
    `${TABLA}pd.concat([tabla, tabla])`,
  ],
  [
    'merge(a, b, on=columna)',
    'Junta dos tablas por una columna común.',
    `${TABLA}aulas = pd.DataFrame({"curso": ["A", "B"], "aula": [12, 14]})\npd.merge(tabla, aulas, on="curso")`,
  ],
  [
    'pivot_table(tabla, values, index, columns)',
    'Resume una tabla por grupos.',
    `${TABLA}pd.pivot_table(tabla, values="nota", index="curso", aggfunc="mean")`,
  ],
  [
    'crosstab(filas, columnas)',
    'Cuántas veces coincide cada pareja de valores.',
    `${TABLA}pd.crosstab(tabla["curso"], tabla["nota"] > 7)`,
  ],
  [
    'cut(datos, bins, labels)',
    'Reparte los números en clases.',
    'pd.cut([3, 5, 9], bins=[0, 5, 7, 10], labels=["bajo", "medio", "alto"])',
  ],
  ['qcut(datos, q)', 'Reparte los números en clases con igual cantidad de datos.', 'pd.qcut([1, 2, 3, 4], 2)'],
  ['to_datetime(textos)', 'Convierte textos en fechas.', 'pd.to_datetime(["2025-01-15", "2025-02-01"])'],
  [
    'to_numeric(textos, errors)',
    'Convierte textos en números; con `errors="coerce"` lo que no se entiende queda vacío.',
    'pd.to_numeric(pd.Series(["3", "x"]), errors="coerce")',
  ],
  ['date_range(inicio, periods, freq)', 'Una serie de fechas.', 'pd.date_range("2025-01-01", periods=3, freq="D")'],
  ['Timestamp(texto)', 'Una fecha.', 'pd.Timestamp("2025-03-01").day_name()'],
  ['Timedelta(texto)', 'Un tiempo entre dos fechas.', 'pd.Timestamp("2025-03-01") + pd.Timedelta("30 days")'],
  ['get_dummies(columna)', 'Una columna de ceros y unos por cada valor.', 'pd.get_dummies(["sí", "no", "sí"])'],
  ['isna(datos)', 'Qué datos faltan.', 'pd.isna(pd.Series([1, None]))'],
  ['notna(datos)', 'Qué datos no faltan.', 'pd.notna(pd.Series([1, None]))'],
  ['unique(datos)', 'Los valores distintos.', 'pd.unique(pd.Series([3, 1, 3]))'],
  [
    'melt(tabla, id_vars)',
    'Pasa las columnas a filas.',
    'pd.melt(pd.DataFrame({"n": ["Ana"], "t1": [8], "t2": [9]}), id_vars="n")',
  ],
  [
    'option_context(opción, valor)',
    'Cómo se escriben las tablas, mientras dura un bloque `with`.',
    `${TABLA}with pd.option_context("display.max_rows", 2):\n    print(tabla)`,
  ],
];
