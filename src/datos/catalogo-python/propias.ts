import type { FilaPy } from './tipos';

/** Python's own functions. */
export const PROPIAS: readonly FilaPy[] = [
  ['print(valor, …, sep=" ", end="\\n")', 'Escribe los valores en la salida de la celda.', 'print("área =", 3 * 4)'],
  ['len(datos)', 'Cuántos elementos tiene una lista, un texto o un diccionario.', 'len([4, 8, 15])'],
  [
    'range(inicio, fin, paso)',
    'Los enteros desde `inicio` hasta **antes** de `fin`. Con un solo número empieza en 0.',
    'list(range(1, 10, 2))',
  ],
  ['sum(datos, inicio=0)', 'La suma de los elementos.', 'sum([1, 2, 3])'],
  ['max(datos)', 'El mayor de una lista o de varios valores.', 'max(3, 8, 5)'],
  ['min(datos)', 'El menor de una lista o de varios valores.', 'min([3, 8, 5])'],
  ['abs(x)', 'El valor absoluto, o el módulo de un complejo.', 'abs(-3.5)'],
  ['round(x, cifras)', 'Redondea; sin `cifras`, a un entero. Las mitades van al par más cercano.', 'round(3.14159, 2)'],
  [
    'pow(base, exponente, módulo)',
    'La potencia, como `base**exponente`. Con módulo, el resto de dividirla.',
    'pow(7, 100, 13)',
  ],
  ['divmod(a, b)', 'El cociente entero y el resto, juntos.', 'divmod(17, 5)'],
  ['int(x)', 'El entero de un número (sin sus decimales) o de un texto.', 'int("42") + int(3.9)'],
  ['float(x)', 'El número decimal de un texto o de otro número. Los decimales llevan punto.', 'float("2.5")'],
  ['complex(real, imaginaria)', 'Un número complejo. También se escribe `3 + 4j`.', 'abs(complex(3, 4))'],
  ['str(x)', 'Convierte en texto.', '"n = " + str(5)'],
  ['bool(x)', '`False` para 0, vacío y `None`; `True` para lo demás.', 'bool([])'],
  ['list(datos)', 'Una lista con los elementos.', 'list("abc")'],
  ['tuple(datos)', 'Una tupla: una lista que no cambia.', 'tuple([1, 2])'],
  ['dict(clave=valor)', 'Un diccionario: valores que se piden por su clave.', 'dict(ana=9, luis=7)["ana"]'],
  ['set(datos)', 'Un conjunto: cada elemento una sola vez.', 'set([1, 2, 2, 3])'],
  ['frozenset(datos)', 'Un conjunto que no cambia.', 'frozenset([1, 2]) | {3}'],
  [
    'sorted(datos, key=None, reverse=False)',
    'Una lista ordenada. `key` dice por qué se ordena.',
    'sorted([3, 1, 2], reverse=True)',
  ],
  ['reversed(datos)', 'Los elementos del último al primero.', 'list(reversed([1, 2, 3]))'],
  [
    'enumerate(datos, start=0)',
    'Cada elemento con su número de orden.',
    'for i, mes in enumerate(["ene", "feb"], 1):\n    print(i, mes)',
  ],
  ['zip(a, b, …)', 'Junta varias listas, elemento a elemento.', 'for x, y in zip([1, 2], [10, 20]):\n    print(x, y)'],
  ['map(función, datos)', 'Aplica una función a cada elemento.', 'list(map(abs, [-1, 2, -3]))'],
  [
    'filter(condición, datos)',
    'Los elementos que cumplen una condición.',
    'list(filter(lambda n: n % 2 == 0, range(7)))',
  ],
  ['all(datos)', '`True` si todos son verdaderos.', 'all(n > 0 for n in [1, 2, 3])'],
  ['any(datos)', '`True` si alguno es verdadero.', 'any(n < 0 for n in [1, -2, 3])'],
  ['type(x)', 'De qué clase es un valor.', 'type(2.5)'],
  ['isinstance(x, clase)', '`True` si el valor es de esa clase.', 'isinstance(3, int)'],
  ['bin(n)', 'Un entero en binario, como texto.', 'bin(10)'],
  ['hex(n)', 'Un entero en hexadecimal, como texto.', 'hex(255)'],
  ['oct(n)', 'Un entero en octal, como texto.', 'oct(8)'],
  ['chr(código)', 'El carácter de un código Unicode.', 'chr(960)'],
  ['ord(carácter)', 'El código Unicode de un carácter.', 'ord("π")'],
  ['format(x, formato)', 'Un valor escrito con un formato.', 'format(3.14159, ".2f")'],
  ['repr(x)', 'Un valor como lo escribiría Python.', 'repr("hola")'],
  ['iter(datos)', 'Un recorrido, para pedir los elementos de uno en uno.', 'next(iter([5, 6]))'],
  [
    'next(recorrido, si_acaba)',
    'El elemento siguiente de un recorrido.',
    'next((n for n in range(100) if n * n > 50), None)',
  ],
  [
    'slice(inicio, fin, paso)',
    'Un trozo de lista, el que se escribe `[inicio:fin:paso]`.',
    '[0, 1, 2, 3, 4][slice(1, 4)]',
  ],
  ['help(cosa)', 'Escribe la ayuda de una función o de un módulo, en inglés.', 'help(len)'],
  ['dir(cosa)', 'Los nombres que tiene un objeto o un módulo.', 'len(dir("texto")) > 0'],
  ['hasattr(cosa, nombre)', '`True` si un objeto tiene ese nombre.', 'hasattr([], "append")'],
  ['getattr(cosa, nombre, si_falta)', 'Lo que un objeto tiene bajo un nombre.', 'getattr(3 + 4j, "imag")'],
  ['callable(cosa)', '`True` si se puede llamar con paréntesis.', 'callable(len)'],
  ['id(cosa)', 'El número que distingue a un objeto de los demás.', 'a = b = []\nid(a) == id(b)'],
  ['hash(cosa)', 'El número con que los diccionarios encuentran una clave.', 'hash(1) == hash(1.0)'],
  ['bytes(datos)', 'Una serie de bytes.', 'bytes([72, 105])'],
];

/** Python's reserved words. */
export const PALABRAS: readonly string[] = (
  'False None True and as assert async await break class continue def del elif else except finally for from global if ' +
  'import in is lambda nonlocal not or pass raise return try while with yield'
).split(' ');
