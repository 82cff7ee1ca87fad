#pragma once
#include "checks_itself.h"
#include "object.h"

namespace engine {

/// For a component that no code switches on, and without which nobody can play: `class Lever final : public Component,
/// public MustBeOn`. A data file that switches it off has a mistake, and a bundle (downloaded content) with mistakes
/// isn't played.
class MustBeOn : public ChecksItself {
protected:
    void FindMistakes(std::vector<std::string>& mistakes) const override
    {
        if (!dynamic_cast<const Component&>(*this).IsOn())
            mistakes.push_back("it is switched off");
    }
};

}
