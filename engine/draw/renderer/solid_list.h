#pragma once
#include "engine/draw/solid.h"
#include "engine/draw/view.h"
#include "mesh_body.h"
#include "texture_body.h"

namespace engine {

/// What the graphics card needs to draw one solid.
struct SolidRecord {
    Point3 _x, _y, _z, _at;
    uint32_t _colour;
    uint16_t _texels[4]; // left, low, right, high
    uint32_t _what;      // layer, shine << 8, lit << 16
    float _repeat[2], _offset[2];
};
static_assert(sizeof(SolidRecord) == 80);

/// All solids that one camera sees. Solids with the same mesh follow each other, so that the card can draw them in one
/// call.
class SolidList {
public:
    /// Brings the list up to date, and returns true if anything looks different now. Usually, a solid whose picture
    /// isn't decoded yet appears some frames later. A screenshot has no later frames, so for that, the function waits
    /// until all pictures are decoded.
    bool Update(const View& view, uint32_t layers, bool isScreenshot);
    bool IsWaiting() const { return _isWaiting; } // true while pictures are still being decoded
    /// Returns true if no solid can be shown yet, because their pictures are still being decoded.
    bool LacksAll() const { return _isWaiting && IsEmpty(); }
    bool IsEmpty() const { return _records.empty(); }

    struct Run {
        Mesh _mesh;
        uint32_t _first, _count;
        uint32_t _texture; // 0: the atlas
        /// If _isClear, the solids are translucent. Such runs come last, from far to near.
        bool _isMirrored, _bothSides, _castsShadow, _isCut, _isClear;
        bool IsLike(const Run& other) const;
    };
    const std::vector<Run>& Runs() const { return _runs; }
    const std::vector<SolidRecord>& Records() const { return _records; }

    /// A translucent solid, simplified to the box around it. Records() ends with the records of all translucent solids,
    /// in the same order as Glasses().
    struct Glass {
        Point3 _middle;
        Point3 _normals[3]; // of its sides
        float _halves[3];   // half its size along them
        float _farthest;    // the distance of its farthest point, seen from the camera
        bool MayCover(Point3 place, const View& view) const;
    };
    const std::vector<Glass>& Glasses() const { return _glasses; }

    Point3 Middle() const { return _middle; } // the middle of a ball that contains all solids of the list
    float Reach() const { return _reach; }    // the radius of that ball

    static uint32_t _changes; // counts the changes of all solids

private:
    struct Entry {
        Run _run;
        SolidRecord _record;
        float _depth;
    };
    void AddAll(const View& view, uint32_t layers, bool isScreenshot);
    void Add(const Solid& solid, Colour tint, const View& view, bool isScreenshot);
    void Measure();
    std::vector<Entry> _entries;
    std::vector<Run> _runs;
    std::vector<Glass> _glasses;
    std::vector<SolidRecord> _records;
    std::vector<ShownTexture> _held, _heldBefore; // these stay loaded while they can be seen
    Point3 _middle;
    float _reach = 0;
    bool _isWaiting = false;
    View _view;
    uint32_t _layers = 0, _seenTree = 0, _seenPlaces = 0, _seenChanges = 0, _seenTextures = 0, _seenGroups = 0;
};

}
