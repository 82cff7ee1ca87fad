#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include <span>

class RtlText;
namespace engine {
class Grid;
}

namespace book_words {

/// A card with a word. A WordsLayoutHandler (below) puts this component's object into a grid. The visible card is the
/// first child object, so that the code can move and animate the card inside its place in the grid.
class PBookWord final : public Component {
public:
    void Populate(std::string_view key, Action onClick);

private:
    void OnClick();

    Needed<RtlText> _wordTxt;
    Action _onClick;

    DESCRIBE(PBookWord, Component, _wordTxt, OnClick)
};

/// One page of cards.
class WordsLayoutHandler final : public Component {
public:
    void Populate(std::span<const std::string> keys, Function<void(std::string_view key)> onClick);
    void SlideIn(float duration);
    void SlideOut(Point destination, float duration);

private:
    Needed<Grid> _gridLayout;
    Needed<Object> _wordTemplate;

    DESCRIBE(WordsLayoutHandler, Component, _gridLayout, _wordTemplate)
};

}
