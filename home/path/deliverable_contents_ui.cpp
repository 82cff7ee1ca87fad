#include "home/path/deliverable_contents_ui.h"
#include "backend/services/student_service.h"

COMPONENT(DeliverableContentsUI);
COMPONENT(GRContentsUI);

using BackendResponse::DeliverableStatus;

DeliverableContentsUI::DeliverableContentsUI()
    : BaseDeliverableContents({StatusCodes::LESSON_UNASSIGNED, "KEY_LESSON_UNASSIGNED"})
{}
void DeliverableContentsUI::AskForContents(int64_t studentId)
{
    School().GetNormalDeliverableContents(studentId, Deliverable());
}

GRContentsUI::GRContentsUI() : BaseDeliverableContents({StatusCodes::BOOK_UNASSIGNED, "KEY_BOOK_UNASSIGNED"}) {}
void GRContentsUI::AskForContents(int64_t studentId) { School().GetGRDeliverableContents(studentId, Deliverable()); }

void GRContentsUI::OnDeliverableContentsReceived(bool success, const BackendResponse::DeliverableEntity* entity,
                                                 ErrorType error, int statusCode)
{
    BaseDeliverableContents::OnDeliverableContentsReceived(success, entity, error, statusCode);
    if (!IsClosed(Deliverable()._deliverableStatus) && IsAllDone(DeliverableEntity->_deliverableContents))
        School().PutGuidedReadingDeliverableStatus(DeliverableStatus::FINISHED, Deliverable()._payload);
}
