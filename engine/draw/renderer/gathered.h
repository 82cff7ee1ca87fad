#pragma once
#include "engine/draw/graphic.h"

namespace engine {

class Solid;

/// All graphics and solids that are switched on, in the order of the tree, and the DrawGroups to which they belong. The
/// list is made again when the tree changes.
class Gathered {
public:
    struct Group {
        const DrawGroup* _component;
        const Object* _object;
        uint32_t _parent;
        uint32_t _sheet;
        DrawGroup::Sheet _drawnOn;
        bool _isTint = false; // the component is a ChildrenTint

        /// Returns the tint of everything in the group. `above` is the tint of the parent group.
        Colour Tint(Colour above) const;
    };
    /// Describes a set of graphics that are sorted together, such as all graphics on one canvas. The enum
    /// DrawGroup::Sheet tells whether a group gets a new sheet.
    struct Sheet {
        const Object* _object; // the canvas's object; nullptr for graphics that aren't on a canvas
        int _order;
        bool _isOnScreen;
    };
    struct Item {
        Graphic* _graphic;
        uint32_t _group;
    };

    struct SolidItem {
        const Solid* _solid;
        uint32_t _group;
    };

    static const Gathered& Now();
    static int RankOf(Name drawLayer); // graphics with a higher rank are in front
    static uint32_t _groupChanges;     // a counter, raised by DrawGroup::Changed()
    static uint32_t _layerChanges;     // raised by Graphic::SetDrawLayer()

    std::vector<Group> _groups; // parents first; group 0 stands for no group
    std::vector<Sheet> _sheets; // sheet 0 stands for no sheet
    std::vector<Item> _screen;  // in drawing order
    std::vector<Item> _world;   // in the order of the tree
    std::vector<SolidItem> _solids;
    uint32_t _version = 0;

private:
    bool IsStale() const;
    void Walk(const Object& object, uint32_t group);
    void SortScreen();
    uint32_t _seenTree = 0, _seenGroups = 0, _seenLayers = 0;
};

}
