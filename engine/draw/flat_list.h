#pragma once
#include "graphic.h"
#include "record.h"
#include "view.h"

namespace engine {

/// Everything flat that one camera or the screen shows, as records in drawing order. From frame to frame only what
/// changed is written again.
class FlatList {
public:
    enum class Shows { Screen, World };
    explicit FlatList(Shows shows) : _shows(shows) {}

    /// `isLast`: no further frame will come soon, so texts are made at their real size at once.
    void Update(const View& view, uint32_t layers, bool isLast);

    /// Neighbours in the order that the card can draw in one go.
    struct Run {
        uint32_t _first, _count;
        uint32_t _texture; // 0: the atlas
        bool _once;        // a translucent line: each pixel is coloured once
    };
    const std::vector<Run>& Runs() const { return _runs; }
    const std::vector<Record>& Records() const { return _records; }

    struct Mask {
        Point3 _row1;
        float _at1;
        Point3 _row2;
        float _at2; // from the world to the mask's own pixels
        float _halfWidth, _halfHeight, _radius, _parent;
        float _unused[4]{};
    };
    const std::vector<Mask>& Masks() const { return _masks; }
    bool TakeChange() // since the last call
    {
        const bool changed = _changed;
        _changed = false;
        return changed;
    }

    static uint32_t _changes;      // of any graphic
    static uint32_t _groupChanges; // of any group

private:
    struct Group {
        const DrawGroup* _component = nullptr;
        uint32_t _parent = 0;
        uint32_t _sheet = 0;
        uint32_t _version = 0; // raised when opacity changes
        float _opacity = 1;
        uint32_t _mask = 0; // in _masks, 0: none
    };
    struct Sheet {
        int _order;
        bool _onScreen;
        bool _keepsTogether;
        const Object* _object;
    };
    struct Entry {
        explicit Entry(Graphic& graphic) : _graphic(&graphic), _id(graphic.Id()), _owner(&graphic.Owner()) {}
        Graphic* _graphic;
        LifeId _id;
        const Object* _owner;
        uint32_t _group = 0;
        uint32_t _first = 0, _count = 0, _room = 0; // in _own and _records
        uint32_t _placeVersion = 0, _drawVersion = 0, _tintVersion = 0, _groupVersion = 0;
        Point _size;
        float _drawnAt = 0, _lastScale = 0; // real pixels for a unit; 0: doesn't matter
        int _order = 0;
        float _depth = 0;
        std::vector<Texture> _textures;
        std::vector<Painter::Result::Own> _ownTextures;
        bool _isSpecial = false; // breaks the one draw call
        bool _grows = false;
        bool _mustPut = true;
    };

    void Collect(uint32_t layers);
    void CollectGroups();
    uint32_t GroupOf(const Object& object);
    void UpdateGroups(const View& view);
    bool UpdateEntry(Entry& entry, const View& view, bool isLast);
    void Draw(Entry& entry, float pixels);
    void Put(Entry& entry);
    void Sort();
    void Arrange();
    void FindRuns();

    Shows _shows;
    std::vector<Group> _groups; // the first one stands for none
    std::vector<Sheet> _sheets;
    std::vector<Entry> _entries;
    std::vector<uint32_t> _order;
    std::vector<Record> _own, _records;
    std::vector<Mask> _masks;
    std::vector<Run> _runs;
    View _view{};
    uint32_t _seenTextures = 0;
    bool _mustArrange = true, _mustSort = true, _mustFindRuns = true, _changed = true;
};

}
