#pragma once
#include "backend/services/metadata_service.h"
#include "backend/services/service_factory.h"
#include "backend/services/student_service.h"
#include "content/progress/content_play_progress_handler.h"
#include "core/bundles/ab_download_manager.h"
#include "engine/scene/scenes.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_loaders.h"
#include "shell/tests/on_screen.h"

/// A child at home, whose activities end as the test says.
class Playing : public OnScreen {
protected:
    Playing();
    ~Playing() override;

    using Handler = ContentPlayProgressHandler;
    using Status = BackendResponse::DeliverableStatus;

    static IStudentService& Student() { return ServiceFactory::instance().StudentService(); }
    static const ContentMetadata& Content(std::string_view id)
    {
        return *ServiceFactory::instance().MetadataService().GetContentMetadata(id);
    }
    /// Lesson_1 as the school describes it, and its first item or another one.
    static BackendResponse::DeliverableDTO Lesson(Status status = Status::ASSIGNED);
    static BackendResponse::DeliverableContent Item(const std::string& id = "LetterSelection_1");

    void Begin(Handler& handler); // until the activity runs and has its data
    static void End(GameplayProgress progress, const GamePlayParams* params = nullptr);
    void RunUntilIn(std::string_view scene);
    std::string Message(); // of the next popup, as its key
    void PressOk();
    school::KeptTask Kept() const; // what the school knows about the lesson

    // The activity that was started last.
    static inline std::optional<ContentPlayer::EngineTask> _task;
    static inline bool _opens = true; // else it can't be played
    static constexpr int64_t Maryam = 1001;
    static inline std::string _reported; // answers and scores of games, as they were sent

private:
    Ref<ABDownloadManager> _bundles;
};
