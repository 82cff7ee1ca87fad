#pragma once
#include "engine/draw/view.h"
#include "gathered.h"
#include "record.h"
#include <memory>

namespace engine {

/// Everything flat that one camera or the screen shows, as records in drawing order. From frame to frame only what
/// changed is written again.
class FlatList {
public:
    enum class Shows { Screen, World };
    explicit FlatList(Shows shows) : _shows(shows) {}

    /// Returns whether anything looks different now. `isLast`: no further frame will come soon, so texts are made at
    /// their real size and pictures decoded at once. Otherwise graphics keep their looks until new pictures are there.
    bool Update(const View& view, uint32_t layers, bool isLast);
    bool IsWaiting() const { return _isWaiting; } // for pictures
    /// True while something would be missing on the screen: a large picture is still being decoded and there is no
    /// smaller copy to show, or a new screen is only partly ready.
    bool LacksBackdrop() const { return _lacksBackdrop; }

    /// Which shader program colours the pixels. The usual one is quick, as it leaves out what only few graphics need.
    enum class Way : uint8_t {
        Usual,
        Dashed,
        Once,  // a translucent line: each pixel is coloured once
        Cover, // only writes the depth of opaque insides, which hide what is behind them
        Count
    };
    /// Consecutive records that the card can draw in one call.
    struct Run {
        uint32_t _first, _count;
        uint32_t _texture; // 0: the atlas
        Way _way;
    };
    const std::vector<Run>& Runs() const { return _runs; }
    const std::vector<Record>& Records() const { return _records; }

    bool CoversView() const { return _cover != LifeId(); } // something opaque in it fills the view

    /// Finds the last graphic whose place in the world passes the test, among those whose records begin at `from` or
    /// later. Returns where the next graphic's records begin, or `from` if none passes.
    uint32_t EndOfLast(uint32_t from, const Function<bool(Point3)>& test) const;

    struct Mask {
        Point3 _row1;
        float _at1;
        Point3 _row2;
        float _at2; // these two rows lead from the world to the mask's own pixels
        float _halfWidth, _halfHeight, _radius, _parent;
        float _unused[4]{};
    };
    const std::vector<Mask>& Masks() const { return _masks; }

    static uint32_t _changes; // counts the changes of all graphics

private:
    struct Group {
        Colour _tint;
        uint32_t _mask = 0;    // in _masks, 0: none
        uint32_t _version = 1; // raised when the tint or the mask changes
        const Object* _sheet = nullptr;
    };
    struct Held { // keeps pictures loaded while they are seen
        std::vector<ShownTexture> _textures;
        std::vector<Painter::Result::Own> _own;
    };
    /// What is read in every frame; the rest is in Details.
    struct Entry {
        explicit Entry(const Object& owner) : _owner(&owner) {}
        const Object* _owner;
        uint32_t _details = 0;
        uint32_t _group = 0;
        uint32_t _placeVersion = 0, _groupVersion = 0;
        uint32_t _first = 0, _count = 0;    // in _own and _records
        float _drawnAt = 0, _lastScale = 0; // real pixels for a unit; 0: it looks the same at any scale
        Point _size;
        int64_t _order = 0; // sorts by layer, then by the object's order
        float _depth = 0;
        bool _isInWorld = false; // its records are in the world already, wherever its object is
        bool _isFar = false;     // far outside the view: needs no pictures
        bool _onlyMoves = false; // it is upright, and only its place can change from frame to frame
    };
    struct Details {
        explicit Details(Graphic* graphic) : _graphic(graphic), _id(graphic->Id()) {}
        Graphic* _graphic;
        LifeId _id;
        uint32_t _drawVersion = 0, _tintVersion = 0, _materialVersion = 0;
        uint32_t _tree = 0; // place in the order of the tree
        uint32_t _room = 0; // how many records it may fill
        std::unique_ptr<Held> _held;
        Way _way = Way::Usual;
        bool _hasOwn = false; // it has pictures that aren't in the atlas
        uint8_t _growths = 0; // how often it needed more room: what grows often, such as sparks, gets some to spare
    };

    void Collect(const Gathered& gathered, uint32_t layers);
    void UpdateGroups(const Gathered& gathered, const View& view);
    void ForgetViews();
    bool IsFar(const Object& owner, const View& view) const;
    bool Follow(Entry& entry, const View& view);
    void UpdateEntry(Entry& entry, const View& view, bool sameGraphics, bool isLast);
    void Draw(Entry& entry, Details& details, float pixels, bool isLast);
    static void AddOutline(Painter::Result& result, const Colour& colour, Point distance);
    void Put(Entry& entry);
    bool FillsView(const Record& record) const;
    void Sort();
    void Arrange();
    void FindRuns();
    void FindCover();

    Shows _shows;
    std::vector<Group> _groups;
    std::vector<Entry> _entries; // in drawing order
    std::vector<Details> _details;
    /// _own: as the graphics have drawn them, in their own space. _records: the same, placed in the world and tinted.
    std::vector<Record> _own, _records;
    std::vector<Mask> _masks;
    std::vector<Run> _runs;

    View _view;
    uint32_t _layers = 0;
    struct Seen {
        uint32_t _gathered = 0, _places = 0, _graphics = 0, _groups = 0, _textures = 0;
        bool operator==(const Seen&) const = default;
    };
    Seen _seen;
    LifeId _cover;             // the graphic that fills the view, and hides all below it
    LifeId _wholeCover;        // follows _cover once all graphics in front of that are ready, or take too long
    double _coverSince = 0;    // when _cover last changed
    bool _haveMoved = false;   // pictures on the card have moved since the last update
    bool _haveUpdated = false; // graphics were updated, but may look as before
    bool _isGrowing = false;   // a text grows, and will soon be made anew in its new size
    bool _isWaiting = false, _lacksBackdrop = false; // for pictures
    bool _mustArrange = true, _mustSort = true, _mustFindRuns = true, _changed = true;
};

}
