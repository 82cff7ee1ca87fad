#pragma once
#include "content/inputs/letter_range.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

class CharListReflector;

/// Does something to ranges of visible glyphs of the CharListHandler on the same object. Ranges count from the left,
/// and their end isn't included.
class CharListSelectionBehaviour : public Component {
public:
    virtual void PerformBehavior(std::vector<IntPair> ranges) { _indexPair = std::move(ranges); }

protected:
    using Glyphs = std::vector<CharListReflector*>;
    Glyphs ShowingGlyphs() const;
    static Glyphs Within(const Glyphs& glyphs, IntPair range);
    void ShowSelectionOverlay() const; // for authors

    /// Adds a copy of the overlay, as wide as these glyphs, over or behind them.
    enum class Side { Behind, Over };
    void AddOverlay(const Object& overlay, const Glyphs& glyphs, Side side);
    void RemoveOverlays();

    std::vector<IntPair> _indexPair; // the ranges of the last request

private:
    std::vector<Ref<Object>> _runtimeOverlays;

    DESCRIBE(CharListSelectionBehaviour, Component)
};

/// Covers the ranges.
class CharListDisappearBehaviour final : public CharListSelectionBehaviour {
public:
    void PerformBehavior(std::vector<IntPair> ranges) override;

private:
    Needed<Object> _overlay; // a hidden child that the row ignores

    DESCRIBE(CharListDisappearBehaviour, CharListSelectionBehaviour, _overlay)
};

/// Hides all but the ranges.
class CharListVisibleBehaviour final : public CharListSelectionBehaviour {
public:
    void PerformBehavior(std::vector<IntPair> ranges) override;

    DESCRIBE(CharListVisibleBehaviour, CharListSelectionBehaviour)
};

/// Puts a colour behind the ranges.
class CharListHighlightBehaviour final : public CharListSelectionBehaviour {
public:
    void PerformBehavior(std::vector<IntPair> ranges) override;

private:
    Ref<Object> _overlay; // a hidden child that the row ignores

    DESCRIBE(CharListHighlightBehaviour, CharListSelectionBehaviour, _overlay)
};
