#pragma once
#include "checks_itself.h"
#include "object.h"

namespace engine {

/// Derive a component from this if nobody can play while it is switched off, and no code ever switches it on:
/// `class Lever final : public Component, public MustBeOn`
/// It is then a mistake if a data file switches the component off, and a bundle (downloaded content) with mistakes
/// isn't played.
class MustBeOn : public ChecksItself {
protected:
    void FindMistakes(std::vector<std::string>& mistakes) const override
    {
        if (!dynamic_cast<const Component&>(*this).IsOn())
            mistakes.push_back("it must be switched on");
    }
};

}
