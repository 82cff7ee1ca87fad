#pragma once
#include "space.h"

namespace engine {

/// The only source of random numbers. Tests seed it.
class Random {
public:
    static int Whole(int from, int below);         // never `below` itself, unless both are equal
    static float Number(float a = 0, float b = 1); // both ends included, in any order
    static bool Chance(float part) { return Number() < part; }
    static Point InDisc(float radius = 1);
    static Point3 InBall(float radius = 1);
    static float Noise(float x, float y = 0); // 0 to 1, smooth, always the same at one place
    static void Seed(uint64_t seed);
    static uint64_t Bits();
};

}
