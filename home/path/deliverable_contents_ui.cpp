#include "home/path/deliverable_contents_ui.h"
#include "backend/services/service_factory.h"
#include "backend/services/student_service.h"

COMPONENT(DeliverableContentsUI);
COMPONENT(GRContentsUI);

using BackendResponse::DeliverableStatus;

static IStudentService& School() { return ServiceFactory::instance().StudentService(); }

DeliverableContentsUI::DeliverableContentsUI() : BaseDeliverableContents({364, "KEY_LESSON_UNASSIGNED"}) {}
void DeliverableContentsUI::AskForContents(int64_t studentId)
{
    School().GetNormalDeliverableContents(studentId, Deliverable());
}

GRContentsUI::GRContentsUI() : BaseDeliverableContents({489, "KEY_BOOK_UNASSIGNED"}) {}
void GRContentsUI::AskForContents(int64_t studentId) { School().GetGRDeliverableContents(studentId, Deliverable()); }

void GRContentsUI::OnDeliverableContentsReceived(bool success, const BackendResponse::DeliverableEntity* entity,
                                                 ErrorType error, int statusCode)
{
    BaseDeliverableContents::OnDeliverableContentsReceived(success, entity, error, statusCode);
    const DeliverableStatus status = Deliverable()._deliverableStatus;
    const bool isClosed = status == DeliverableStatus::FINISHED || status == DeliverableStatus::PRACTICAL;
    if (!isClosed && IsAllDone(DeliverableEntity._deliverableContents))
        School().PutGuidedReadingDeliverableStatus(DeliverableStatus::FINISHED, Deliverable()._payload);
}
