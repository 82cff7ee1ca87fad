#pragma once
#include "backend/services/metadata_service.h"
#include "backend/services/service_factory.h"
#include "backend/services/student_service.h"
#include "content/progress/content_play_progress_handler.h"
#include "core/bundles/ab_download_manager.h"
#include "engine/scene/scenes.h"
#include "shell/screens/scene_loaders.h"
#include "shell/tests/on_screen.h"

/// Base of tests that begin when a signed-in child has just opened Lesson_1. The home screen, the library and the
/// lesson's screen are replaced by empty scenes.
class AtHome : public OnScreen {
protected:
    explicit AtHome(ServiceMaker<IStudentService>::Make student = ServiceMaker<IStudentService>::_make);
    ~AtHome() override;

    using Handler = ContentPlayProgressHandler;
    using Status = BackendResponse::DeliverableStatus;

    /// Return Lesson_1, and an item of it, as the school sends them.
    static BackendResponse::DeliverableDTO Lesson(Status status = Status::ASSIGNED);
    static BackendResponse::DeliverableContent Item(const std::string& id = "LetterSelection_1");
    school::KeptTask Kept() const; // what the school knows about the lesson now

    void RunUntilIn(std::string_view scene);
    static constexpr int64_t Maryam = 1001;

private:
    Ref<ABDownloadManager> _bundles;
};
