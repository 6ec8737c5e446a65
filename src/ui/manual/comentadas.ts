/** The sheets of worked examples; each shows a part of `datos/ejemplos-comentados`. */
export const COMENTADAS = [
  {
    parte: '01',
    id: 'comentados-numeros',
    icono: 'fa-solid fa-calculator',
    nombre: 'Ejemplos comentados: números, unidades, trigonometría y complejos',
    corto: 'Números, unidades, trigonometría y complejos',
    resumen:
      'Fracciones exactas, potencias y logaritmos, física con unidades, triángulos y ondas, forma polar y raíces de la unidad',
  },
  {
    parte: '02',
    id: 'comentados-algebra',
    icono: 'fa-solid fa-square-root-variable',
    nombre: 'Ejemplos comentados: álgebra, ecuaciones y funciones',
    corto: 'Álgebra, ecuaciones y funciones',
    resumen:
      'Factorizar, ecuaciones con soluciones extrañas, sistemas, inversa y composición, una parábola con tres deslizadores',
  },
  {
    parte: '03',
    id: 'comentados-calculo',
    icono: 'fa-solid fa-chart-area',
    nombre: 'Ejemplos comentados: cálculo',
    corto: 'Cálculo',
    resumen:
      'Límites, la recta tangente, la caja de mayor volumen, integrales, sumas de Riemann y series; y además vectores en el plano y el espacio, circuitos de continua y alterna y ecuaciones diferenciales',
  },
  {
    parte: '04',
    id: 'comentados-edo',
    icono: 'fa-solid fa-wave-square',
    nombre: 'Ejemplos comentados: ecuaciones diferenciales y Laplace',
    corto: 'Ecuaciones diferenciales y Laplace',
    resumen:
      'Población, enfriamiento, circuitos, osciladores y resonancia, Laplace y Fourier, Euler contra Runge-Kutta',
  },
  {
    parte: '05',
    id: 'comentados-lineal',
    icono: 'fa-solid fa-table-cells',
    nombre: 'Ejemplos comentados: álgebra lineal, estadística y probabilidad',
    corto: 'Álgebra lineal, estadística y probabilidad',
    resumen:
      'Matrices con sus pasos, Rouché-Frobenius, valores propios, Markov, regresión, binomial y normal con controles',
  },
  {
    parte: '06',
    id: 'comentados-graficas',
    icono: 'fa-solid fa-sliders',
    nombre: 'Ejemplos comentados: gráficas, controles y programación',
    corto: 'Gráficas, controles y programación',
    resumen:
      'Curvas paramétricas, polares, implícitas y en 3D, controles que mueven ondas y proyectiles, y once programas que se usan en la hoja',
  },
] as const;
