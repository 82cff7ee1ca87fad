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

    /// Brings the list up to date. Returns true if anything looks different now. Usually, a graphic looks as before
    /// until its new pictures are decoded. For a screenshot, the function waits until all pictures are decoded.
    bool Update(const View& view, uint32_t layers, bool isScreenshot);
    bool IsWaiting() const { return _isWaiting; } // true while pictures are still being decoded
    /// Returns true while this list isn't ready to be shown. The last frame should then stay on the screen. There are
    /// two such cases:
    /// - A large picture, such as a backdrop, is still being decoded.
    /// - A new backdrop is ready, but the graphics in front of it aren't ready yet.
    bool LacksBackdrop() const { return _lacksBackdrop; }

    /// The ways in which the graphics card can draw a record. Each way has its own shader program. Most graphics use
    /// `Usual`, which is quick.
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

    /// Returns the index just after the records of the last graphic that a translucent solid may cover. The Card must
    /// draw all records before this index first, and then the solid. `test` tells whether the solid may cover a graphic
    /// at a certain place in the world. Graphics whose records begin before `from` aren't tested. If no graphic passes
    /// the test, the function returns `from`.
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
        uint32_t _first = 0, _count = 0; // its records in _own and _records
        /// _drawnAt is the scale at which the graphic was last drawn. _lastScale is its scale in the last update. A
        /// scale is the number of pixels for one unit. Both are 0 for graphics that needn't be drawn again when their
        /// scale changes, such as plain shapes.
        float _drawnAt = 0, _lastScale = 0;
        Point _size;
        int64_t _order = 0; // for sorting: the draw layer, then the object's order
        float _depth = 0;
        bool _isInWorld = false; // it was drawn in world coordinates, so the place of its object has no effect
        bool _isFar = false;     // it is far outside the view, so it needs no pictures
        bool _onlyMoves = false; // when its object moves, it is enough to move its records, as Follow() does
    };
    struct Details {
        explicit Details(Graphic* graphic) : _graphic(graphic), _id(graphic->Id()) {}
        Graphic* _graphic;
        LifeId _id;
        uint32_t _drawVersion = 0, _tintVersion = 0, _materialVersion = 0;
        uint32_t _tree = 0; // for sorting: graphics that come later in the tree of objects have a higher number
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
    void UpdateEntry(Entry& entry, const View& view, bool sameGraphics, bool isScreenshot);
    void Draw(Entry& entry, Details& details, float pixels, bool isScreenshot);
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
    /// The last _cover that was ready to be shown. A cover is whole when the graphics in front of it are ready, too. A
    /// new _cover waits for these graphics, but only for a moment (see LacksBackdrop()).
    LifeId _wholeCover;
    double _coverSince = 0;                          // when _cover last changed
    bool _haveMoved = false;                         // some pictures now lie elsewhere in the card's memory
    bool _haveUpdated = false;                       // an entry was updated, so _cover may be another graphic now
    bool _isGrowing = false;                         // a text grows, and will soon be made anew in its new size
    bool _isWaiting = false, _lacksBackdrop = false; // see IsWaiting() and LacksBackdrop()
    bool _mustArrange = true, _mustSort = true, _mustFindRuns = true, _changed = true;
};

}
