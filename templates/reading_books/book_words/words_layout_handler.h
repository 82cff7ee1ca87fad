#pragma once
#include "engine/core.h"
#include <span>

class RtlText;
namespace engine {
class Grid;
}

namespace book_words {

/// A card. What is seen of it is its first child.
class PBookWord final : public Component {
public:
    void Populate(std::string_view key, Action onClick);

private:
    void OnClick();

    Ref<RtlText> _wordTxt;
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
    Ref<Grid> _gridLayout;
    Ref<Object> _wordTemplate;

    DESCRIBE(WordsLayoutHandler, Component, _gridLayout, _wordTemplate)
};

}
