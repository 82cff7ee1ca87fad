#include "engine/scene/time.h"
#include "mesh_body.h"
#include <algorithm>
#include <cmath>
#include <map>
#include <tuple>

namespace engine {

// Simple solid forms. Equal ones are made once, so that hundreds of them are one draw call.

namespace {
enum class Form { Box, Ball, Cylinder, Cone, Capsule, Ring, Wedge, Sheet };
using Key = std::tuple<Form, float, float, float, float>;

struct Known {
    Mesh _mesh;
    uint64_t _asked = 0; // the last frame in which somebody asked for it
};
auto& forms = *new std::map<Key, Known>;

Mesh Made(const Key& key, Mesh (*make)(const Key& key))
{
    if (forms.size() > 500 && !forms.contains(key)) // a form that changes its size in each frame would fill the memory
        forms.clear();
    Known& known = forms[key];
    known._asked = Time::FrameNumber();
    if (!known._mesh)
        known._mesh = make(key);
    return known._mesh;
}

struct Maker {
    Mesh::Corners _corners;
    Mesh::Triangles _triangles;

    void Triangle(uint32_t a, uint32_t b, uint32_t c) { _triangles.insert(_triangles.end(), {a, b, c}); }
    /// Joins rows of corners. The front is the side from which columns run to the right and rows up.
    void Grid(int columns, int rows, uint32_t first)
    {
        for (int j = 0; j + 1 < rows; ++j)
            for (int i = 0; i + 1 < columns; ++i) {
                const uint32_t a = first + j * columns + i, b = a + 1, c = a + columns, d = c + 1;
                Triangle(a, c, b);
                Triangle(b, c, d);
            }
    }
    /// A flat face between four corners: lower left, lower right, upper left, upper right.
    void Face(Point3 a, Point3 b, Point3 c, Point3 d)
    {
        const Point3 normal = Direction(Cross(c - a, b - a) + Cross(d - a, b - a)); // two corners may be the same
        const uint32_t first = _corners.size();
        _corners.insert(_corners.end(),
                        {{a, normal, {0, 0}}, {b, normal, {1, 0}}, {c, normal, {0, 1}}, {d, normal, {1, 1}}});
        Grid(2, 2, first);
    }
    Mesh Made() { return Mesh(std::move(_corners), std::move(_triangles)); }
};

// ---- boxes ----

/// Returns where the mesh of a box has corners along one direction, from -half to half. For a box with round edges,
/// there are several near each end.
std::vector<float> Cuts(float half, float round)
{
    if (round <= 0)
        return {-half, half};
    constexpr int Steps = 3;
    std::vector<float> cuts;
    for (int i = Steps; i >= 0; --i)
        cuts.push_back(-(half - round + round * std::tan(i * 0.7853981634f / Steps)));
    for (int i = 0; i <= Steps; ++i)
        cuts.push_back(half - round + round * std::tan(i * 0.7853981634f / Steps));
    return cuts;
}

Mesh MakeBox(const Key& key)
{
    const auto [form, width, height, depth, wanted] = key;
    const Point3 half{width / 2, height / 2, depth / 2};
    const float round = std::min({wanted, half._x, half._y, half._z});
    const Point3 inner = half - Point3{round, round, round};
    Maker maker;
    // Each face has the directions that are right, up and outwards for somebody who looks at it.
    const Point3 faces[6][3] = {{{1, 0, 0}, {0, 1, 0}, {0, 0, -1}}, {{-1, 0, 0}, {0, 1, 0}, {0, 0, 1}},
                                {{0, 0, 1}, {0, 1, 0}, {1, 0, 0}},  {{0, 0, -1}, {0, 1, 0}, {-1, 0, 0}},
                                {{1, 0, 0}, {0, 0, 1}, {0, 1, 0}},  {{1, 0, 0}, {0, 0, -1}, {0, -1, 0}}};
    const auto along = [&](Point3 axis) { return std::abs(Dot(axis, half)); };
    for (const auto& [right, up, out] : faces) {
        const std::vector<float> xs = Cuts(along(right), round), ys = Cuts(along(up), round);
        const uint32_t first = maker._corners.size();
        for (const float y : ys)
            for (const float x : xs) {
                const Point3 flat = right * x + up * y + out * along(out);
                const Point3 core{Clamp(flat._x, -inner._x, inner._x), Clamp(flat._y, -inner._y, inner._y),
                                  Clamp(flat._z, -inner._z, inner._z)};
                const Point3 normal = round > 0 ? Direction(flat - core) : out;
                const Point part{x / along(right) / 2 + 0.5f, y / along(up) / 2 + 0.5f};
                maker._corners.push_back({round > 0 ? core + normal * round : flat, normal, part});
            }
        maker.Grid(xs.size(), ys.size(), first);
    }
    return maker.Made();
}

Mesh MakeWedge(const Key& key)
{
    const auto [form, width, height, depth, none] = key;
    const float x = width / 2, y = height / 2, z = depth / 2;
    Maker maker;
    maker.Face({-x, -y, -z}, {x, -y, -z}, {-x, y, z}, {x, y, z});    // the slope
    maker.Face({x, -y, z}, {-x, -y, z}, {x, y, z}, {-x, y, z});      // behind
    maker.Face({-x, -y, z}, {x, -y, z}, {-x, -y, -z}, {x, -y, -z});  // below
    maker.Face({x, -y, -z}, {x, -y, z}, {x, -y, -z}, {x, y, z});     // right
    maker.Face({-x, -y, z}, {-x, -y, -z}, {-x, y, z}, {-x, -y, -z}); // left
    return maker.Made();
}

// ---- round about the y axis ----

struct Ridge {
    Point _at, _normal; // distance from the axis, height
    float _part;        // the height in the solid's picture that is shown here, from 0 to 1
};

Mesh Turned(const std::vector<Ridge>& profile, int segments = 48)
{
    Maker maker;
    for (const Ridge& ridge : profile)
        for (int i = 0; i <= segments; ++i) {
            // The picture's left and right edges meet at the back.
            const float angle = (float(i) / segments - 0.5f) * 6.2831853f;
            const float x = std::sin(angle), z = -std::cos(angle);
            maker._corners.push_back({{x * ridge._at._x, ridge._at._y, z * ridge._at._x},
                                      {x * ridge._normal._x, ridge._normal._y, z * ridge._normal._x},
                                      {float(i) / segments, ridge._part}});
        }
    maker.Grid(segments + 1, profile.size(), 0);
    return maker.Made();
}

/// Part of a circle, by angles from straight down (0) to straight up (180).
void AddArc(std::vector<Ridge>& profile, Point middle, float radius, float from, float to, int steps, float low,
            float high)
{
    for (int i = 0; i <= steps; ++i) {
        const Point way = DirectionOf(-90 + Lerp(from, to, float(i) / steps));
        profile.push_back({middle + way * radius, way, Lerp(low, high, float(i) / steps)});
    }
}

Mesh MakeTurned(const Key& key)
{
    const auto [form, radius, height, wanted, none] = key;
    std::vector<Ridge> profile;
    const float y = height / 2;
    if (form == Form::Ball)
        AddArc(profile, {}, radius, 0, 180, 24, 0, 1);
    else if (form == Form::Capsule) {
        const float straight = std::max(y - radius, 0.0f);
        AddArc(profile, {0, -straight}, radius, 0, 90, 10, 0, 0.3f);
        AddArc(profile, {0, straight}, radius, 90, 180, 10, 0.7f, 1);
    } else if (form == Form::Ring)
        AddArc(profile, {radius, 0}, height, -90, 270, 20, 0, 1);
    else if (form == Form::Cone) {
        const Point side = Direction(Point{height, radius});
        profile = {{{0, -y}, {0, -1}, 0}, {{radius, -y}, {0, -1}, 0}, {{radius, -y}, side, 0}, {{0, y}, side, 1}};
    } else {
        const float round = std::min({wanted, radius, y});
        profile.push_back({{0, -y}, {0, -1}, 0});
        AddArc(profile, {radius - round, -y + round}, round, 0, 90, round > 0 ? 5 : 1, 0, 0);
        AddArc(profile, {radius - round, y - round}, round, 90, 180, round > 0 ? 5 : 1, 1, 1);
        profile.push_back({{0, y}, {0, 1}, 1});
    }
    return Turned(profile);
}

Mesh MakeSheet(const Key& key)
{
    const auto [form, width, height, none, never] = key;
    Maker maker;
    maker.Face({-width / 2, -height / 2, 0}, {width / 2, -height / 2, 0}, {-width / 2, height / 2, 0},
               {width / 2, height / 2, 0});
    return maker.Made();
}
}

void DropForms(uint64_t lastAsked)
{
    std::erase_if(forms, [=](const auto& form) { return form.second._asked <= lastAsked; });
}

Mesh Mesh::Box(Point3 size, float round) { return Made({Form::Box, size._x, size._y, size._z, round}, &MakeBox); }
Mesh Mesh::Wedge(Point3 size) { return Made({Form::Wedge, size._x, size._y, size._z, 0}, &MakeWedge); }
Mesh Mesh::Sheet(Point size) { return Made({Form::Sheet, size._x, size._y, 0, 0}, &MakeSheet); }
Mesh Mesh::Ball(float radius) { return Made({Form::Ball, radius, 0, 0, 0}, &MakeTurned); }
Mesh Mesh::Cylinder(float radius, float height, float round)
{
    return Made({Form::Cylinder, radius, height, round, 0}, &MakeTurned);
}
Mesh Mesh::Cone(float radius, float height) { return Made({Form::Cone, radius, height, 0, 0}, &MakeTurned); }
Mesh Mesh::Capsule(float radius, float height) { return Made({Form::Capsule, radius, height, 0, 0}, &MakeTurned); }
Mesh Mesh::Ring(float radius, float thickness) { return Made({Form::Ring, radius, thickness / 2, 0, 0}, &MakeTurned); }

}
