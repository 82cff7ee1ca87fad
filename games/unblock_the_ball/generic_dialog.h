#pragma once
#include "engine/core.h"

namespace unblock_the_ball {

/// Several dialogs over its parent, of which one shows.
class GenericDialog final : public Component {
public:
    void SetActiveDialog(Name name, std::string_view text); // "default" keeps its own text

private:
    void OnStart() override;
    std::vector<Ref<Object>> dialogs;

    DESCRIBE(GenericDialog, Component, dialogs)
};

}
