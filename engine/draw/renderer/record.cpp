#include "record.h"
#include <algorithm>
#include <cmath>
#include <cstring>

namespace engine {

uint32_t BytesOf(const Colour& colour)
{
    const auto byte = [](float part) { return uint32_t(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f); };
    return byte(colour._r) | byte(colour._g) << 8 | byte(colour._b) << 16 | byte(colour._a) << 24;
}

static uint32_t Half(float value) // without tiny or infinite numbers, which don't occur here
{
    uint32_t bits;
    std::memcpy(&bits, &value, 4);
    const uint32_t sign = bits >> 16 & 0x8000;
    const int exponent = int(bits >> 23 & 255) - 112;
    if (exponent <= 0)
        return sign;
    if (exponent > 30)
        return sign | 0x7BFF;
    return sign | ((uint32_t(exponent) << 10 | (bits >> 13 & 1023)) + (bits >> 12 & 1));
}
static float FromHalf(uint32_t half)
{
    if (!(half & 0x7C00))
        return 0;
    const uint32_t bits = (half & 0x8000) << 16 | ((half & 0x7FFF) + (112 << 10)) << 13;
    float value;
    std::memcpy(&value, &bits, 4);
    return value;
}
uint32_t Halves(float a, float b) { return Half(a) | Half(b) << 16; }
float LowHalf(uint32_t halves) { return FromHalf(halves & 0xFFFF); }
float HighHalf(uint32_t halves) { return FromHalf(halves >> 16); }

static uint32_t Tinted(uint32_t colour, const uint32_t (&tint)[4])
{
    uint32_t result = 0;
    for (int i = 0; i < 4; ++i)
        result |= std::min(((colour >> i * 8 & 255) * tint[i] + 128) >> 8, 255u) << i * 8;
    return result;
}

void Tint(const Record& own, const Colour& tint, uint32_t mask, Record& result)
{
    result._what = own._what;
    result._mask = mask;
    std::copy_n(own._cornerTexels, 8, result._cornerTexels);
    const uint32_t kind = own._what & 7;
    const bool hasEdge = kind < Record::Line;
    if (hasEdge) {
        result._halfWidth = own._halfWidth;
        result._halfHeight = own._halfHeight;
    }
    const bool keepsColour = own._what & Record::OwnColour;
    const auto part = [](float value) { return uint32_t(std::clamp(value, 0.0f, 255.0f) * 256 + 0.5f); };
    const uint32_t parts[4] = {keepsColour ? 256 : part(tint._r), keepsColour ? 256 : part(tint._g),
                               keepsColour ? 256 : part(tint._b), part(tint._a)};
    const bool isPlain = parts[0] == 256 && parts[1] == 256 && parts[2] == 256 && parts[3] == 256;
    result._low = isPlain ? own._low : Tinted(own._low, parts);
    result._high = isPlain ? own._high : Tinted(own._high, parts);
    if (hasEdge)
        result._edge = isPlain ? own._edge : Tinted(own._edge, parts);
}

static void PutLineInWorld(const Record& own, const Matrix& place, Record& result)
{
    result._a = place * own._a;
    result._b = place * own._b;
    result._c = place * own._c;
    result._d = place * own._d;
    if ((own._what & 7) != Record::Line)
        return;
    const float scale = std::sqrt(Length(place._x) * Length(place._y));
    result._radiusBorder = Halves(LowHalf(own._radiusBorder) * scale, HighHalf(own._radiusBorder) * scale);
}

static void PutFacingInWorld(const Record& own, const Matrix& place, Record& result)
{
    const float x = Length(place._x), y = Length(place._y);
    result._a = place * own._a;
    result._b = {own._b._x * x, own._b._y * x, 0};
    result._c = {own._c._x * y, own._c._y * y, 0};
}

void PutOthersInWorld(const Record& own, const Matrix& place, Record& result)
{
    if ((own._what & 7) >= Record::Line)
        return PutLineInWorld(own, place, result);
    if (own._what & Record::Facing)
        return PutFacingInWorld(own, place, result);
    result._a = place * own._a;
    result._b = place.Turned(own._b);
    result._c = place.Turned(own._c);
}

}
