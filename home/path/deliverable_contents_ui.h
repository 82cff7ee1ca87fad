#pragma once
#include "home/path/base_deliverable_contents.h"

/// The screen with the path through a lesson.
class DeliverableContentsUI final : public BaseDeliverableContents {
public:
    DeliverableContentsUI();

private:
    void AskForContents(int64_t studentId) override;

    DESCRIBE(DeliverableContentsUI, BaseDeliverableContents)
};

/// The screen with the path through a guided-reading book. If all contents are done when the screen opens, it reports
/// the book as finished.
class GRContentsUI final : public BaseDeliverableContents {
public:
    GRContentsUI();

private:
    void AskForContents(int64_t studentId) override;
    void OnDeliverableContentsReceived(bool success, const BackendResponse::DeliverableEntity* entity, ErrorType error,
                                       int statusCode) override;

    DESCRIBE(GRContentsUI, BaseDeliverableContents)
};
