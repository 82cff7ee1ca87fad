#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Text;
}

/// Shown in place of the lessons when the school gave none.
class NoDeliverables final : public Component {
public:
    void ShowNoDeliverablesPack(); // for a child who will get lessons later
    void ShowSummerPack();         // for when the school has closed the app

private:
    void Show(std::string_view heading, std::string_view details);
    Needed<Text> _messageHeading, _messageDetails;
    Needed<Object> _noDeliverablesPack, _summerPack; // pictures

    DESCRIBE(NoDeliverables, Component, _messageHeading, _messageDetails, _noDeliverablesPack, _summerPack)
};
