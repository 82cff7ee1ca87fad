#include "sweep.h"
#include "backend/metadata/metadata_files.h"
#include "backend/services/metadata_service.h"
#include "backend/services/student_service.h"
#include "content/activity/activity_base.h"
#include "content/activity/template_canvases.h"
#include "content/play/scene_names.h"
#include "content/progress/content_play_progress_handler.h"
#include "driver.h"
#include "engine/device/permissions.h"
#include "engine/net/http.h"
#include "engine/scene/data.h"
#include "engine/scene/random.h"
#include "engine/scene/scenes.h"
#include "engine/scene/workers/stepped_clock.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/devices/hand.h"
#include "fidget.h"
#include "onlooker.h"
#include "sample_play.h"
#include "school/server/school.h"
#include "share.h"
#include "shell/boot/app_launcher.h"
#include "shell/language/localized_text.h"
#include "shell/popups/no_internet_popup.h"
#include "shell/popups/one_button_popup.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"
#include <algorithm>
#include <fmt/format.h>
#include <set>
#include <stdexcept>

namespace {

using Handler = ContentPlayProgressHandler;
using WayOut = Fidget::WayOut;
using namespace ContentPlayer::Constants;

constexpr double Patience = 120; // the longest wait for anything, in seconds of the app's own clock
// How many seconds to play: LongPlay for the first content of a type and for contents with a bundle, Glimpse for all
// others, which differ only in their data.
constexpr double LongPlay = 45, Glimpse = 5;

template <class... A>
void Expect(bool isSo, fmt::format_string<A...> otherwise, A&&... values)
{
    if (!isSo)
        throw std::runtime_error(fmt::format(otherwise, std::forward<A>(values)...));
}

void AnswerPopup(std::string_view button)
{
    SteppedClock::Wait(0.5);
    const Object* found = Onlooker::Find(button);
    Expect(found && std::ranges::count(Onlooker::Touchable(), found), "a finger can't reach {}", button);
    Hand::Tap(Hand::Middle(*found));
    SteppedClock::Wait(0.1);
}

/// Simulates a network that keeps failing, as long as this object exists. The network works for the first `goodFor`
/// seconds. After each popup that reports the missing network, it works again for two seconds.
class BadNetwork {
public:
    explicit BadNetwork(double goodFor)
    {
        _isBad = true;
        _goodUntil = Time::UnscaledNow() + goodFor;
        Attend();
    }
    ~BadNetwork() { _isBad = Http::PretendOffline = false; }

    static void Attend();

private:
    static inline bool _isBad = false;
    static inline double _goodUntil = 0;
};

void BadNetwork::Attend()
{
    if (!_isBad)
        return;
    if (Http::PretendOffline && UIManager::IsShowingUI<NoInternetPopup>()) {
        AnswerPopup("Retry"); // still without a network
        Http::PretendOffline = false;
        AnswerPopup("Retry");
        _goodUntil = Time::UnscaledNow() + 2;
    }
    Http::PretendOffline = Time::UnscaledNow() >= _goodUntil;
}

/// Whether a popup reports a problem. Not every popup does: one congratulates the child on a saved picture.
bool PopupTellsOfTrouble()
{
    for (const OneButtonPopup& popup : All<OneButtonPopup>())
        if (std::ranges::none_of(popup.Owner().GetAllBelow<Text>(),
                                 [](const Text* text) { return text->Written() == Localized("KEY_CONGRATS"); }))
            return true;
    return UIManager::IsShowingUI<NoInternetPopup>();
}

/// Repeats the step until it is done or the time is up. Returns whether it is done.
bool Repeat(Action step, double seconds, Function<bool()> isDone)
{
    for (const double end = Time::UnscaledNow() + seconds; !isDone() && Time::UnscaledNow() < end;) {
        BadNetwork::Attend();
        Expect(!PopupTellsOfTrouble(), "a popup reports a problem");
        step();
    }
    return isDone();
}

void Play() { Fidget::Once(WayOut::Avoided); }
void PlayOrLeave() { Fidget::Once(WayOut::Included); }

void GoToLesson()
{
    UIManager::DestroyAllUIs();
    SceneManager::_instance().PushScene(StudentScene());
    SteppedClock::Wait(0.5);
    SamplePlay::Open(SamplePlay::Lesson);
    SteppedClock::Wait(0.5);
}

/// Opens one content from the lesson's path, plays it and comes back to the path.
class Visit {
public:
    explicit Visit(const ContentMetadata& content);

