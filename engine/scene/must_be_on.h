#pragma once
#include "checks_itself.h"
#include "object.h"

namespace engine {

/// Derive a component from MustBeOn if data files must not switch it off:
/// `class Lever final : public Component, public MustBeOn`
/// Do so if nobody can play without the component, and no code switches it on later. A data file that switches it off
/// has a mistake, and a bundle (downloaded content) with mistakes isn't played.
class MustBeOn : public ChecksItself {
protected:
    void FindMistakes(std::vector<std::string>& mistakes) const override
    {
        if (!dynamic_cast<const Component&>(*this).IsOn())
            mistakes.push_back("it must be switched on");
    }
};

}
