#pragma once
#include "engine/core.h"

namespace engine {
class Text;
}

namespace CueSports {

/// Who has won.
class UIPnlMatchResult final : public Component {
public:
    void Activate(std::string_view message);

private:
    Ref<Text> txtResult;
    DESCRIBE(UIPnlMatchResult, Component, txtResult)
};

}
