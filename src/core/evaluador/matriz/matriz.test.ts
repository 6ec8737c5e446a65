import { test } from 'vitest';
import { compruebaHoja } from '../hoja.prueba';

test.each([
  [
    'a system with its inverse',
    `A := [2, 1, -1; -3, -1, 2; -2, 1, 2]
     b := [8; -11; -3]
     det(A) = ⟶ -1
     rank(A) = ⟶ 3
     inv(A)*b = ⟶ [2; 3; -1]
     A^2*A^(-2) = ⟶ [1, 0, 0; 0, 1, 0; 0, 0, 1]
     A[2, 1] = ⟶ -3
     A[2] = ⟶ [-3, -1, 2]
     b[4] ⟶ ✗ Índice 4 fuera de rango (1…3)
     resolver([2, 1; 1, 3], [3; 5]) = ⟶ [0.8; 1.4]
     resolver([9, -2, -1, 0; -6, 0, 0, 0; 6, 3, 0, 7; -9, 10, 0, 0], [1; 0; 3; 0]) = ⟶ [0; 0; -1; 0.428571]
     inv([1, -2, 2; -2, 0, 0; 1, 2, -3]) = ⟶ [0, -0.5, 0; -1.5, -1.25, -1; -1, -1, -1]
     2*[3 + (4 - 1)] + [2 + 1]^2 = ⟶ 21
     sqrt([3 + 1]) + 2^[3] = ⟶ 10
     [5 m] = ⟶ [5 m]
     det([2 unidad_kohm, 1 unidad_ohm; 1 unidad_ohm, 3 unidad_ohm]) = ⟶ 5999 Ω²
     inv([-76, -52, -4, 64; 181, 184, 35, 47; -40, 65, 37, 4; -29, 31, 20, 81]) ⟶ ✗ no tiene inversa
     N := [7, 7, -4; -7, 1, -2; -8, 1, 1]
     N*inv(N) = ⟶ [1, 0, 0; 0, 1, 0; 0, 0, 1]
     M := [2, 1; 1, 3]
     w := [3; 5]
     resolver(M, w) = ⟶ [0.8; 1.4]
     P := [1, 1; 0 unidad_m, 4 unidad_m]
     F := [100 unidad_N; 120 unidad_N*unidad_m]
     resolver(P, F) = ⟶ [70 N; 30 N]
     resolver([2, 1; 1, 3], [3; 5; 1]) ⟶ ✗ 2 ecuaciones y 3 término(s)`,
  ],
  [
    'units go by row and column',
    `inv([1 ohm, 0 ohm; 0 ohm, 2 ohm]) = ⟶ [1 S, 0 S; 0 S, 0.5 S]
     det([3 km, 0; 0, 4 km]) = ⟶ 12 km²
     det([1 S, 0; 0, 1 S]) = ⟶ 1 S²
     det([1 ohm, 2 ohm; 2 ohm, 4 ohm]) = ⟶ 0
     inv([1 m, 1 s; 1 kg, 1 A]) ⟶ ✗ La celda (2, 2)
     [3 N, 4 m] = ⟶ [3 N; 4 m] ⚠ no son de la misma magnitud`,
  ],
  [
    'matrices that differ only in scale are not singular',
    `inv([1e9, 0; 0, 1e9])*1e9 = ⟶ [1, 0; 0, 1]
     rank([1, 1e-12; 1, 2e-12]) = ⟶ 2
     det([1e9, 0; 0, 1e-9]) = ⟶ 1
     eigen([0.3, 0.2; -0.2, -0.1]) = ⟶ [0.1; 0.1]
     eigen([0, -1; 1, 0]) ⟶ ✗ 0 ± 1 i
     inv([1, 2; 2, 4]) ⟶ ✗ no tiene inversa`,
  ],
  [
    'whole numbers are worked out without rounding',
    `A := [1, 1; 1, 0]
     det(A^38) = ⟶ 1
     det(A^45) = ⟶ -1
     rank(A^50) = ⟶ 2
     inv(A^38)*A^39 = ⟶ [1, 1; 1, 0]
     inv(A^45)*A^46 = ⟶ [1, 1; 1, 0]
     39088169*14930352 - 24157817^2 = ⟶ -1
     rref(A^50) = ⟶ [1, 0; 0, 1]
     resolver(A^50, A^51*[1; 2]) = ⟶ [3; 1]
     eigen(A^38)*1e9 = ⟶ [8.74038×10^16; 11.4411]
     inv([100000, 100001; 100003, 100004]) = ⟶ [-33334.7, 33333.7; 33334.3, -33333.3] ⚠ exacta, pero
     det(A^90) = ⟶ 0 ⚠ NINGUNA de las cifras
     rank(A^90) = ⟶ 1 ⚠ su rango puede ser mayor
     det([1e20, 2e20; 2e20, 4e20]) = ⟶ 0
     rank([1e20, 2e20; 2e20, 4e20]) = ⟶ 1`,
  ],
  [
    'derived matrices',
    `adj([1, 2; 3, 4]) = ⟶ [4, -2; -3, 1]
     cofactores([1, 2; 3, 4]) = ⟶ [4, -3; -2, 1]
     menor([1, 2; 3, 4], 1, 1) = ⟶ 4
     menor([1, 2; 3, 4], 0, 1) ⟶ ✗ van de 1 a 2 (llegaron 0 y 1)
     rref([1, 2, 3; 4, 5, 6; 7, 8, 9]) = ⟶ [1, 0, -1; 0, 1, 2; 0, 0, 0]
     rref([1e12, 0, 1; 0, 1e-6, 1e-6]) = ⟶ [1, 0, 1×10^-12; 0, 1, 1]`,
  ],
  [
    'vectors of physics',
    `F := [3 N, 4 N]
     d := [2 m, 0 m]
     F*d = ⟶ 6 J
     norm(F) = ⟶ 5 N
     norm([0 N*m, 8 N*m]) = ⟶ 8 N·m
     [0, 2 m, 0] × [3 N, 0, 0] = ⟶ [0 N·m; 0 N·m; -6 N·m]
     cross([3, 4], [1, 2]) = ⟶ 2
     cross([3, 4], [1, 2, 3]) ⟶ ✗ el del plano con z = 0
     angulo([1, 0], [0, 1]) = deg ⟶ 90°
     angulo([1, 3], [2, 6]) = ⟶ 0 rad
     angulo([3, 4, 0]) = deg ⟶ 53.1301°
     angulo([0, -1]) = deg ⟶ 270°
     proy([2, 3], [1, 0]) = ⟶ [2; 0]
     u := transpose(F)
     F*transpose(F) = ⟶ [9 N², 12 N²; 12 N², 16 N²]
     F*u = ⟶ 25 N²
     u*F = ⟶ 25 N²
     2/[1, 2] ⟶ ✗ No se puede dividir`,
  ],
  [
    'complex matrices',
    `Y := [2 + i, -1; -1, 3]
     det(Y) = ⟶ 5 + 3i
     Y*inv(Y) = ⟶ [1, 0; 0, 1]
     resolver(Y, [1, 0])[2] = ⟶ 0.147059 - 0.0882353i`,
  ],
])('%s', (_que, lineas) => compruebaHoja(lineas));
