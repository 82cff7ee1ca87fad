#pragma once
#include "engine/draw/view.h"
#include "gathered.h"
#include "record.h"
#include <memory>

namespace engine {

/// All flat graphics that one camera or the screen shows, as records (record.h) in drawing order. In each frame, only
/// the records of graphics that have changed are written again.
class FlatList {
public:
    enum class Shows { Screen, World };
    explicit FlatList(Shows shows) : _shows(shows) {}

    /// Brings the list up to date, and returns true if anything looks different now. `isLast` means that no further
    /// frame will come soon, so texts are made in their real size and pictures decoded at once. Otherwise, graphics
    /// keep their looks until new pictures are ready.
    bool Update(const View& view, uint32_t layers, bool isLast);
    bool IsWaiting() const { return _isWaiting; } // true while pictures are still being decoded
    /// Returns true while something would be missing on the screen: a large picture is still being decoded and there is
    /// no smaller copy to show, or a new screen is only partly ready.
    bool LacksBackdrop() const { return _lacksBackdrop; }

    /// Which shader program colours the pixels. The usual one is quick, as it leaves out what only few graphics need.
    enum class Way : uint8_t {
        Usual,
        Dashed,
        Once,  // colours each pixel only once, for translucent lines
        Cover, // only writes the depth of the opaque parts, so that they hide what is behind them
        Count
    };
    /// Consecutive records that the graphics card can draw in one call.
    struct Run {
        uint32_t _first, _count;
        uint32_t _texture; // 0: the atlas
        Way _way;
    };
    const std::vector<Run>& Runs() const { return _runs; }
    const std::vector<Record>& Records() const { return _records; }

    bool CoversView() const { return _cover != LifeId(); } // true if an opaque graphic fills the view

    /// Among the graphics whose records begin at `from` or later, finds the last one whose place in the world passes
    /// the test. Returns where the records of the next graphic begin, or `from` if none passes.
    uint32_t EndOfLast(uint32_t from, const Function<bool(Point3)>& test) const;

    struct Mask {
        // These members convert a place in the world to pixels from the middle of the mask:
        // x = Dot(_row1, place) + _at1, y = Dot(_row2, place) + _at2.
        Point3 _row1;
        float _at1;
        Point3 _row2;
        float _at2;
        float _halfWidth, _halfHeight, _radius, _parent;
        float _unused[4]{};
    };
    const std::vector<Mask>& Masks() const { return _masks; }

    static uint32_t _changes; // counts the changes of all graphics

private:
    struct Group {
        Colour _tint;
        uint32_t _mask = 0;    // its index in _masks; 0: none
        uint32_t _version = 1; // raised when the tint or the mask changes
        const Object* _sheet = nullptr;
    };
    struct Held { // keeps pictures loaded while they are seen
        std::vector<ShownTexture> _textures;
        std::vector<Painter::Result::Own> _own;
    };
    /// What is read in every frame about one graphic. Details has the rest.
    struct Entry {
        explicit Entry(const Object& owner) : _owner(&owner) {}
        const Object* _owner;
        uint32_t _details = 0;
        uint32_t _group = 0;
        uint32_t _placeVersion = 0, _groupVersion = 0;
        uint32_t _first = 0, _count = 0;    // its records in _own and _records
        float _drawnAt = 0, _lastScale = 0; // real pixels for a unit; 0: it looks the same at any scale
        Point _size;
        int64_t _order = 0; // for sorting: the draw layer, then the object's order
        float _depth = 0;
        bool _isInWorld = false; // its records are in world coordinates already, wherever its object is
        bool _isFar = false;     // it is far outside the view, so it needs no pictures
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
        /// How many times the graphic needed more room for its records, counted up to 2. From then on it gets some
        /// spare room. This helps with sparks, for example, whose number changes all the time.
        uint8_t _growths = 0;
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
    /// _own has the records as the graphics have drawn them, in their own coordinates. _records has the same ones,
    /// placed in the world and tinted.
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
    LifeId _cover; // the graphic that fills the view, and hides everything behind it
    /// The last _cover that could be shown with all graphics in front of it: they were ready, or took too long. While
    /// _cover is another graphic, a new screen is only partly ready.
    LifeId _wholeCover;
    double _coverSince = 0;                          // when _cover last changed
    bool _haveMoved = false;                         // pictures on the card have moved since the last update
    bool _haveUpdated = false;                       // graphics were updated, but may look as before
    bool _isGrowing = false;                         // a text grows, and will soon be made anew in its new size
    bool _isWaiting = false, _lacksBackdrop = false; // see IsWaiting() and LacksBackdrop()
    bool _mustArrange = true, _mustSort = true, _mustFindRuns = true, _changed = true;
};

}
