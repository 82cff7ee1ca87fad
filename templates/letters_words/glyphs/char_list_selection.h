#pragma once
#include "content/inputs/letter_range.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

class CharListReflector;

/// Base of the components that cover, highlight or single out parts of a word. They need a CharListHandler on the same
/// object. The parts are ranges of the word's visible glyphs, counted from the left; the end isn't included.
class CharListSelectionBehaviour : public Component {
public:
    virtual void PerformBehavior(std::vector<IntPair> ranges) { _indexPair = std::move(ranges); }

protected:
    using Glyphs = std::vector<CharListReflector*>;
    Glyphs ShowingGlyphs() const;
    static Glyphs Within(const Glyphs& glyphs, IntPair range);
    void ShowSelectionOverlay() const; // marks the ranges for an author who selects them

    enum class Side { Behind, Over };
    /// Adds a copy of the overlay, as wide as these glyphs, over or behind them.
    void AddOverlay(const Object& overlay, const Glyphs& glyphs, Side side);
    void RemoveOverlays();

    std::vector<IntPair> _indexPair; // the ranges of the last request

private:
    std::vector<Ref<Object>> _runtimeOverlays;

    DESCRIBE(CharListSelectionBehaviour, Component)
};

/// Covers the ranges, so that the word has gaps.
class CharListDisappearBehaviour final : public CharListSelectionBehaviour {
public:
    void PerformBehavior(std::vector<IntPair> ranges) override;

private:
    Needed<Object> _overlay; // a hidden child that takes no room among the glyphs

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
    Ref<Object> _overlay; // a hidden child that takes no room among the glyphs

    DESCRIBE(CharListHighlightBehaviour, CharListSelectionBehaviour, _overlay)
};
