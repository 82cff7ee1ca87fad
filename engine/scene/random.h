#pragma once
#include "space.h"

namespace engine {

/// The app takes all its random numbers from here. Tests call Seed() to get the same numbers each time.
class Random {
public:
    static int Whole(int from, int below);         // `below` itself is never returned, unless it equals `from`
    static float Number(float a = 0, float b = 1); // between a and b, both included; a may be the larger one
    static bool Chance(float part) { return Number() < part; }
    static Point InDisc(float radius = 1);
    static Point3 InBall(float radius = 1);
    /// Returns a number from 0 to 1 that changes smoothly with x and y. It is always the same for the same x and y.
    static float Noise(float x, float y = 0);
    static void Seed(uint64_t seed);
    static uint64_t Bits();
};

}
