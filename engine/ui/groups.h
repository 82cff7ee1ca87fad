#pragma once
#include "engine/scene/object.h"

namespace engine {

enum class ChildAlign : uint8_t {
    UpperLeft,
    UpperCentre,
    UpperRight, // clang-format off
    MiddleLeft, Middle, MiddleRight,
    LowerLeft, LowerCentre, LowerRight // clang-format on
};
DESCRIBE_ENUM(ChildAlign, UpperLeft, UpperCentre, UpperRight, MiddleLeft, Middle, MiddleRight, LowerLeft, LowerCentre,
              LowerRight)

struct Padding {
    float _left = 0, _right = 0, _top = 0, _bottom = 0;
    DESCRIBE_RECORD(Padding, _left, _right, _top, _bottom)
};

/// Whether an object's width, height or both adjust to its content.
enum class Fit : uint8_t { None, Width, Height, Both };
DESCRIBE_ENUM(Fit, None, Width, Height, Both)

enum class Axis : uint8_t { Across, Upright };

/// Arranges its visible child objects. Before each frame is drawn, the group arranges them again if a child object has
/// appeared or disappeared, or if a size has changed. If code only moves a child object, the group doesn't react. After
/// changing members from code, call LayOut().
class LayoutGroup : public Component {
public:
    void LayOut();
    void SetAlign(ChildAlign align);

    /// Immediately lays out all groups on `object` and inside it, without waiting until a frame is drawn.
    static void LayOutNow(Object& object);

    Padding _padding;
    ChildAlign _align = ChildAlign::UpperLeft;
    Fit _fit = Fit::None;

    virtual float Wanted(Axis axis) const = 0; // the length it needs for all children in their own sizes

protected:
    struct Child {
        Object* _object;
        const class LayoutWish* _wish;
        /// Own and Natural both return the length that the object's LayoutWish sets. If it sets none, Own returns the
        /// object's present length, and Natural returns the length that its content needs.
        float Own(Axis axis) const;
        float Natural(Axis axis) const;
        float Share(Axis axis) const;
    };
    std::vector<Child> Children() const;
    void OnEnable() override;

    float Before(Axis axis) const; // padding on the left or above
    float Room(Axis axis) const;   // between the paddings
    float AlignPart(Axis axis) const;
    void Put(const Child& child, Axis axis, float from, float length); // `from` is measured from the left or the top

private:
    friend struct Layouts;
    virtual void Place(Axis axis) = 0;
    uint64_t Looks() const; // a hash that changes when a new layout is needed
    uint64_t _laidOut = 0;

    DESCRIBE(LayoutGroup, Component, _padding, _align, _fit, SetAlign, LayOut)
};

/// What rows and columns share.
class LineGroup : public LayoutGroup {
public:
    void SetSpacing(float spacing);

    float _spacing = 0;          // may be negative
    bool _stretch = false;       // children share the room that is left over
    bool _stretchAcross = false; // children are as high as their row, or as wide as their column
    bool _backwards = false;     // the first child comes last

    float Wanted(Axis axis) const override;

private:
    virtual Axis Along() const = 0;
    void Place(Axis axis) override;
    void PlaceAlong(Axis axis);

    DESCRIBE(LineGroup, LayoutGroup, _spacing, _stretch, _stretchAcross, _backwards, SetSpacing)
};

/// Children side by side, the first on the left.
class Row final : public LineGroup {
    Axis Along() const override { return Axis::Across; }

    DESCRIBE(Row, LineGroup)
};

/// Children below each other, the first on top.
class Column final : public LineGroup {
    Axis Along() const override { return Axis::Upright; }

    DESCRIBE(Column, LineGroup)
};

/// Cells of one size.
class Grid final : public LayoutGroup {
public:
    Point _cell{100, 100};
    Point _spacing;
    int _columns = 0;        // 0: as many as fit
    int _rows = 0;           // a fixed number of rows; set either this or _columns
    bool _fromRight = false; // the first cell is on the right
    bool _fromBelow = false;
    bool _downFirst = false; // fills columns, not rows

    float Wanted(Axis axis) const override;

private:
    void Place(Axis axis) override;
    int CountAlong(Axis axis, int cells) const; // columns or rows

    DESCRIBE(Grid, LayoutGroup, _cell, _spacing, _columns, _rows, _fromRight, _fromBelow, _downFirst)
};

/// What a child asks of the group around it.
class LayoutWish final : public Component {
public:
    bool _ignored = false; // the group leaves it alone
    Point _size{-1, -1};   // below 0: the child's own
    Point _share;          // of the room that is left over: a child object with 2 gets twice as much as one with 1

    DESCRIBE(LayoutWish, Component, _ignored, _size, _share)
};

/// Makes its object as large as its text, picture or group wants to be.
class FitContent final : public Component {
public:
    Fit _fit = Fit::Both;
    Point _extra; // added to the size of the content: x to the width, y to the height

    DESCRIBE(FitContent, Component, _fit, _extra)
};

}
