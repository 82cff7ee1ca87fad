#pragma once
#include "engine/core.h"
#include "engine/ui/typing/input_field.h"

namespace dash {

/// Shows the text of the input field _copyFrom in a second place, while an author types. Put this component on an
/// object with a Text, which then shows the copy.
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
