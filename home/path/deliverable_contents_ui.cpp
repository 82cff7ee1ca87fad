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

/// Marks all contents of a finished book as done, so that the child can play them. The school's answer may say
/// otherwise if the book has been assigned again, because the request doesn't say which assignment is meant.
void GRContentsUI::OnDeliverableContentsReceived(bool success, const BackendResponse::DeliverableEntity* entity,
                                                 ErrorType error, int statusCode)
{
    const bool isClosed = IsClosed(Deliverable()._deliverableStatus);
    BackendResponse::DeliverableEntity book = entity ? *entity : BackendResponse::DeliverableEntity();
    for (BackendResponse::DeliverableContent& item : book._deliverableContents)
        if (isClosed)
            item._status = ContentProgress::COMPLETED;
    BaseDeliverableContents::OnDeliverableContentsReceived(success, entity ? &book : nullptr, error, statusCode);
    if (!isClosed && IsAllDone(DeliverableEntity->_deliverableContents))
        School().PutGuidedReadingDeliverableStatus(DeliverableStatus::FINISHED, Deliverable()._payload);
}
