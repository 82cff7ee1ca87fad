#include "templates/reading_books/recording/recording_activity.h"
#include "backend/services/student_service.h"
#include "content/activity/question_text.h"
#include "content/activity/template_canvases.h"
#include "content/header/activity_hud_view.h"
#include "content/header/hud_behaviors.h"
#include "content/play/item_done.h"
#include "core/audio/audio_manager.h"
#include "core/pictures/image_cache.h"
#include "core/vocabulary/status_codes.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "shell/popups/qirel_utility.h"
#include "shell/popups/two_button_popup.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/ui_manager.h"
#include <fmt/format.h>

namespace recording {

using Enumerations::AssetType;

std::optional<int64_t> RecordingActivity::StudentId()
{
    const auto& student = School()._currentStudent;
    return student ? std::optional<int64_t>(student->_studentId) : std::nullopt;
}

void RecordingActivity::Tell(HudCommand command)
{
    if (Header)
        Header->Do(command);
}

/// Lets the child open the next item of the lesson. Does nothing if a book or film has opened this activity in a
/// window: the child can still finish the book or film.
void RecordingActivity::OpenTheNextItem(bool isCertain) const
{
    if (ConfigParams().learningType != LearningType::EMBEDDED_ACTIVITY)
        ContentPlayer::ItemCantBeDone.Raise(isCertain);
}

void RecordingActivity::InsistOnAnswer(bool hasDevice)
{
    if (IsDoneAlready())
        return LeadOut();
    if (!hasDevice)
        return ShowWayOut();
    _hasWayOut = false;
    Tell(HudCommand::HIDE_BACK_BUTTON);
}

void RecordingActivity::ShowWayOut(bool isCertain)
{
    _hasWayOut = true;
    OpenTheNextItem(isCertain);
    // In an assessment, there may be no header with a Back button, so this loads one. If a book or film has opened this
    // activity in a window, the window has its own Back button.
    if (!Header && ConfigParams().learningType != LearningType::EMBEDDED_ACTIVITY) {
        Header = LoadHeader(HudType::DEFAULT);
        Header->Initialize(std::make_shared<BaseHudModel>());
    }
    Tell(HudCommand::SHOW_BACK_BUTTON);
}

/// For work that was handed in before and can't be done again: no voice asks for it, and a hand points at Back.
void RecordingActivity::LeadOut()
{
    ShowWayOut();
    for (QuestionText& text : All<QuestionText>())
        text.TakeAsHeard();
    if (Header) // there is none if a book or film has opened this activity
        WayOn::SetOpen(dynamic_cast<DefaultHudBehavior&>(*Header).activityHudView->backButton->Owner(), true);
}

// ---- layers ----

void RecordingActivity::OnDataResolved()
{
    LessonActivity::OnDataResolved();
    if (!ConfigParams().IsBackgroundAllowed())
        return;
    // Put the scenery in front of the meadow that most exercises show, but behind the picture of a theme.
    Object& picture = _background ? _background->Owner() : Owner();
    _scenery->SetParent(picture.Parent(), Keep::Local);
    _scenery->SetIndex(picture.Index());
    _scenery->Show();
    _lifted.push_back(_scenery);
}

void RecordingActivity::Lift(Component& overlay)
{
    overlay.Owner().SetParent(&LayerOr(&TemplateCanvases::_overlayCanvas), Keep::Local);
    _lifted.push_back(&overlay.Owner());
}

void RecordingActivity::Open(Component& overlay)
{
    AudioManager::instance()->StopFeedbackSfx();
    overlay.Get<Canvas>()->SetOrder(-1); // in front of all headers, but behind popups, whose order is at least 1
    overlay.Show();
}

void RecordingActivity::OnDestroy()
{
    LessonActivity::OnDestroy();
    for (const Ref<Object>& lifted : _lifted)
        if (lifted)
            lifted->Destroy();
}

void RecordingActivity::Leave()
{
    const bool isQuestion = ConfigParams().learningType != LearningType::ACTIVITY;
    if (IsDoneAlready() && _hasWayOut && isQuestion)
        return Finish(); // goes on to the next question; the work that was handed in before still counts
    const char* work = UnsentWork();
    if (!work)
        return LessonActivity::Leave();
    const auto keep = [] { UIManager::DestroyUI<ContentDiscardPopUp>(); };
    const Action leave = While(this, [this] { LessonActivity::Leave(); });
    const auto discard = [keep, leave] {
        keep();
        leave();
    };
    UIManager::LoadUI<ContentDiscardPopUp>().Show(fmt::format("KEY_DISCARD_MSG_{}", work), "KEY_YES", discard, "KEY_NO",
                                                  keep, fmt::format("KEY_DISCARD_TITLE_{}", work));
}

// ---- camera and microphone ----

Answer<bool> RecordingActivity::MayUse(Permission permission)
{
    if (Permissions::IsGranted(permission))
        co_return true;
    const auto answer = std::make_shared<std::optional<PermissionAnswer>>();
    Permissions::Ask(this, permission, [answer](PermissionAnswer given) { *answer = given; });
    co_await Until([given = answer.get()] { return given->has_value(); });
    if (*answer == PermissionAnswer::Granted)
        co_return true;

    ShowWayOut(*answer != PermissionAnswer::Refused);
    if (*answer == PermissionAnswer::Refused)
        co_return false;
    QirelUtility::ShowPermissionDeniedPopup(permission == Permission::Camera ? "KEY_GIVE_CAMERA_PERMISSION"
                                                                             : "KEY_GIVE_MIC_PERMISSION");
    co_return false;
}

void RecordingActivity::OnDeviceFailed(Permission device)
{
    ShowWayOut();
    QirelUtility::ShowOneButtonPopup(device == Permission::Camera ? "KEY_NO_CAMERA_FOUND" : "KEY_NO_MICROPHONE_FOUND");
}

// ---- handing in ----

Answer<bool> RecordingActivity::HandIn(std::vector<HeldFile> files, AssetType type)
{
    SetUIInteractivity(false);
    AudioManager::instance()->StopFeedbackSfx();
    const Reply reply = co_await Send(files, type);
    if (reply == Reply::Taken)
        co_return true;
    if (reply == Reply::UnknownStudent) {
        QirelUtility::StudentRecordNotFound();
        co_return false;
    }

    const bool isThere = reply == Reply::AlreadyThere;
    if (reply != Reply::NoNetwork) // if there is no network, a popup has already told the child
        co_await Done([isThere](Action then) {
            QirelUtility::ShowOneButtonPopup(isThere ? "KEY_ASSEST_ALREADY_AVAILABLE" : "KEY_SOMETHING_WRONG", "KEY_OK",
                                             then);
        });
    if (!isThere) {
        SetUIInteractivity(true);
        ShowWayOut(reply != Reply::NoNetwork);
    }
    co_return isThere;
}

Routine RecordingActivity::CelebrateAndFinish()
{
    NoteDone(); // counts even if the child leaves meanwhile
    _sent.Raise();
    co_await Seconds(1);
    Finish();
}

Answer<RecordingActivity::Reply> RecordingActivity::Send(std::vector<HeldFile> files, AssetType type)
{
    std::vector<std::string> addresses;
    for (const HeldFile& file : files) {
        if (!file) // it couldn't be written
            co_return Reply::Failed;
        const Delivery upload = co_await Deliver([this, &file, type] { return Upload(file->Path(), type); });
        if (upload._reply != Reply::Taken)
            co_return upload._reply.value_or(Reply::Failed);
        addresses.push_back(upload._readUrl);
    }
    const Delivery post = co_await Deliver([this, &addresses, type] { return Post(addresses, type); });
    co_return post._reply.value_or(Reply::Failed);
}

namespace {
struct LoadingCover {
    LoadingCover() { UIManager::LoadUI<LoadingUI>(); }
    ~LoadingCover() { UIManager::DestroyUI<LoadingUI>(); }
};
}

/// Runs a step of the upload. If there is no network, waits for the network and runs the step again. Returns NoNetwork
/// if the child doesn't want to wait.
Answer<RecordingActivity::Delivery> RecordingActivity::Deliver(Function<Answer<Delivery>()> step)
{
    for (;;) {
        {
            const LoadingCover cover;
            const Delivery delivery = co_await step();
            if (delivery._reply != Reply::NoNetwork)
                co_return delivery;
        }
        const auto isPutOff = std::make_shared<bool>(false);
        co_await Done([isPutOff](Action then) {
            QirelUtility::ShowNoWifiPopup(then, [isPutOff, then] {
                *isPutOff = true;
                then();
            });
        });
        if (*isPutOff)
            co_return Delivery{Reply::NoNetwork, ""};
    }
}

Answer<RecordingActivity::Delivery> RecordingActivity::Upload(std::string path, AssetType type)
{
    const auto delivery = std::make_shared<Delivery>();
    const auto listener = [delivery](const ResponseMessage<SignUploadResponse>& answer, ErrorType error) {
        if (IsErrorNone(error) && answer.IsGood() && answer._entity)
            *delivery = {Reply::Taken, answer._entity->_readUrl};
        else if (IsErrorNetwork(error))
            delivery->_reply = Reply::NoNetwork;
        else
            delivery->_reply =
                answer._statusCode == StatusCodes::STUDENT_RECORD_NOT_FOUND ? Reply::UnknownStudent : Reply::Failed;
    };
    School().StudentAssetUploaderAPI(path, type, listener);
    co_await Until([open = delivery.get()] { return open->_reply.has_value(); });
    co_return *delivery;
}

Answer<RecordingActivity::Delivery> RecordingActivity::Post(std::vector<std::string> addresses, AssetType type)
{
    const char* kind = type == AssetType::STUDENT_AUDIOS   ? "AUDIO"
                       : type == AssetType::STUDENT_VIDEOS ? "VIDEO"
                                                           : "IMAGE";
    BackendResponse::StudentAssets assets;
    for (const std::string& address : addresses)
        assets._assets.push_back({kind, address});

    const auto delivery = std::make_shared<Delivery>();
    const auto listener = [delivery](bool isTaken, const BackendResponse::StudentAssets*, ErrorType error) {
        if (error == ErrorType::HttpError)
            delivery->_reply = Reply::AlreadyThere;
        else if (IsErrorNetwork(error))
            delivery->_reply = Reply::NoNetwork;
        else
            delivery->_reply = isTaken ? Reply::Taken : Reply::Failed;
    };
    const uint32_t subscription = School()._studentAssetsPostEvent.Add(this, listener);
    School().PostStudentAssets(Content()._id, assets, ConfigParams().assessmentId);
    co_await Until([open = delivery.get()] { return open->_reply.has_value(); });
    School()._studentAssetsPostEvent.Remove(subscription);
    co_return *delivery;
}

}
