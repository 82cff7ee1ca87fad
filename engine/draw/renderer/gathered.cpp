#include "gathered.h"
#include "engine/draw/children_tint.h"
#include "engine/draw/solid.h"
#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include <algorithm>
#include <fstream>

namespace engine {

COMPONENT(ChildrenTint);

uint32_t Gathered::_groupChanges = 1;
uint32_t Gathered::_layerChanges = 1;

Colour Gathered::Group::Tint(Colour above) const
{
    if (_isTint)
        return above * static_cast<const ChildrenTint*>(_component)->Tint();
    above._a = (_component->StopsOpacityAbove() ? 1 : above._a) * _component->GroupOpacity();
    return above;
}

int Gathered::RankOf(Name drawLayer)
{
    if (drawLayer == Name())
        return 0;
    static const std::vector<Name> layers = [] {
        std::vector<Name> read;
        std::ifstream file(AssetFolder + "DrawLayers.txt");
        for (std::string name; std::getline(file, name);)
            read.emplace_back(std::string_view(name));
        return read;
    }();
    const auto find = [](Name name) { return int(std::find(layers.begin(), layers.end(), name) - layers.begin()); };
    const int rank = find(drawLayer);
    return rank == int(layers.size()) ? 0 : rank - find("Default");
}

const Gathered& Gathered::Now()
{
    static Gathered gathered;
    if (!gathered.IsStale())
        return gathered;
    gathered._groups.assign(1, {nullptr, nullptr, 0, 0, DrawGroup::Sheet::None});
    gathered._sheets.assign(1, {nullptr, 0, false});
    gathered._screen.clear();
    gathered._world.clear();
    gathered._solids.clear();
    gathered.Walk(World::Root(), 0);
    gathered.SortScreen();
    gathered._seenTree = Object::TreeVersion();
    gathered._seenGroups = _groupChanges;
    gathered._seenLayers = _layerChanges;
    ++gathered._version;
    return gathered;
}

bool Gathered::IsStale() const
{
    if (_seenTree != Object::TreeVersion() || _seenLayers != _layerChanges)
        return true;
    return _seenGroups != _groupChanges && std::any_of(_groups.begin() + 1, _groups.end(), [](const Group& group) {
               return group._component->DrawnOn() != group._drawnOn;
           });
}

void Gathered::Walk(const Object& object, uint32_t group)
{
    static const Type& groups = Described::TypeOf<DrawGroup>();
    static const Type& graphics = Described::TypeOf<Graphic>();
    static const Type& solids = Described::TypeOf<Solid>();
    const DrawGroup* tint = nullptr;
    for (int i = 0; auto* component = static_cast<const DrawGroup*>(object.GetOf(groups, i)); ++i) {
        if (!component->IsOn())
            continue;
        if (&component->GetType() == &Described::TypeOf<ChildrenTint>()) {
            tint = component;
            continue;
        }
        Group made{component, &object, group, _groups[group]._sheet, component->DrawnOn()};
        const Sheet above = _sheets[made._sheet];
        // A group with Sheet::Own needs no new sheet if the sheet around it has the same order.
        if (made._drawnOn > DrawGroup::Sheet::Own ||
            (made._drawnOn == DrawGroup::Sheet::Own && (object.Order() != above._order || !above._object))) {
            const bool isOnScreen = made._drawnOn == DrawGroup::Sheet::Screen ||
                                    (made._drawnOn == DrawGroup::Sheet::Own && above._isOnScreen);
            made._sheet = _sheets.size();
            _sheets.push_back({&object, object.Order(), isOnScreen});
        }
        group = _groups.size();
        _groups.push_back(made);
    }
    for (int i = 0; auto* graphic = static_cast<Graphic*>(object.GetOf(graphics, i)); ++i)
        if (graphic->IsOn())
            (_sheets[_groups[group]._sheet]._isOnScreen ? _screen : _world).push_back({graphic, group});
    for (int i = 0; auto* solid = static_cast<const Solid*>(object.GetOf(solids, i)); ++i)
        if (solid->IsOn())
            _solids.push_back({solid, group});
    if (tint) {
        _groups.push_back({tint, &object, group, _groups[group]._sheet, DrawGroup::Sheet::None, true});
        group = _groups.size() - 1;
    }
    for (size_t i = 0; i < object.ChildCount(); ++i)
        if (object.Child(i).IsShown())
            Walk(object.Child(i), group);
}

void Gathered::SortScreen()
{
    const auto before = [this](const Item& a, const Item& b) {
        const uint32_t one = _groups[a._group]._sheet, other = _groups[b._group]._sheet;
        return _sheets[one]._order != _sheets[other]._order ? _sheets[one]._order < _sheets[other]._order : one < other;
    };
    if (!std::is_sorted(_screen.begin(), _screen.end(), before))
        std::stable_sort(_screen.begin(), _screen.end(), before);
}

std::vector<Graphic*> GraphicsOnScreen()
{
    std::vector<Graphic*> graphics;
    for (const Gathered::Item& item : Gathered::Now()._screen)
        graphics.push_back(item._graphic);
    return graphics;
}

}
