#include "solid_list.h"
#include "engine/draw/children_tint.h"
#include "gathered.h"
#include "record.h"
#include "textures_on_card.h"
#include <algorithm>
#include <cmath>
#include <tuple>

namespace engine {

uint32_t SolidList::_changes = 1;

bool SolidList::Run::IsLike(const Run& other) const
{
    return _mesh == other._mesh && _texture == other._texture && _isMirrored == other._isMirrored &&
           _bothSides == other._bothSides && _castsShadow == other._castsShadow && _isCut == other._isCut &&
           _isClear == other._isClear;
}

/// Does a ball reach into what the camera sees?
static bool IsInView(const View& view, Point3 middle, float reach)
{
    const float depth = view.Depth(middle);
    if (view._hasPerspective && depth < -reach)
        return false;
    const Point3 seen = middle - view._eye;
    const float unit = (view._hasPerspective ? std::max(depth, 0.0f) : 1) / view._pixelsInAUnit;
    // The sides of a perspective view are slanted, so a ball reaches in from a little farther away than its radius.
    const float more = view._hasPerspective ? reach * 1.5f : reach;
    return std::abs(Dot(seen, view._right)) < view._pixels._x / 2 * unit + more &&
           std::abs(Dot(seen, view._up)) < view._pixels._y / 2 * unit + more;
}

static SolidList::Glass GlassOf(const SolidRecord& record, const MeshBody& mesh, const View& view)
{
    const Matrix place{record._x, record._y, record._z, record._at};
    const Point3 edges[] = {place._x * mesh._half._x, place._y * mesh._half._y, place._z * mesh._half._z};
    const Point3 axes[] = {place._x, place._y, place._z};
    SolidList::Glass glass{};
    glass._middle = place * mesh._middle;
    glass._farthest = view.Depth(glass._middle);
    for (int i = 0; i < 3; ++i) {
        glass._normals[i] = Direction(Cross(Direction(axes[(i + 1) % 3]), Direction(axes[(i + 2) % 3])));
        glass._halves[i] = std::abs(Dot(edges[i], glass._normals[i]));
        glass._farthest += std::abs(Dot(edges[i], view._forward));
    }
    return glass;
}

/// Returns true if this translucent solid may cover `place`. Example: a wide lake doesn't cover a boat, because the
/// boat and the camera are both above the lake.
bool SolidList::Glass::MayCover(Point3 place, const View& view) const
{
    if (view.Depth(place) > _farthest)
        return true;
    const Point3 eye = view._hasPerspective ? view._eye : place - view._forward * view.Depth(place);
    for (int i = 0; i < 3; ++i) {
        const float own = Dot(place - _middle, _normals[i]), eyes = Dot(eye - _middle, _normals[i]);
        if (std::min(own, eyes) >= _halves[i] || std::max(own, eyes) <= -_halves[i])
            return false;
    }
    return true;
}

void SolidList::AddAll(const View& view, uint32_t layers, bool isScreenshot)
{
    const Gathered& all = Gathered::Now();
    if (all._solids.empty())
        return;
    std::vector<Colour> tints(all._groups.size());
    for (size_t i = 1; i < tints.size(); ++i)
        tints[i] = all._groups[i].Tint(tints[all._groups[i]._parent]);
    for (const auto& [solid, group] : all._solids)
        if (layers == ~0u || layers & solid->Owner().LayerBits())
            Add(*solid, tints[group], view, isScreenshot);
}

void SolidList::Add(const Solid& solid, Colour tint, const View& view, bool isScreenshot)
{
    const Mesh mesh = solid.GetMesh();
    const Matrix& place = solid.Owner().WorldMatrix();
    if (!mesh || mesh.Body()->_triangles.empty() || solid._colour._a <= 0 || tint._a <= 0)
        return;
    const float scale = std::max({Length(place._x), Length(place._y), Length(place._z)});
    const Point3 middle = place * mesh.Body()->_middle;
    // A solid outside the view may still throw its shadow into it.
    if (!IsInView(view, middle, mesh.Body()->_reach * scale + (solid._castsShadow ? 2 * scale : 0)))
        return;

    uint32_t texture = 0;
    Spot spot = TexturesOnCard::_atlas.White();
    if (const Texture picture = solid.GetTexture()) {
        if (!isScreenshot)
            TexturesOnCard::Prepare(picture);
        if (!isScreenshot && !TexturesOnCard::IsReady(*picture.Body())) {
            _isWaiting = true;
            return;
        }
        TexturesOnCard::Send(*picture.Body());
        spot = picture.Body()->_place._spot;
        texture = picture.Body()->_place._own;
        _held.emplace_back(picture);
    }
    const bool isMirrored = Dot(Cross(place._x, place._y), place._z) < 0;
    Colour colour = solid._colour * tint;
    if (const Material* material = solid.GetMaterial())
        colour = colour * material->GetColour();
    const bool isClear = colour._a < 1;
    const bool castsShadow = solid._castsShadow && (!isClear || (solid._colour._a >= 1 && colour._a > 0.5f));
    const uint32_t shine = uint32_t(Clamp(solid._shine, 0, 1) * 255);
    _entries.push_back({{mesh, 0, 1, texture, isMirrored, solid._bothSides, castsShadow, solid._cutOut, isClear},
                        {place._x,
                         place._y,
                         place._z,
                         place._at,
                         BytesOf(colour),
                         {spot._left, spot._low, spot._right, spot._high},
                         uint32_t(spot._layer) | shine << 8 | uint32_t(solid._isLit) << 16,
                         {solid._repeat._x, solid._repeat._y},
                         {solid._offset._x, solid._offset._y}},
                        view.Depth(middle)});
}

bool SolidList::Update(const View& view, uint32_t layers, bool isScreenshot)
{
    if (_seenTree == Object::TreeVersion() && _seenPlaces == Object::PlacesVersion() && _seenChanges == _changes &&
        _seenTextures == TexturesOnCard::_moved && _seenGroups == Gathered::_groupChanges && layers == _layers &&
        view == _view && !_isWaiting)
        return false;
    _isWaiting = false;
    const bool wasEmpty = _records.empty();
    _heldBefore.swap(_held);
    _held.clear();
    _entries.clear();
    AddAll(view, layers, isScreenshot);
    _heldBefore.clear();
    _seenTree = Object::TreeVersion();
    _seenPlaces = Object::PlacesVersion();
    _seenChanges = _changes;
    _seenTextures = TexturesOnCard::_moved;
    _seenGroups = Gathered::_groupChanges;
    _layers = layers;
    _view = view;

    std::stable_sort(_entries.begin(), _entries.end(), [](const Entry& a, const Entry& b) {
        if (a._run._isClear != b._run._isClear)
            return b._run._isClear;
        if (a._run._isClear)
            return a._depth > b._depth;
        const auto key = [](const Run& run) {
            return std::tuple(run._mesh.Body(), run._texture, run._isMirrored, run._bothSides, run._castsShadow,
                              run._isCut);
        };
        return key(a._run) < key(b._run);
    });
    _runs.clear();
    _records.clear();
    _glasses.clear();
    for (Entry& entry : _entries) {
        if (_runs.empty() || !_runs.back().IsLike(entry._run)) {
            entry._run._first = _records.size();
            _runs.push_back(entry._run);
        } else
            ++_runs.back()._count;
        _records.push_back(entry._record);
        if (entry._run._isClear)
            _glasses.push_back(GlassOf(entry._record, *entry._run._mesh.Body(), view));
    }
    Measure();
    _entries.clear();
    return !wasEmpty || !_records.empty();
}

void SolidList::Measure()
{
    Point3 low{1e30f, 1e30f, 1e30f}, high{-1e30f, -1e30f, -1e30f};
    for (const Entry& entry : _entries) {
        const SolidRecord& r = entry._record;
        const MeshBody& mesh = *entry._run._mesh.Body();
        const float reach = mesh._reach * std::max({Length(r._x), Length(r._y), Length(r._z)});
        const Point3 at = Matrix{r._x, r._y, r._z, r._at} * mesh._middle;
        low = {std::min(low._x, at._x - reach), std::min(low._y, at._y - reach), std::min(low._z, at._z - reach)};
        high = {std::max(high._x, at._x + reach), std::max(high._y, at._y + reach), std::max(high._z, at._z + reach)};
    }
    _middle = _entries.empty() ? Point3{} : (low + high) / 2;
    _reach = _entries.empty() ? 0 : Distance(low, high) / 2;
}

}
