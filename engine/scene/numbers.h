#pragma once

namespace engine {

/// To the nearest whole number; halves go to the even neighbour: 0.5 to 0, 1.5 to 2.
double Round(double number);
int RoundToWhole(double number);
/// Rounds towards zero. Too large a number becomes the largest int, and NaN becomes 0.
int ToWhole(double number);

}
