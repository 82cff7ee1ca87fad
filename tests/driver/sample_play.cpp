#include "sample_play.h"
#include "backend/services/metadata_service.h"
#include "backend/services/student_service.h"
#include "content/activity/activity_base.h"
#include "content/engines/common_game_handler.h"
#include "content/progress/content_play_progress_handler.h"
#include "engine/scene/scenes.h"
#include "engine/scene/workers/stepped_clock.h"
#include "engine/storage/files.h"
#include "home/games_path/screen_time/game_screen_timer.h"
#include "school/server/school.h"
#include "share.h"
#include "shell/boot/app_launcher.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"
#include <fmt/format.h>
#include <set>
#include <stdexcept>

using BackendResponse::DeliverableDTO;
using ContentPlayer::EngineActionResolver;
using Handler = ContentPlayProgressHandler;

static bool HasPath(ContentType type) { return IsLesson(type) || IsGuidedReading(type); }

bool SamplePlay::CanBePlayed(const ContentMetadata& content)
{
    const ContentType type = content._contentType;
    if (HasPath(type))
        return true;
    if (PlaysInTemplateScene(type))
        return Files::Exists(fmt::format("packed:/Prefabs/Templates/{}.json", NameOfType(type)));
    return EngineActionResolver::ResolveAction(content) && (!NeedsBundle(type) || !content._androidHash.empty());
}

bool SamplePlay::IsExercise(ContentType type)
{
    using enum ContentType;
    constexpr ContentType HostsAndBooks[] = {
        Assessment, ListeningTemplate, InteractiveVideoTemplate,  InteractiveEbooks, StaticToolTemplate,
        PhonicBook, PBookWords,        Interactive3DBooksOCRData, PBookQuestions,    StaticTemplate,
        WordsGames};
    return PlaysInTemplateScene(type) && !HasPath(type) &&
           std::ranges::find(HostsAndBooks, type) == std::end(HostsAndBooks);
}

std::string SamplePlay::Contents(const school::School& school)
{
    std::string lines;
    for (const ContentMetadata& content : school.Contents())
        if (CanBePlayed(content))
            lines += fmt::format("{} {}\n", content._id, NameOfType(content._contentType));
    return lines;
}

std::vector<ContentMetadata> SamplePlay::Chosen(const std::string& which, SeriesOf seriesOf)
{
    const Share share(which);
    std::vector<ContentMetadata> chosen;
    std::set<std::string> met;
    for (const ContentMetadata& content : Metadata()._allContentList()) {
        const std::string series = CanBePlayed(content) ? seriesOf(content) : "";
        const bool isNamed = content._id == which || NameOfType(content._contentType) == which;
        if (!series.empty() && (share ? met.insert(series).second : isNamed))
            chosen.push_back(content);
    }
    share.Deal(chosen);
    return chosen;
}

std::vector<ContentMetadata> SamplePlay::Named(const std::string& which, SeriesOf seriesOf)
{
    std::vector<ContentMetadata> chosen = Chosen(which, std::move(seriesOf));
    if (chosen.empty())
        throw std::runtime_error(
            fmt::format("there is nothing to play called {}; build/drive --contents lists all ids and kinds", which));
    return chosen;
}

std::string SamplePlay::GameOrKind(const ContentMetadata& content)
{
    const ContentType type = content._contentType;
    if (IsLesson(type) || IsGuidedReading(type))
        return {};
    return type == ContentType::MiniGames || NeedsBundle(type) ? content._id : std::string(NameOfType(type));
}

static void WaitUntil(Function<bool()> isDone, std::string_view otherwise)
{
    for (int frames = 0; !isDone(); ++frames) {
        if (frames > 60 * 60)
            throw std::runtime_error(std::string(otherwise));
        SteppedClock::Step();
    }
}

/// Sends this request to the school, and passes the record in its answer to `take`. Does nothing if the request fails.
template <class Record, class... Rest, class Take>
static void Ask(void (IStudentService::*request)(), Event<bool, const Record*, Rest...>& answer, Take take)
{
    bool isAnswered = false;
    const uint32_t listening = answer.Add(nullptr, [&](bool, const Record* record, Rest...) {
        if (!std::exchange(isAnswered, true) && record)
            take(*record);
    });
    (School().*request)();
    for (int frames = 0; !isAnswered && frames < 60 * 60; ++frames)
        SteppedClock::Step();
    answer.Remove(listening);
}