    void LeaveAfter(double seconds);
    void PlayThrough(double seconds);
    bool IsComplete() const { return HasReported() && _reports->front() == GameplayProgress::Complete; }
    const char* _ending = "ended";

private:
    bool HasLeft() const { return Scenes::Current() == NORMAL_DELIVERABLE_CONTENTS_SCENE; }
    bool BringToItsEnd() const;
    void Leave(Action step);

    bool HasReported() const { return !_reports->empty(); }

    std::shared_ptr<std::vector<GameplayProgress>> _reports = std::make_shared<std::vector<GameplayProgress>>();
};

Visit::Visit(const ContentMetadata& content)
{
    Handler& handler = SamplePlay::HandlerInLesson(content);
    handler.Get<ContentPlayer::Player>()->_contentPlayProgressEvent.Add(
        nullptr, [reports = _reports](const ContentMetadata&, GameplayProgress outcome, int, const GamePlayParams*) {
            reports->push_back(outcome);
        });
    handler.Play();
    Expect(Repeat(SteppedClock::Step, Patience, [this] { return !HasLeft(); }), "it doesn't open");
}

void Visit::LeaveAfter(double seconds)
{
    Repeat(Play, seconds, [this] { return HasReported(); });
    Leave(Fidget::TryToLeave);
}

void Visit::PlayThrough(double seconds)
{
    const auto hasReported = [this] { return HasReported(); };
    if (Repeat(Play, seconds, hasReported))
        return Leave(PlayOrLeave);
    const bool isFilm = Scenes::Current() == VIDEO_ENGINE_SCENE;
    _ending = BringToItsEnd() ? "was brought to its end" : "was left";
    if (!isFilm)
        Repeat(PlayOrLeave, 5, hasReported);
    Leave(Fidget::TryToLeave);
    Expect(!isFilm || IsComplete(), "the film was watched to its end, but doesn't count as done");
}

/// Ends the content, because random play seldom solves an exercise. Returns false if this kind can't be ended from
/// outside.
bool Visit::BringToItsEnd() const
{
    if (SamplePlay::BringToItsEnd())
        return true;
    if (Scenes::Current() != VIDEO_ENGINE_SCENE)
        return false;
    const auto watch = [] {
        if (const Object* play = Onlooker::Find("Bar/Play"))
            play->Get<Button>()->Click();
        SteppedClock::Wait(0.2);
    };
    const auto isFading = [this] {
        const Object* back = Onlooker::Find("Back");
        return HasReported() || (back && !back->Get<Button>()->IsUsable());
    };
    Expect(Repeat(watch, Patience, isFading), "the film doesn't end");
    return true;
}

void Visit::Leave(Action step)
{
    // Don't touch anything once the content has reported its result: the path may show in the next frame, and a tap
    // would open one of its items.
    Expect(Repeat(step, Patience, [this] { return HasReported() || HasLeft(); }), "there is no way out");
    Expect(Repeat(SteppedClock::Step, Patience, [this] { return HasLeft(); }), "the lesson's path doesn't come back");
    SteppedClock::Wait(0.3);
    Expect(_reports->size() == 1, "it has reported {} results instead of one", _reports->size());
    if (!HasLeft() || Handler::IsPlaying()) // the last tap has opened something on the path
        GoToLesson();
}

/// Opens a content whose bundle can't be downloaded. A popup tells the child about the problem. After a tap on the
/// popup's button, the app must not go on loading or playing the content.
void AskForMissingBundle(const ContentMetadata& content)
{
    const BadNetwork network(0);
    SamplePlay::HandlerInLesson(content).Play();
    SteppedClock::Wait(2);
    // If there is no popup, an earlier content has already downloaded the bundle.
    if (UIManager::IsShowingUI<OneButtonPopup>()) {
        Http::PretendOffline = false;
        AnswerPopup("Ok");
        SteppedClock::Wait(2);
        Expect(!Handler::IsPlaying() && !UIManager::IsShowingUI<LoadingUI>(), "without its bundle, it never gives up");
    }
}

// ---- contents as questions of an assessment ----

/// Plays a template as a question of an assessment. The template must stay open after it has reported its result. If
/// the child goes on tapping, the template must not report a second result.
void PlayAsQuestion(const ContentMetadata& content, LearningType kind, double seconds)
{
    UIManager::DestroyAllUIs();
    Scenes::Load(TEMPLATE_ENGINE_SCENE);
    SteppedClock::Step();
    TemplateConfigParams settings;
    settings.learningType = kind;
    settings.allowedAttempts = kind == LearningType::FORMATIVE_ASSESSMENT ? 2 : 1;
    settings.canvases = Copy(*Packed("Prefabs/Templates/TemplateCanvases"), nullptr).Get<TemplateCanvases>();
    const Object& packed = *Packed(fmt::format("Prefabs/Templates/{}", NameOfType(content._contentType)));
    const Ref<ActivityBase> question = Copy(packed, settings.canvases->_contentCanvas.Get()).Get<ActivityBase>();

    const auto answers = std::make_shared<std::vector<PageAttempts>>();
    question->Load(content, settings, [answers](const ContentMetadata&, TemplateProgress& progress) {
        answers->push_back({progress.CorrectAttempts(), progress.TotalAttempts()});
    });
    if (!Repeat(Play, seconds, [&] { return !answers->empty(); }) && question)
        SamplePlay::End(*question);
    Repeat(Play, 3, [] { return false; });
    Expect(answers->size() == 1, "as a question, it has reported {} results instead of one", answers->size());
    const auto [correct, total] = answers->front();
    Expect(0 <= correct && correct <= total, "as a question, it counts {} right answers out of {}", correct, total);
    Expect(bool(question), "as a question, it has removed itself");
    question->Unload();
    SteppedClock::Wait(1);
}

std::string StatementOf(const ContentMetadata& content) { return "Sweep_" + content._id; }

/// Adds an entry for each content to the file of assessment questions, so that any content can be a question. Such an
/// entry is called a statement here. Call this before the app reads the file for the first time.
void WriteStatements()
{
    constexpr const char* File = "AssessmentQuestion";
    auto statements = MetadataFiles::Read<TextMap<AssessmentQuestion>>(File);
    for (const ContentMetadata& content : Metadata()._allContentList())
        statements[StatementOf(content)]._contentMetadataId = content._id;
    Expect(MetadataFiles::Write(File, ToJson(statements)), "the questions of assessments can't be stored");
}

/// As long as this object exists, a sample assessment has only two questions. Both of them play the content `asked`.
class BorrowedAssessment {
public:
    BorrowedAssessment(AssessmentInput& input, const ContentMetadata& asked) : _input(input), _before(input)
    {
        _input._assesmentQuestions.assign(2, {StatementOf(asked), asked._id, {}, asked._contentType});
    }
    ~BorrowedAssessment() { _input = _before; }

private:
    AssessmentInput& _input;
    const AssessmentInput _before;
};

ActivityBase* QuestionOnScreen()
{
    for (ActivityBase& activity : All<ActivityBase>())
        if (&activity.Owner() != AppLauncher::runningObject.Get())
            return &activity;
    return nullptr;
}

void PlayInAssessment(const ContentMetadata& content)
{
    for (const ContentMetadata& assessment : Metadata()._allContentList()) {
        if (assessment._contentType != ContentType::Assessment || !SamplePlay::CanBePlayed(assessment))
            continue;
        auto* input = Metadata().GetTemplateMetadata<AssessmentInput>(assessment);
        if (!input || input->_assessmentType != AssessmentType::FORMATIVE)
            continue;
        const BorrowedAssessment borrowed(*input, content);
        Visit visit(assessment);
        for (size_t i = 0; i < input->_assesmentQuestions.size(); ++i) {
            Expect(Repeat(Play, Patience, QuestionOnScreen), "an assessment doesn't show it");
            const Ref<ActivityBase> question = QuestionOnScreen();
            if (!Repeat(Play, Glimpse, [&] { return !question; }))
                SamplePlay::End(*question);
            Expect(Repeat(Play, Patience, [&] { return !question; }), "an assessment doesn't go on after it");
        }
        return visit.PlayThrough(Glimpse);
    }
}

// ---- one content ----

/// Returns whether the school has a result for this content. Also deletes the result from the school's records, so that
/// the next call finds only a newer result.
bool TakeResult(const school::School& school, const std::string& contentId)
{
    const int64_t child = School()._currentStudent->_studentId;
    school::Kept kept = school.KeptOf(child);
    school::KeptTask* task = kept._tasks.Find(SamplePlay::Lesson);
    if (!task || !task->_contents.Has(contentId))
        return false;
    task->_contents.Remove(contentId);
    school.Keep(child, kept);
    return true;
}

void CheckSchool(const school::School& school, const ContentMetadata& content, const Visit& visit)
{
    const ContentType type = content._contentType;
    if (type != ContentType::Assessment && type != ContentType::WordsGames) // no results of these are kept
        Expect(TakeResult(school, content._id) == visit.IsComplete(), "the school has {}",
               visit.IsComplete() ? "no result" : "a result, although the child left");
}

void TryOnBadNetwork(const school::School& school, const ContentMetadata& content)
{
    const bool hasBundle = NeedsBundle(content._contentType) || content._contentType == ContentType::WordsGames;
    if (hasBundle) {
        AskForMissingBundle(content);
        GoToLesson();
    }
    const BadNetwork network(hasBundle ? 2 : 0);
    Visit visit(content);
    visit.PlayThrough(Glimpse);
    // The lesson's path needs the network, too. If a popup reports a missing network, Repeat() answers the popup.
    Repeat(SteppedClock::Step, 0.5, [] { return false; });
    CheckSchool(school, content, visit);
}

/// Visits a content in every way. Returns how the last visit ended.
std::string Try(const school::School& school, const ContentMetadata& content, double seconds)
{
    const ContentType type = content._contentType;
    for (const double stay : {Random::Number(0, 1), Random::Number(2, 5)}) {
        if (type == ContentType::Assessment)
            break; // has no Back
        Visit visit(content);
        visit.LeaveAfter(stay);
        CheckSchool(school, content, visit);
    }
    Visit visit(content);
    visit.PlayThrough(seconds);
    CheckSchool(school, content, visit);

    if (SamplePlay::IsExercise(type)) {
        if (seconds == LongPlay)
            PlayInAssessment(content);
        PlayAsQuestion(content, LearningType::SUMMATIVE_ASSESSMENT, seconds / 2);
        if (seconds == LongPlay)
            PlayAsQuestion(content, LearningType::FORMATIVE_ASSESSMENT, seconds / 2);
        GoToLesson();
    }
    return visit._ending;
}

struct Sample {
    ContentMetadata _content;
    double _seconds;
};

std::vector<Sample> Chosen(const std::string& which)
{
    const Share share(which);
    std::vector<Sample> chosen;
    std::set<ContentType> met;
    for (const ContentMetadata& content : SamplePlay::Named(share ? "all" : which, [](const ContentMetadata& each) {
             const ContentType type = each._contentType;
             const bool isPath = IsLesson(type) || IsGuidedReading(type);
             return isPath || type == ContentType::MiniGames ? "" : each._id;
         })) {
        const ContentType type = content._contentType;
        chosen.push_back({content, met.insert(type).second || NeedsBundle(type) ? LongPlay : Glimpse});
    }
    std::ranges::stable_sort(chosen, std::greater(), &Sample::_seconds); // so that all shares take about as long
    share.Deal(chosen);
    return chosen;
}

}

