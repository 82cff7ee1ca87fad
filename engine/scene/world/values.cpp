#include "engine/scene/data.h"
#include "engine/scene/knots.h"
#include "engine/scene/world.h"
#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <deque>
#include <fstream>
#include <unordered_map>

namespace engine {

// ---- names ----

static std::deque<std::string>& NameTexts()
{
    static std::deque<std::string> texts{""};
    return texts;
}
Name::Name(std::string_view text)
{
    static std::unordered_map<std::string_view, uint32_t> numbers;
    if (text.empty())
        return;
    if (const auto known = numbers.find(text); known != numbers.end()) {
        _number = known->second;
        return;
    }
    _number = NameTexts().size();
    numbers.emplace(NameTexts().emplace_back(text), _number);
}
std::string_view Name::Text() const { return NameTexts()[_number]; }

// ---- layers ----

static std::vector<Name> layers;

uint32_t LayerBit(Name layer)
{
    for (size_t i = 0; i < layers.size(); ++i)
        if (layers[i] == layer)
            return 1u << i;
    if (layers.size() == 32)
        return LogError("more than 32 layers"), 0;
    layers.push_back(layer);
    return 1u << (layers.size() - 1);
}

bool LayerMask::FromText(std::string_view names)
{
    _bits = 0;
    while (!names.empty()) {
        const std::string_view name = names.substr(0, names.find(','));
        _bits |= name == "All" ? ~0u : LayerBit(name);
        names.remove_prefix(std::min(names.size(), name.size() + 1));
        names.remove_prefix(std::min(names.size(), names.find_first_not_of(' ')));
    }
    return true;
}

std::string LayerMask::ToText() const
{
    std::string names;
    for (size_t i = 0; i < layers.size() && _bits != ~0u; ++i)
        if (_bits >> i & 1)
            names += (names.empty() ? "" : ", ") + std::string(layers[i].Text());
    return _bits == ~0u ? "All" : names;
}

// ---- colours ----

/// assets/Colours.txt: one "Sun #FFC93C" a line
static const std::unordered_map<std::string, std::string>& Palette()
{
    static const auto palette = [] {
        std::unordered_map<std::string, std::string> read;
        std::ifstream file(AssetPath("Colours.txt"));
        for (std::string name, value; file >> name >> value;)
            read[name] = value;
        return read;
    }();
    return palette;
}

bool Colour::FromText(std::string_view text)
{
    if (!text.starts_with('#')) {
        const auto named = Palette().find(std::string(text));
        return named != Palette().end() && named->second.starts_with('#') && FromText(named->second);
    }
    const std::string digits(text.substr(1));
    char* end = nullptr;
    uint32_t value = std::strtoul(digits.c_str(), &end, 16);
    if (*end || (digits.size() != 6 && digits.size() != 8))
        return false;
    if (digits.size() == 6)
        value = value << 8 | 255;
    const auto part = [value](int shift) { return float(value >> shift & 255) / 255; };
    _r = part(24), _g = part(16), _b = part(8), _a = part(0);
    return true;
}

std::string Colour::ToText() const
{
    std::string text = "#";
    for (const float part : {_r, _g, _b, _a}) {
        const int value = int(std::lround(std::clamp(part, 0.f, 1.f) * 255));
        text += {"0123456789ABCDEF"[value / 16], "0123456789ABCDEF"[value % 16]};
    }
    return text;
}

// ---- curves ----

float Curve::At(float time) const { return CurveAt(_knots, time); }

float CurveAt(std::span<const Curve::Knot> knots, float time)
{
    using Knot = Curve::Knot;
    if (knots.empty())
        return 0;
    size_t next = 0;
    while (next < knots.size() && knots[next]._time <= time)
        ++next;
    if (next == 0 || next == knots.size())
        return knots[next ? next - 1 : 0]._value;
    // The slope at a knot depends on the knots beside it. Between two knots with the same value the curve is flat: an
    // opacity of 0, for example, stays exactly 0.
    const auto slope = [knots](size_t i) {
        const Knot& before = knots[i ? i - 1 : 0];
        const Knot& after = knots[std::min(i + 1, knots.size() - 1)];
        const bool rests =
            (i > 0 && before._value == knots[i]._value) || (i + 1 < knots.size() && after._value == knots[i]._value);
        return rests ? 0 : (after._value - before._value) / (after._time - before._time);
    };
    const Knot &a = knots[next - 1], &b = knots[next];
    const float length = b._time - a._time, t = (time - a._time) / length, u = 1 - t;
    return a._value * u * u * (1 + 2 * t) + b._value * t * t * (1 + 2 * u) +
           length * t * u * (slope(next - 1) * u - slope(next) * t);
}

}
