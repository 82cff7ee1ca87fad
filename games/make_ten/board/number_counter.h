#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Text;
}

namespace make_ten {

/// Shows the sum of a row or column, at the end of that row or column.
class NumberCounter final : public Component {
public:
    void UpdateValue(int newValue, int most); // a value above `most` is highlighted

private:
    int value = 0;
    Needed<Text> label;
    Needed<Text> highlightedLabel;

    DESCRIBE(NumberCounter, Component, label, highlightedLabel)
};

}
