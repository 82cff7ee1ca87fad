#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include <span>

class RtlText;
namespace engine {
class Grid;
}

namespace book_words {

/// A cell in the grid of a page, with a card that shows a word. The grid sets the position of the cell. The card is the
/// cell's first child object, so the code can move and animate the card within the cell.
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
