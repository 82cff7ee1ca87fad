#pragma once
#include "checks_itself.h"
#include "object.h"

namespace engine {

/// For a component that works on other components of its object: `class Sway final : public Component, public
/// NeedsBeside<Sprite>`. A data file in which one of them is missing has a mistake, and a bundle (downloaded content)
/// with mistakes isn't played.
template <class... Others>
class NeedsBeside : public ChecksItself {
    void FindMistakes(std::vector<std::string>& mistakes) const override
    {
        const auto& self = dynamic_cast<const Component&>(*this);
        const auto ask = [&](const Component* other, const Type& type) {
            if (!other)
                mistakes.push_back("its object has no " + std::string(type._name));
        };
        (ask(self.Get<Others>(), Described::TypeOf<Others>()), ...);
    }
};

}
