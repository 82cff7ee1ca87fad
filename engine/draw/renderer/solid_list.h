#pragma once
#include "engine/draw/solid.h"
#include "engine/draw/view.h"
#include "mesh_body.h"
#include "texture_body.h"

namespace engine {

/// One solid for the graphics card.
struct SolidRecord {
    Point3 _x, _y, _z, _at;
    uint32_t _colour;
    uint16_t _texels[4]; // left, low, right, high
    uint32_t _what;      // layer, shine << 8, lit << 16
    float _repeat[2], _offset[2];
};
static_assert(sizeof(SolidRecord) == 80);

/// All solids that one camera sees, equal forms side by side.
class SolidList {
public:
    /// Gives whether anything looks different now. `isLast`: as in the flat list.
    bool Update(const View& view, uint32_t layers, bool isLast);
    bool IsWaiting() const { return _isWaiting; }             // as in the flat list
    bool LacksAll() const { return _isWaiting && IsEmpty(); } // the pictures of the solids are still being decoded
    bool IsEmpty() const { return _records.empty(); }

    struct Run {
        Mesh _mesh;
        uint32_t _first, _count;
        uint32_t _texture;                                            // 0: the atlas
        bool _isMirrored, _bothSides, _castsShadow, _isCut, _isClear; // clear ones stand last, from far to near
        bool IsLike(const Run& other) const;
    };
    const std::vector<Run>& Runs() const { return _runs; }
    const std::vector<SolidRecord>& Records() const { return _records; }

    /// A translucent solid, as the box around it. Their records are the last ones, in the same order.
    struct Glass {
        Point3 _middle;
        Point3 _normals[3]; // of its sides
        float _halves[3];   // its measures along them
        float _farthest;    // from the camera
        bool MayCover(Point3 place, const View& view) const;
    };
    const std::vector<Glass>& Glasses() const { return _glasses; }

    Point3 Middle() const { return _middle; } // of a ball around all that throws or takes shadows
    float Reach() const { return _reach; }

    static uint32_t _changes; // of any solid

private:
    struct Entry {
        Run _run;
        SolidRecord _record;
        float _depth;
    };
    void AddAll(const View& view, uint32_t layers, bool isLast);
    void Add(const Solid& solid, Colour tint, const View& view, bool isLast);
    void Measure();
    std::vector<Entry> _entries;
    std::vector<Run> _runs;
    std::vector<Glass> _glasses;
    std::vector<SolidRecord> _records;
    std::vector<ShownTexture> _held, _heldBefore; // stay loaded while they are seen
    Point3 _middle;
    float _reach = 0;
    bool _isWaiting = false;
    View _view;
    uint32_t _layers = 0, _seenTree = 0, _seenPlaces = 0, _seenChanges = 0, _seenTextures = 0, _seenGroups = 0;
};

}
