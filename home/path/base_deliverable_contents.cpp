#include "home/path/base_deliverable_contents.h"
#include "backend/analytics/analytics_service.h"
#include "backend/services/student_service.h"
#include "content/progress/ene_utility.h"
#include "content/progress/vain_tries.h"
#include "core/pictures/image_download_handler.h"
#include "engine/text/text.h"
#include "engine/ui/canvas.h"
#include "engine/ui/lists/scroll_view.h"
#include "home/path/content_circle_controller.h"
#include "home/path/content_circle_for_lesson.h"
#include "home/path/qirel_character.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"
#include "shell/screens/way_out.h"
#include <algorithm>

using BackendResponse::DeliverableContent;

void BaseDeliverableContents::OnStart()
{
    const auto& scene = SceneManager::_instance().Peek<DeliverableContentsScene>();
    _deliverableDto = scene._deliverableDto;
    _contentPlayInfo = scene._contentPlayInfo;
    if (EnEUtility::_deliverableId == _deliverableDto._id)
        _before = DeliverableEntity->_deliverableContents;
    if (const ContentMetadata* content = _deliverableDto._contentMetadata())
        _lessonHeadingTxt->SetText(content->_contentName);
    School()._lessonsReceiveEvent.Add(
        this, [this](bool success, const BackendResponse::DeliverableEntity* entity, ErrorType error, int statusCode) {
            OnDeliverableContentsReceived(success, entity, error, statusCode);
        });
    VainTries::_changed.Add(this, [this] { ShowCards(); }); // failed tries can open the next card
    // Ignores taps at first. If the child tapped twice on the previous screen, the second tap mustn't press anything
    // here.
    const Ref<CanvasGroup> screen = Get<CanvasGroup>();
    screen->SetTakesTouches(false);
    After(0.4f, [screen] { screen->SetTakesTouches(true); });
    LoadPageData();
}

void BaseDeliverableContents::LoadPageData()
{
    UIManager::LoadUI<LoadingUI>();
    WayOut::Offer(While(this, [this] { DestroyGameObject(); }));
    const auto& student = School()._currentStudent;
    AskForContents(student ? student->_studentId : 0);
}

void BaseDeliverableContents::OnDeliverableContentsReceived(bool success,
                                                            const BackendResponse::DeliverableEntity* entity,
                                                            ErrorType error, int statusCode)
{
    UIManager::DestroyUI<LoadingUI>();
    *DeliverableEntity = success && entity ? *entity : BackendResponse::DeliverableEntity();
    NoteBeginning();
    AddEnEIfAvailable();
    for (DeliverableContent& content : DeliverableEntity->_deliverableContents)
        if (content._status != ContentProgress::COMPLETED) // some schools send no status for these
            content._status = ContentProgress::PENDING;
    AddGameIfAvailable();
    if (!success || !entity)
        return ShowFailure(error, statusCode);
    PopulateUI();
    if (_feast)
        _feast->SetShown(WasJustFinished());
}

/// Marks the lesson as started if any of its contents is done. The record that came from the home screen may be older
/// and still say "assigned". Then every play would report that the lesson has been started, even the enrichment after
/// its end.
void BaseDeliverableContents::NoteBeginning()
{
    using enum BackendResponse::DeliverableStatus;
    const auto& contents = DeliverableEntity->_deliverableContents;
    if (_deliverableDto._deliverableStatus == ASSIGNED &&
        std::ranges::count(contents, ContentProgress::COMPLETED, &DeliverableContent::_status))
        _deliverableDto._deliverableStatus = STARTED;
}

void BaseDeliverableContents::ShowFailure(ErrorType error, int statusCode)
{
    if (IsErrorNetwork(error))
        return QirelUtility::ShowNoWifiPopup(While(this, [this] { LoadPageData(); }),
                                             While(this, [] { SceneManager::_instance().PushScene(StudentScene()); }));
    if (statusCode == _unassigned._statusCode)
        return QirelUtility::ShowOneButtonPopup(_unassigned._message, "KEY_OK",
                                                While(this, [this] { GoHome("LessonUnassigned"); }), "");
    QirelUtility::ShowOneButtonPopup(IsErrorHttp(error) ? "KEY_API_ISSUE" : "KEY_DATA_ISSUE", "KEY_OK",
                                     While(this, [this] { GoHome("DataIssue"); }));
}

