#pragma once
#include "backend/services/metadata_service.h"
#include "backend/services/service_factory.h"
#include "backend/services/student_service.h"
#include "content/progress/content_play_progress_handler.h"
#include "core/bundles/ab_download_manager.h"
#include "engine/scene/scenes.h"
#include "shell/screens/scene_loaders.h"
#include "shell/tests/on_screen.h"

/// Base of tests in which a signed-in child starts on the path of its first lesson. The screens of the home, the
/// library and the path are replaced by empty scenes.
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
