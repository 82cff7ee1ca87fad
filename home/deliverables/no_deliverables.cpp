#include "home/deliverables/no_deliverables.h"
#include "engine/text/text.h"

COMPONENT(NoDeliverables);

void NoDeliverables::ShowNoDeliverablesPack()
{
    Show("KEY_NO_DELIVERABLES_FOUND_HEADING", "KEY_NO_DELIVERABLES_FOUND_DETAILS");
    _noDeliverablesPack->Show();
    _summerPack->Hide();
}

void NoDeliverables::ShowSummerPack()
{
    Show("KEY_DISABLED_SCHOOL_MSG_HEADING", "KEY_DISABLED_SCHOOL_MSG_DETAILS");
    _noDeliverablesPack->Hide();
    _summerPack->Show();
}

void NoDeliverables::Show(std::string_view heading, std::string_view details)
{
    _messageHeading->SetText(heading);
    _messageDetails->SetText(details);
    Component::Show();
}