void BaseDeliverableContents::GoHome(const char* reason)
{
    Statistics().ReportEventError(reason);
    SceneManager::_instance().PushScene(StudentScene());
}

// ---- what follows the school's own contents ----

void BaseDeliverableContents::AddEnEIfAvailable()
{
    const auto& enrichment = DeliverableEntity->_deliverableAssociatedEne;
    EnEUtility::_lessonAssociatedEnE = enrichment;
    EnEUtility::_deliverableId = _deliverableDto._id;
    if (!enrichment || !enrichment->_available || _deliverableDto._id.empty())
        return;
    if (enrichment->_assessmentScore && EnEUtility::GetAssessmentScore() < 0)
        EnEUtility::SetAssessmentScore(float(*enrichment->_assessmentScore));
    for (const auto& [id, status] : EnEUtility::GetEnEContentsAAccordingToScore()) {
        DeliverableContent& added = DeliverableEntity->_deliverableContents.emplace_back();
        added._type = ContentType::EnE;
        added._contentId = id;
        added._status = status;
    }
}

void BaseDeliverableContents::AddGameIfAvailable()
{
    for (const BackendResponse::LessonGame& game : DeliverableEntity->_deliverableAssociatedGames) {
        DeliverableContent& added = DeliverableEntity->_deliverableContents.emplace_back();
        added._type = ContentType::WordsGames;
        added._contentId = game._contentId;
    }
}

// ---- the path ----

/// The path goes from right to left, but the layout places the cards from left to right. So the last card is made
/// first.
void BaseDeliverableContents::PopulateUI()
{
    _cards.resize(DeliverableEntity->_deliverableContents.size());
    for (int i = int(_cards.size()) - 1; i >= 0; --i) {
        ContentCircleForLesson& card = Copy(_newPrefab->Owner(), &*_parent).Get<ContentCircleController>()->GetIcon(i);
        card.Owner()._name = Name("Content " + std::to_string(i));
        _cards[size_t(i)] = &card;
    }
    ShowCards();
    if (auto pictures = ImageDownloadHandler::instance())
        pictures->ResetQueue();
}

void BaseDeliverableContents::ShowCards()
{
    for (size_t i = 0; i < _cards.size(); ++i)
        _cards[i]->Show(*this, int(i));
    ShowNextStep();
}

/// Scrolls to the next card, and puts the mascot on it. If only the last card is left, or none, the mascot stays at the
/// left end of the path, where the data file has put it.
void BaseDeliverableContents::ShowNextStep()
{
    if (_cards.empty())
        return;
    _wayBack->SetShown(std::ranges::none_of(_cards, [](const auto& card) { return card->IsMarkedAsNext(); }));
    const auto next = std::ranges::find_if(_cards, [](const auto& card) { return card->IsNextInQueue(); });
    const auto last = _cards.end() - 1;
    const Object& cell = *(next < last ? *next : *last)->Owner().Parent();
    _scroll->CentreOn(cell); // this also lays out the cells
    if (next < last)
        _qirelCharacter->SetPosition(_deliverableDto._contentId, cell.Anchored(), int(next - _cards.begin()));
    NoteIfRestIsInVain(next < _cards.end() ? size_t(next - _cards.begin()) : 0);
}

/// Notes whether the home screen should suggest other work first. It should if the next item here has already failed
/// often enough (see VainTries): such an item is only next when nothing else is left here.
void BaseDeliverableContents::NoteIfRestIsInVain(size_t next)
{
    const std::string& item = DeliverableEntity->_deliverableContents[next]._contentId;
    VainTries all(_deliverableDto._id);
    if (!VainTries(_deliverableDto._id, item).AreEnough())
        all.Forget();
    else if (!all.AreEnough())
        all.Add();
}

/// Games don't count: nobody keeps whether they were played.
bool BaseDeliverableContents::IsAllDone(const std::vector<DeliverableContent>& contents)
{
    return !contents.empty() && std::ranges::all_of(contents, [](const DeliverableContent& content) {
        return content._contentType() == ContentType::WordsGames || content._status == ContentProgress::COMPLETED;
    });
}

bool BaseDeliverableContents::WasJustFinished() const
{
    const std::vector<DeliverableContent>& now = DeliverableEntity->_deliverableContents;
    return IsAllDone(now) && !_before.empty() && !IsAllDone(_before) && _before[0]._contentId == now[0]._contentId;
}

void BaseDeliverableContents::DestroyGameObject() { SceneManager::_instance().Unload(); }
