#pragma once

namespace engine {

/// Rounds to the nearest whole number. A half is rounded to the even neighbour: 0.5 becomes 0, 1.5 becomes 2.
double Round(double number);
/// Rounds like Round(), but returns an int.
int RoundToWhole(double number);
/// Rounds towards zero. A number that is too large for an int becomes the largest int, and NaN becomes 0.
int ToWhole(double number);

}
