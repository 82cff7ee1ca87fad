#include "random.h"
#include <chrono>
#include <cmath>

namespace engine {

static uint64_t state = uint64_t(std::chrono::system_clock::now().time_since_epoch().count());

void Random::Seed(uint64_t seed) { state = seed; }

uint64_t Random::Bits() // splitmix64
{
    uint64_t bits = state += 0x9E3779B97F4A7C15ull;
    bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9ull;
    bits = (bits ^ bits >> 27) * 0x94D049BB133111EBull;
    return bits ^ bits >> 31;
}

int Random::Whole(int from, int below)
{
    if (from == below)
        return from;
    const int64_t count = int64_t(below) - from;
    const int64_t drawn = int64_t((Bits() >> 32) * uint64_t(std::abs(count)) >> 32);
    return int(from + (count < 0 ? -drawn : drawn));
}
float Random::Number(float a, float b) { return a + (b - a) * (float(Bits() >> 40) / float((1 << 24) - 1)); }

Point Random::InDisc(float radius)
{
    for (;;)
        if (const Point p{Number(-1, 1), Number(-1, 1)}; Dot(p, p) <= 1)
            return p * radius;
}
Point3 Random::InBall(float radius)
{
    for (;;)
        if (const Point3 p{Number(-1, 1), Number(-1, 1), Number(-1, 1)}; Dot(p, p) <= 1)
            return p * radius;
}

/// This is Perlin noise: each corner of a grid has a random slope, and between the corners the slopes are mixed
/// smoothly.
float Random::Noise(float x, float y)
{
    const float left = std::floor(x), bottom = std::floor(y);
    const auto slope = [&](float cornerX, float cornerY) {
        uint32_t hash = uint32_t(int64_t(cornerX)) * 0x9E3779B1u ^ uint32_t(int64_t(cornerY)) * 0x85EBCA77u;
        hash = (hash ^ hash >> 15) * 0x2C1B3C6Du;
        hash = (hash ^ hash >> 12) * 0x297A2D39u;
        return Dot(DirectionOf(float(hash >> 8) * (360.f / (1 << 24))), Point{x - cornerX, y - cornerY});
    };
    const auto smooth = [](float t) { return t * t * t * (t * (t * 6 - 15) + 10); };
    const float u = smooth(x - left), v = smooth(y - bottom);
    const float mixed = Lerp(Lerp(slope(left, bottom), slope(left + 1, bottom), u),
                             Lerp(slope(left, bottom + 1), slope(left + 1, bottom + 1), u), v);
    return Clamp(0.5f + mixed * 0.7071f, 0, 1);
}

}
