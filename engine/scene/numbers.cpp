#include "numbers.h"
#include <algorithm>
#include <climits>
#include <cmath>

namespace engine {

double Round(double number) { return std::nearbyint(number); } // halves go to the even neighbour
int RoundToWhole(double number) { return ToWhole(Round(number)); }
int ToWhole(double number)
{
    return std::isnan(number) ? 0 : int(std::clamp(number, double(INT_MIN), double(INT_MAX)));
}

}