static std::optional<DeliverableDTO> Assigned(const ContentMetadata& content)
{
    std::optional<DeliverableDTO> found;
    const auto search = [&](const BackendResponse::Deliverables& work) {
        for (const auto& category : work._incompleteDeliverables)
            for (const DeliverableDTO& task : category._contents)
                if (task._contentId == content._id)
                    found = task;
    };
    if (IsGuidedReading(content._contentType))
        Ask(&IStudentService::GetGRDeliverables, School()._grDeliverableReceiveEvent, search);
    else
        Ask(&IStudentService::GetDeliverables, School()._deliverableReceiveEvent, search);
    return found;
}

static void OpenGame(const ContentMetadata& game, const Action& onTap)
{
    SceneManager::_instance().PushScene(GamesPathScene());
    WaitUntil([] { return GameScreenTimer::instance() && GameScreenTimer::instance()->HasRecord(); },
              "the school doesn't say how long games may be played");
    GamePlayParams start;
    start._contentId = game._id;
    Ask(&IStudentService::GetAllGames, School()._allGamesReceiveEvent, [&](const auto& all) {
        for (const auto& term : all._allTermGames)
            for (const auto& known : term._games)
                if (known._gameId == game._id) {
                    start._coinsCollected = known._coins;
                    start._currentLevel = known._currentLevel;
                }
    });
    onTap();
    Handler::GetHandler(game, {}, start).Play();
}

static void OpenWork(const ContentMetadata& content, const Action& onTap)
{
    std::optional<DeliverableDTO> task = Assigned(content);
    onTap();
    if (!task && !HasPath(content._contentType))
        return Handler::GetHandler(content, {}).Play();
    if (!task) {
        task.emplace()._contentId = content._id;
        task->_deliverableStatus = BackendResponse::DeliverableStatus::FINISHED;
    }
    Handler::PlayContentViaDeliverableDTO(*task);
}

void SamplePlay::Open(const std::string& contentId, Action onTap)
{
    const ContentMetadata* content = Metadata().GetContentMetadata(contentId);
    if (!content)
        throw std::runtime_error(
            fmt::format("the school has no content {}; build/drive --contents lists them all", contentId));
    if (Handler::IsPlaying()) {
        UIManager::DestroyAllUIs(); // as if a push message led the child away
        SceneManager::_instance().PushScene(StudentScene());
        WaitUntil([] { return !Handler::IsPlaying(); }, "the content that was played before doesn't end");
    }
    content->_contentType == ContentType::MiniGames ? OpenGame(*content, onTap) : OpenWork(*content, onTap);

    const std::string before(Scenes::Current());
    WaitUntil([&] { return Scenes::Current() != before; }, "the content doesn't open");
    SteppedClock::Wait(0.1);
    WaitUntil([] { return !UIManager::IsShowingUI<LoadingUI>(); }, "the content never finishes loading");
    if (!HasPath(content->_contentType) && !Handler::IsPlaying())
        throw std::runtime_error("the content has failed to open; the log above may say why");
}

// ---- as an item of a lesson ----

/// Assessments are an exception: they are played on their own, not as items of the lesson.
Handler& SamplePlay::HandlerInLesson(const ContentMetadata& content)
{
    if (content._contentType == ContentType::Assessment)
        return Handler::GetHandler(content, {});
    const auto payload = [](std::string_view type, std::string_view id) {
        return fmt::format(R"({{"_deliverableId":"{}","_type":"{}","_studentId":{},"_contentId":"{}"}})", Lesson, type,
                           School()._currentStudent->_studentId, id);
    };
    DeliverableDTO lesson;
    lesson._id = lesson._contentId = Lesson;
    lesson._deliverableStatus = BackendResponse::DeliverableStatus::STARTED;
    lesson._payload._text = payload("LESSON", Lesson);
    BackendResponse::DeliverableContent item;
    item._contentId = content._id;
    item._contentTypeId = int32_t(content._contentType);
    item._payload._text = payload("CONTENT", content._id);
    return Handler::GetHandler(lesson, item, {});
}

void SamplePlay::End(ActivityBase& activity)
{
    activity.StopAll();
    activity.ShowResult();
}

/// Tests need this, because random play seldom solves an exercise.
bool SamplePlay::BringToItsEnd()
{
    if (auto activity = AppLauncher::runningObject ? AppLauncher::runningObject->Get<ActivityBase>() : nullptr)
        return End(*activity), true;
    if (CommonGameHandler* host = CommonGameHandler::instance())
        return host->GameFinished(3), true;
    return false;
}
