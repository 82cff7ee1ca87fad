#pragma once
#include "engine/core.h"
#include "engine/ui/typing/input_field.h"

namespace dash {

/// Makes the Text on this component's object show what an author types into the field _copyFrom.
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
