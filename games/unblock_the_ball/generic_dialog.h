#pragma once
#include "engine/core.h"

namespace unblock_the_ball {

/// Covers its parent object with one of several dialogs.
class GenericDialog final : public Component {
public:
    void SetActiveDialog(Name name, std::string_view text); // if the text is "default", the dialog keeps its own

private:
    void OnStart() override;
    std::vector<Ref<Object>> dialogs;

    DESCRIBE(GenericDialog, Component, dialogs)
};

}
