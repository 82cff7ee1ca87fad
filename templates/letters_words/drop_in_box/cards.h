#pragma once
#include "engine/core.h"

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
    Ref<Text> _currentText;
    Ref<Shape> _front;

    DESCRIBE(ContainerHandlerDropInBox, Component, _currentText, _front)
};

/// A word to put into a box.
class CardForDropInBox final : public Component {
public:
    void Populate(std::string_view word);
    void FallInto(const Object& box); // and is gone

private:
    Ref<Text> _currentText;

    DESCRIBE(CardForDropInBox, Component, _currentText)
};

}
