#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Shape;
class Text;
}

namespace drop_in_box {

/// A box with its label.
class ContainerHandlerDropInBox final : public Component {
public:
    void Populate(std::string_view label, Colour colour);

private:
    Needed<Text> _currentText;
    Needed<Shape> _front;

    DESCRIBE(ContainerHandlerDropInBox, Component, _currentText, _front)
};

/// A card with a word, which the child puts into a box.
class CardForDropInBox final : public Component {
public:
    void Populate(std::string_view word);
    void FallInto(const Object& box); // the card falls into the box and disappears

private:
    Needed<Text> _currentText;

    DESCRIBE(CardForDropInBox, Component, _currentText)
};

}
