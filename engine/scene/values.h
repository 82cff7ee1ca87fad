#pragma once
#include "describe.h"

namespace engine {

// Types of small values that components hold and data files can set.

/// A short text that costs as little to copy and compare as a number: equal texts are stored only once.
class Name {
public:
    Name() = default;
    Name(std::string_view text);
    Name(const char* text) : Name(std::string_view(text)) {}
    std::string_view Text() const;
    bool FromText(std::string_view text) { return *this = text, true; }
    std::string_view ToText() const { return Text(); }
    bool operator==(const Name&) const = default;
    /// Equal texts have the same number. Never save this number: next time the app runs, it may stand for another text.
    uint32_t Number() const { return _number; }

private:
    uint32_t _number = 0;
};

struct Point3;
struct Point {
    float _x = 0, _y = 0;
    constexpr operator Point3() const;
    DESCRIBE_RECORD(Point, _x, _y)
};
struct Point3 {
    float _x = 0, _y = 0, _z = 0;
    constexpr Point Flat() const { return {_x, _y}; }
    DESCRIBE_RECORD(Point3, _x, _y, _z)
};
constexpr Point::operator Point3() const { return {_x, _y, 0}; }
struct Rectangle {
    float _x = 0, _y = 0, _width = 0, _height = 0;
    DESCRIBE_RECORD(Rectangle, _x, _y, _width, _height)
};

/// Data files can write a colour as "#FFC93C", as "#FFC93C80" (half transparent) or by its name in assets/Colours.txt.
struct Colour {
    float _r = 1, _g = 1, _b = 1, _a = 1;
    bool FromText(std::string_view text);
    std::string ToText() const; // such as "#FFC93CFF"
    DESCRIBE_RECORD(Colour, _r, _g, _b, _a)
};

/// A value that changes over time: a smooth line through some knots. Between two knots it may go higher or lower than
/// both.
class Curve {
public:
    struct Knot {
        float _time = 0, _value = 0;
        DESCRIBE_RECORD(Knot, _time, _value)
    };
    float At(float time) const;
    float End() const { return _knots.empty() ? 0 : _knots.back()._time; }

private:
    friend KindMaker<Curve>;
    std::vector<Knot> _knots;
};
template <>
struct KindMaker<Curve> {
    static constexpr Kind Make()
    {
        static_assert(sizeof(Curve) == sizeof(std::vector<Curve::Knot>));
        return KindMaker<std::vector<Curve::Knot>>::Make();
    }
};

/// Returns the bit that stands for a layer of objects. The first use of a name creates the layer. There can be at most
/// 32 layers.
uint32_t LayerBit(Name layer);

/// A set of layers. Data files write it as "Ground, Player" or "All".
struct LayerMask {
    uint32_t _bits = 0;
    bool FromText(std::string_view names);
    std::string ToText() const;
};

/// A rotation. If you give it as angles, it turns about z first, then x, then y.
struct Turn {
    float _x = 0, _y = 0, _z = 0, _w = 1;
    static Turn ByAngles(Point3 degrees);
    Point3 Angles() const; // each from 0 to 360
};

/// The name of a file in assets/ or a bundle. The file is loaded by whatever shows or plays it.
struct NamedFile {
    Name _file;
    bool FromText(std::string_view name) { return _file.FromText(name); }
    std::string_view ToText() const { return _file.Text(); }
};
struct Picture : NamedFile {
    static constexpr std::string_view Endings = ".png .jpg";
};
struct Sound : NamedFile {
    static constexpr std::string_view Endings = ".mp3 .ogg .wav";
};
struct Font : NamedFile {
    static constexpr std::string_view Endings = ".ttf";
};
struct TextFile : NamedFile {
    static constexpr std::string_view Endings = ".txt .csv";
};

}
