import type { ProgramaGuardado } from './tipos';

export const ARITMETICA: ProgramaGuardado[] = [
  {
    titulo: 'Sumar del 1 al n',
    d: 'Suma 1 + 2 + 3 + … hasta el número que digas.',
    nivel: 1,
    nombre: 'sumaHasta',
    params: ['n'],
    codigo: `S := 0
para k desde 1 hasta n
  S := S + k
devolver S`,
    prueba: { n: '100' },
  },
  {
    titulo: 'Tabla de multiplicar',
    d: 'Muestra la tabla del 7, renglón a renglón.',
    nivel: 1,
    nombre: 'tablaDel7',
    codigo: `n := 7
para k desde 1 hasta 10
  r := n*k
  mostrar "{n} × {k} = {r}"
devolver r`,
  },
  {
    titulo: 'Factorial',
    d: 'Multiplica 1·2·3·… hasta n.',
    nivel: 1,
    nombre: 'factorialDe',
    params: ['n'],
    codigo: `P := 1
para k desde 2 hasta n
  P := P*k
devolver P`,
    prueba: { n: '10' },
  },
  {
    titulo: '¿Es primo?',
    d: 'Busca un divisor del número; si no lo encuentra, es primo.',
    nivel: 1,
    nombre: 'primoOno',
    params: ['n'],
    codigo: `si n < 2
  devolver "{n} no es primo"
d := 2
mientras d*d <= n
  si n mod d = 0
    devolver "{n} no es primo: se divide entre {d}"
  d := d + 1
devolver "{n} es primo"`,
    prueba: { n: '97' },
  },
  {
    titulo: 'Criba de Eratóstenes',
    d: 'Todos los primos hasta n, tachando los múltiplos de cada uno.',
    nivel: 2,
    nombre: 'criba',
    params: ['n'],
    codigo: `# tachado[k] vale 1 cuando k tiene un divisor
tachado[n] := 0
cuantos := 0
para k desde 2 hasta n
  si tachado[k] = 0
    cuantos := cuantos + 1
    primos[cuantos] := k
    m := k*k
    mientras m <= n
      tachado[m] := 1
      m := m + k
devolver primos`,
    prueba: { n: '50' },
  },
  {
    titulo: 'Máximo común divisor (Euclides)',
    d: 'Divide una y otra vez hasta que el resto es 0.',
    nivel: 1,
    nombre: 'mcdEuclides',
    params: ['a', 'b'],
    codigo: `mientras b > 0
  r := a mod b
  a := b
  b := r
devolver a`,
    prueba: { a: '84', b: '36' },
  },
  {
    titulo: 'Descomponer en factores primos',
    d: 'Escribe el número como producto de primos.',
    nivel: 2,
    nombre: 'factores',
    params: ['n'],
    codigo: `resultado := ""
p := 2
mientras n > 1
  si n mod p = 0
    si resultado = ""
      resultado := "{p}"
    si no
      resultado := "{resultado} · {p}"
    n := n/p
  si no
    p := p + 1
devolver resultado`,
    prueba: { n: '84' },
  },
  {
    titulo: 'Pasar a binario',
    d: 'Los restos de dividir entre 2, del último al primero.',
    nivel: 2,
    nombre: 'binario',
    params: ['n'],
    codigo: `cifras := ""
repetir
  resto := n mod 2
  cifras := "{resto}{cifras}"
  n := floor(n/2)
hasta que n = 0
devolver cifras`,
    prueba: { n: '13' },
  },
  {
    titulo: 'Números perfectos',
    d: 'Un número es perfecto si sus divisores menores que él suman lo mismo que él.',
    nivel: 2,
    nombre: 'perfecto',
    params: ['n'],
    codigo: `suma := 0
para d desde 1 hasta n - 1
  si n mod d = 0
    suma := suma + d
si suma = n
  devolver "{n} es perfecto"
si no, si suma > n
  devolver "{n} es abundante: sus divisores suman {suma}"
si no
  devolver "{n} es deficiente: sus divisores suman {suma}"`,
    prueba: { n: '28' },
  },
];
