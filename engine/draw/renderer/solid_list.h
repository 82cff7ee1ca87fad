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

/// All solids that one camera sees, equal forms next to each other.
class SolidList {
public:
    /// Returns whether anything looks different now. `isLast`: no further frame will come soon, so pictures are decoded
    /// at once.
    bool Update(const View& view, uint32_t layers, bool isLast);
    bool IsWaiting() const { return _isWaiting; }             // for pictures
    bool LacksAll() const { return _isWaiting && IsEmpty(); } // the pictures of the solids are still being decoded
    bool IsEmpty() const { return _records.empty(); }

    struct Run {
        Mesh _mesh;
        uint32_t _first, _count;
        uint32_t _texture; // 0: the atlas
        /// Runs that are _isClear (translucent) come last, from far to near.
        bool _isMirrored, _bothSides, _castsShadow, _isCut, _isClear;
        bool IsLike(const Run& other) const;
    };
    const std::vector<Run>& Runs() const { return _runs; }
    const std::vector<SolidRecord>& Records() const { return _records; }

    /// The box around a translucent solid. The records of these solids are the last ones, in the same order.
    struct Glass {
        Point3 _middle;
        Point3 _normals[3]; // of its sides
        float _halves[3];   // half its size along them
        float _farthest;    // how deep it reaches, seen from the camera
        bool MayCover(Point3 place, const View& view) const;
    };
    const std::vector<Glass>& Glasses() const { return _glasses; }

    Point3 Middle() const { return _middle; } // of a ball around all these solids
    float Reach() const { return _reach; }

    static uint32_t _changes; // counts the changes of all solids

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