bool Sweep::Run(const school::School& school, const std::string& which)
try {
    const uint64_t seed = Random::Bits();
    int faults = 0;
    // The app must not record people who are in the room during the test. This also tests whether a child who can't
    // record is shown a way out.
    Permissions::SetAnswer(Permission::Microphone, PermissionAnswer::Refused);
    Permissions::SetAnswer(Permission::Camera, PermissionAnswer::Refused);
    WriteStatements();
    GoToLesson();
    for (const auto& [content, seconds] : Chosen(which)) {
        fmt::print(stderr, "sweep {} …\n", content._id); // after a crash, this shows where it happened
        Random::Seed(seed + std::hash<std::string>()(content._id));
        try {
            TakeResult(school, content._id);
            // This comes first, because the content's files haven't been downloaded yet. The errors that it logs don't
            // count.
            if (seconds == LongPlay)
                TryOnBadNetwork(school, content);
            const int errors = ErrorCount();
            const std::string ending = Try(school, content, seconds);
            Expect(ErrorCount() == errors, "there are errors in the log");
            fmt::print(stderr, "sweep {}: good; it {}\n", content._id, ending);
        } catch (const std::runtime_error& fault) {
            const std::string picture = fmt::format("out/sweep_{}.png", content._id);
            Driver::SavePicture(picture);
            fmt::print(stderr, "sweep {}: WRONG, {} (see {})\n", content._id, fault.what(), picture);
            ++faults;
            GoToLesson();
        }
    }
    return faults == 0;
} catch (const std::runtime_error& fault) {
    fmt::print(stderr, "sweep: {}\n", fault.what());
    return false;
}
