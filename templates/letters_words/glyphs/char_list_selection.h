#pragma once
#include "content/inputs/letter_range.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

class CharListReflector;

/// Base of the components that cover some glyphs (drawn letters) of a word, highlight them, or hide all others. The
/// word is shown by a CharListHandler, which must be on the same object.
class CharListSelectionBehaviour : public Component {
public:
    /// Derived classes cover or highlight the glyphs in these ranges, or hide all other glyphs. The range {1, 3} means
    /// the glyphs 1 and 2. Glyph 0 is the leftmost glyph; glyphs that an earlier call has hidden aren't counted.
    virtual void PerformBehavior(std::vector<IntPair> ranges) { _indexPair = std::move(ranges); }

protected:
    using Glyphs = std::vector<CharListReflector*>;
    Glyphs ShowingGlyphs() const;
    static Glyphs Within(const Glyphs& glyphs, IntPair range);
    void ShowSelectionOverlay() const; // shows an author which glyphs are selected

    enum class Side { Behind, Over };
    /// Copies `overlay`, and puts the copy over or behind these glyphs. The copy is as wide as the glyphs together.
    void AddOverlay(const Object& overlay, const Glyphs& glyphs, Side side);
    void RemoveOverlays();

    std::vector<IntPair> _indexPair; // the ranges that were last passed to PerformBehavior()

private:
    std::vector<Ref<Object>> _runtimeOverlays;

    DESCRIBE(CharListSelectionBehaviour, Component)
};

/// Covers the glyphs in the ranges, so that the word has gaps.
class CharListDisappearBehaviour final : public CharListSelectionBehaviour {
public:
    void PerformBehavior(std::vector<IntPair> ranges) override;

private:
    Needed<Object> _overlay; // hidden, and ignored by the layout; copies of it cover the glyphs

    DESCRIBE(CharListDisappearBehaviour, CharListSelectionBehaviour, _overlay)
};

/// Hides all glyphs that aren't in the ranges.
class CharListVisibleBehaviour final : public CharListSelectionBehaviour {
public:
    void PerformBehavior(std::vector<IntPair> ranges) override;

    DESCRIBE(CharListVisibleBehaviour, CharListSelectionBehaviour)
};

/// Puts a colour behind the glyphs in the ranges.
class CharListHighlightBehaviour final : public CharListSelectionBehaviour {
public:
    void PerformBehavior(std::vector<IntPair> ranges) override;

private:
    Ref<Object> _overlay; // hidden, and ignored by the layout; copies of it lie behind the glyphs

    DESCRIBE(CharListHighlightBehaviour, CharListSelectionBehaviour, _overlay)
};
