#pragma once
#include "engine/core.h"
#include "engine/ui/typing/input_field.h"

namespace dash {

/// For authors: the Text on the same object shows all that is typed into a field.
class InputTextCopier final : public Component {
public:
    void SetAgain();

    Ref<InputField> _copyFrom;
    Function<void(std::string_view)> _textUpdateListener;

private:
    void OnStart() override;

    DESCRIBE(InputTextCopier, Component, _copyFrom, SetAgain)
};

}
