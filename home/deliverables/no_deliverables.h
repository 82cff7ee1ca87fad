#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Text;
}

/// The message that is shown if the school hasn't assigned any work.
class NoDeliverables final : public Component {
public:
    void ShowNoDeliverablesPack(); // says that lessons will come later
    void ShowSummerPack();         // says that the school has closed the app, as in the holidays

private:
    void Show(std::string_view heading, std::string_view details);
    Needed<Text> _messageHeading, _messageDetails;
    Needed<Object> _noDeliverablesPack, _summerPack; // pictures

    DESCRIBE(NoDeliverables, Component, _messageHeading, _messageDetails, _noDeliverablesPack, _summerPack)
};
