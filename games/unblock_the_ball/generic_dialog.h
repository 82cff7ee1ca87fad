#pragma once
#include "engine/core.h"

namespace unblock_the_ball {

/// Shows one of several dialogs, and hides the others.
class GenericDialog final : public Component {
public:
    void SetActiveDialog(Name name, std::string_view text); // if `text` is "default", the dialog shows its usual text

private:
    void OnStart() override;
    std::vector<Ref<Object>> dialogs;

    DESCRIBE(GenericDialog, Component, dialogs)
};

}
