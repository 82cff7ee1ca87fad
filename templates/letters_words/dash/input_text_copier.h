#pragma once
#include "engine/core.h"
#include "engine/ui/typing/input_field.h"

namespace dash {

/// Copies what an author types into the field _copyFrom. The Text on this component's object shows the copy.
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
