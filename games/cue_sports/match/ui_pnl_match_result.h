#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Text;
}

namespace CueSports {

class UIPnlMatchResult final : public Component {
public:
    void Activate(std::string_view message);

private:
    Needed<Text> txtResult;
    DESCRIBE(UIPnlMatchResult, Component, txtResult)
};

}
