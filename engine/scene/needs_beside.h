#pragma once
#include "checks_itself.h"
#include "object.h"

namespace engine {

/// Derive a component from this if its object must have certain other components, too:
/// `class Sway final : public Component, public NeedsBeside<Sprite>`
/// It is a mistake if a data file leaves one of them out, and a bundle (downloaded content) with mistakes isn't played.
template <class... Others>
class NeedsBeside : public ChecksItself {
    void FindMistakes(std::vector<std::string>& mistakes) const override
    {
        const auto& self = dynamic_cast<const Component&>(*this);
        const auto ask = [&](const Component* other, const Type& type) {
            if (!other)
                mistakes.push_back("its object also needs " + std::string(type._name));
        };
        (ask(self.Get<Others>(), Described::TypeOf<Others>()), ...);
    }
};

}
