import type { AreaRecetas } from './tipos';

export const FISICA: AreaRecetas = {
  id: 'fisica',
  t: 'Física',
  recetas: [
    {
      t: 'De km/h a m/s',
      d: 'La hoja convierte: escribe tras el «=» la unidad que quieres.',
      hoja: '72km/h=m/s',
      py: 'print(72 * 1000 / 3600)',
      res: '20.0',
    },
    {
      t: 'Caída libre',
      d: 'Lo que tarda en caer desde 20 metros.',
      hoja: 'sqrt(2*20/9.8)=',
      py: `from math import sqrt

print(round(sqrt(2 * 20 / 9.8), 4))`,
      res: '2.0203',
    },
    {
      t: 'Tiro parabólico',
      d: 'Hasta dónde llega a 20 m/s y 45 grados.',
      hoja: '20^2*sen(90º)/9.8=',
      py: `from math import radians, sin

print(round(20**2 * sin(radians(2 * 45)) / 9.8, 4))`,
      res: '40.8163',
    },
    {
      t: 'Energía cinética',
      d: 'Una masa de 1200 kg a 20 m/s.',
      hoja: '1200kg*(20m/s)^2/2=J',
      py: `m, v = 1200, 20
print(m * v**2 / 2)`,
      res: '240000.0',
    },
    {
      t: 'Ley de Ohm',
      d: 'La corriente por una resistencia de 220 Ω con 12 V, en miliamperios.',
      hoja: '12V/(220ohm)=mA',
      py: 'print(round(12 / 220 * 1000, 4))',
      res: '54.5455',
    },
    {
      t: 'Resistencias en paralelo',
      d: 'La equivalente es menor que cualquiera de ellas.',
      hoja: '1/(1/100+1/220+1/330)=',
      py: `resistencias = [100, 220, 330]
print(round(1 / sum(1 / r for r in resistencias), 4))`,
      res: '56.8966',
    },
    {
      t: 'Trayectoria de un tiro',
      d: 'La altura cada medio segundo.',
      py: `from math import radians, sin

v, angulo, g = 20, 45, 9.8
t, y = 0.0, 0.0
while y >= 0:
    print(f'{t:.1f} s  {y:5.2f} m')
    t += 0.5
    y = v * sin(radians(angulo)) * t - g * t**2 / 2`,
      res: `0.0 s   0.00 m
0.5 s   5.85 m
1.0 s   9.24 m
1.5 s  10.19 m
2.0 s   8.68 m
2.5 s   4.73 m`,
    },
    {
      t: 'Periodo de un péndulo',
      d: 'De un metro de largo.',
      hoja: '2pi*sqrt(1/9.8)=',
      py: `from math import pi, sqrt

print(round(2 * pi * sqrt(1 / 9.8), 4))`,
      res: '2.0071',
    },
    {
      t: 'Segunda ley de Newton',
      d: 'La fuerza que acelera un coche.',
      hoja: '1200kg*2.5m/s^2=N',
      py: `masa, aceleracion = 1200, 2.5
print(masa * aceleracion)`,
      res: '3000.0',
    },
    {
      t: 'La gravedad de la Tierra',
      d: 'Sale de su masa y de su radio, que la hoja ya conoce.',
      hoja: 'G*M_T/R_T^2=m/s^2',
      py: `G, M, R = 6.6743e-11, 5.9722e24, 6.371e6
print(round(G * M / R**2, 2))`,
      res: '9.82',
    },
    {
      t: 'Calentar agua',
      d: 'Dos kilos, 80 grados más, en kilojulios.',
      hoja: '2kg*4186J/(kg*K)*80K=kJ',
      py: `masa, calor, grados = 2, 4186, 80
print(masa * calor * grados / 1000)`,
      res: '669.76',
    },
    {
      t: 'Lo que gasta una bombilla',
      d: '60 vatios durante cinco horas, en kWh.',
      hoja: '60W*5h=kWh',
      py: 'print(60 * 5 / 1000)',
      res: '0.3',
    },
    {
      t: 'Longitud de onda',
      d: 'La de la nota la, a 440 Hz, en el aire.',
      hoja: '340m/s/(440Hz)=m',
      py: 'print(round(340 / 440, 4))',
      res: '0.7727',
    },
    {
      t: 'Presión bajo el agua',
      d: 'A diez metros, sin contar la del aire.',
      hoja: '1000kg/m^3*9.8m/s^2*10m=kPa',
      py: `densidad, g, hondo = 1000, 9.8, 10
print(densidad * g * hondo / 1000)`,
      res: '98.0',
    },
  ],
};

export const QUIMICA: AreaRecetas = {
  id: 'quimica',
  t: 'Química',
  recetas: [
    {
      t: 'Masa molar',
      d: 'La del agua, con la tabla periódica al lado.',
      hoja: '2*1.0080+15.999=',
      py: `masas = {'H': 1.0080, 'O': 15.999}
print(round(2 * masas['H'] + masas['O'], 3))`,
      res: '18.015',
    },
    {
      t: 'Moles en una masa',
      d: 'Cuántos moles hay en 36 gramos de agua.',
      hoja: '36g/(18.0153g/mol)=mol',
      py: 'print(round(36 / 18.0153, 4))',
      res: '1.9983',
    },
    {
      t: 'pH',
      d: 'El de una disolución con 0,001 moles de H⁺ por litro.',
      hoja: '-log(0.001)=',
      py: `from math import log10

print(-log10(0.001))`,
      res: '3.0',
    },
    {
      t: 'Gas ideal',
      d: 'El volumen de un mol a 0 °C y una atmósfera, en litros.',
      hoja: '1mol*8.314J/(mol*K)*273.15K/(101325Pa)=L',
      py: `n, R, T, P = 1, 8.314, 273.15, 101325
print(round(n * R * T / P * 1000, 4))`,
      res: '22.4127',
    },
    {
      t: 'Ajustar una reacción',
      d: 'Cuántas moléculas de cada una: C₃H₈ + O₂ → CO₂ + H₂O.',
      py: `from sympy import Matrix, lcm

# filas: C, H, O; columnas: propano, oxígeno, dióxido de carbono, agua
balance = Matrix([[3, 0, -1, 0], [8, 0, 0, -2], [0, 2, -2, -1]])
solucion = balance.nullspace()[0]
print(list(solucion * lcm([n.q for n in solucion])))`,
      res: '[1, 5, 3, 4]',
    },
    {
      t: 'Desintegración radiactiva',
      d: 'Lo que queda de 100 g de carbono 14 tras 10 000 años.',
      hoja: '100*0.5^(10000/5730)=',
      py: 'print(round(100 * 0.5**(10000 / 5730), 4))',
      res: '29.8292',
    },
    {
      t: 'Concentración molar',
      d: 'Medio mol en dos litros.',
      hoja: '0.5mol/(2L)=mol/L',
      py: 'print(0.5 / 2)',
      res: '0.25',
    },
    {
      t: 'Composición en porcentaje',
      d: 'Cuánto oxígeno lleva el agua.',
      hoja: '100*15.999/18.0153=',
      py: `masas = {'H': 1.008, 'O': 15.999}
agua = 2 * masas['H'] + masas['O']
print(round(100 * masas['O'] / agua, 2))`,
      res: '88.81',
    },
  ],
};
