#include "home/deliverables/deliverables_ui.h"
#include "backend/analytics/analytics_service.h"
#include "backend/services/metadata_service.h"
#include "backend/services/student_service.h"
#include "engine/ui/toggle.h"
#include "home/deliverables/academy_offer.h"
#include "home/deliverables/assigned_assessments_ui.h"
#include "home/deliverables/deliverables_list_adapter.h"
#include "home/deliverables/no_deliverables.h"
#include "home/games_path/screen_time/game_screen_timer.h"
#include "home/rewards/deliverable_listener.h"
#include "home/rewards/reward_system_listener.h"
#include "home/rewards/top_stars_board.h"
#include "shell/header/app_header_new.h"
#include "shell/popups/network_watch.h"
#include "shell/popups/one_button_popup.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/ui_manager.h"
#include <algorithm>
#include <iterator>
#include <span>

COMPONENT(DeliverablesUI);

using BackendResponse::DeliverableDTO;
using BackendResponse::DeliverableStatus;
using qirelora::games::rewards::AllowedScreenTime;
using qirelora::games::rewards::StarScores;

// ---- fetching ----

void DeliverablesUI::OnStart()
{
    ListenToAnswers();
    UIManager::LoadUI<AppHeaderNew>();
    FetchPageData();
}

void DeliverablesUI::ListenToAnswers()
{
    School()._deliverableReceiveEvent.Add(
        this, [this](bool success, const Deliverables* deliverables, DeliverableResponseType type, ErrorType error) {
            OnDeliverablesReceived(success, deliverables, type, error);
        });
    School()._topStarsReceiveEvent.Add(this, [this](bool, const StarScores* scores, ErrorType) {
        if (scores && !_noContents->IsShown())
            _topScorersBoard->ShowBest(scores->_currentMonthLeaderboard);
    });
    if (auto rewards = RewardSystemListener::instance())
        rewards->_updateUIEvent.Add(this, [this] { ShowList(*_activeTab); });
    School()._miniGameScreenTimeEvent.Add(this, [](bool, const AllowedScreenTime* allowed, ErrorType) {
        if (allowed)
            GameScreenTimer::_fetchGameScreenData.Raise(*allowed);
    });
    School()._aBAssessmentEvent.Add(this, [this](bool, const BackendResponse::ABAssessment* assessments) {
        if (!assessments)
            return;
        _assignedAssessments->OnDataResolved(*assessments);
        ShowAssessments();
    });
}

void DeliverablesUI::FetchPageData()
{
    UIManager::LoadUI<LoadingUI>();
    AskSchool();
}

void DeliverablesUI::AskSchool()
{
    _isRefreshInProgress = true;
    School().GetAllowedScreentime();
    School().GetDeliverables();
    School().FetchMineAndTopStars();
    School().GetABStudentAssessments();
}

void DeliverablesUI::OnPullReleased()
{
    if (_isRefreshInProgress)
        return;
    _isRefreshInProgress = true;
    School().GetDeliverables();
}

void DeliverablesUI::OnFocus(bool focus)
{
    if (focus && _didGoToBackground)
        OnPullReleased();
    _didGoToBackground = !focus;
}

// ---- the answer ----

using Categories = std::vector<BackendResponse::DeliverableCategory>;

static std::vector<DeliverableDTO> AllOf(const Categories& categories)
{
    std::vector<DeliverableDTO> all;
    for (const BackendResponse::DeliverableCategory& category : categories)
        all.insert(all.end(), category._contents.begin(), category._contents.end());
    return all;
}

static void TellListener(const BackendResponse::Deliverables& deliverables)
{
    if (auto listener = DeliverableListener::instance())
        listener->_deliverablesChangeEvent.Raise(AllOf(deliverables._completedDeliverables),
                                                 AllOf(deliverables._incompleteDeliverables));
}

void DeliverablesUI::OnDeliverablesReceived(bool success, const Deliverables* deliverables,
                                            DeliverableResponseType type, ErrorType error)
{
    _isRefreshInProgress = false;
    _deliverablesContentListAdapter->EndRefresh();
    if (!success)
        return ShowFailure(error);

    _deliverables = deliverables ? *deliverables : Deliverables();
    _tabs->SetShown(deliverables);
    _noContents->Hide();
    LearnAboutNewWork();
    if (deliverables)
        TellListener(*deliverables);
    else
        ShowNoDeliverablesMessage(type);
    const auto rewards = RewardSystemListener::instance();
    if (rewards && rewards->RewardingProgress())
        ShowCelebration(*rewards->PreviousLessonDeliverable());
    else
        ShowList(*_activeTab);
    UIManager::DestroyUI<OneButtonPopup>();
    UIManager::DestroyUI<LoadingUI>();
    if (!IsErrorNone(error))
        return NetworkWatch::Stay(*this, error, [this] {
            if (!_isRefreshInProgress) // several of these actions may wait for the network; only the first one asks
                AskSchool();
        });
    Get<AcademyOffer>()->After(2, "LoadQireloraAd");
}

/// Tells the child in a popup what is wrong. If the child closes the popup, this page stays open. Its header still
/// leads to the pages that work.
void DeliverablesUI::ShowFailure(ErrorType error)
{
    const auto stay = While(this, [this, error] {
        UIManager::DestroyUI<LoadingUI>();
        if (IsErrorNetwork(error))
            NetworkWatch::WhenBack(*this, [this] { FetchPageData(); });
    });
    QirelUtility::ShowPageFailure(error, While(this, [this] { FetchPageData(); }), stay);
}

/// Work whose content the app doesn't know can't be shown, so this asks for that content.
void DeliverablesUI::LearnAboutNewWork()
{
    std::vector<std::string> ids;
    for (const auto* categories : {&_deliverables._incompleteDeliverables, &_deliverables._completedDeliverables})
        for (const DeliverableDTO& one : AllOf(*categories))
            ids.push_back(one._contentId);
    Metadata().LearnAbout(ids, While(this, [this] { ShowList(*_activeTab); }));
}

/// Shows the list of finished work, so that the child sees the stars arrive on the lesson that it has just finished.
void DeliverablesUI::ShowCelebration(const DeliverableDTO& work)
{
    ShowList(TAB_SECTION::COMPLETED);
    _deliverablesContentListAdapter->ScrollToWork(work);
}

void DeliverablesUI::ShowNoDeliverablesMessage(DeliverableResponseType type)
{
    _topScorersBoard->Hide();
    if (type == DeliverableResponseType::QireloraSchoolDisabled)
        _noContents->ShowSummerPack();
    else
        _noContents->ShowNoDeliverablesPack();
}

// ---- the tabs ----

void DeliverablesUI::OnClickIncompleteContents()
{
    if (_inCompleteContents->Value())
        ChooseTab(TAB_SECTION::IN_COMPLETED);
}
void DeliverablesUI::OnClickCompleteContents()
{
    if (_completedContents->Value())
        ChooseTab(TAB_SECTION::COMPLETED);
}

/// Returns the list that the screen shows: the first two categories, each with a heading above its work. Leaves out
/// work whose content the app doesn't know. Work with an unknown status counts as assigned.
static std::vector<DeliverableDTO> ListOf(const Categories& categories)
{
    constexpr size_t MostSections = 2;
    std::vector<DeliverableDTO> list;
    for (size_t i = 0; i < categories.size() && i < MostSections; ++i) {
        DeliverableDTO heading;
        heading._viewType = BackendResponse::DeliverableScreenViewType::HEADER_TITLE;
        heading._sectionTitle = categories[i]._title;
        list.push_back(std::move(heading));
        const size_t before = list.size();
        std::ranges::copy_if(categories[i]._contents, std::back_inserter(list), &DeliverableDTO::_contentMetadata);
        for (DeliverableDTO& card : std::span(list).subspan(before)) {
            card._viewType = BackendResponse::DeliverableScreenViewType::CONTENT_CARD;
            if (card._deliverableStatus > DeliverableStatus::PRACTICAL)
                card._deliverableStatus = DeliverableStatus::ASSIGNED;
        }
        if (list.size() == before)
            list.pop_back();
    }
    return list;
}

void DeliverablesUI::ShowAssessments()
{
    if (*_activeTab == TAB_SECTION::COMPLETED)
        _assignedAssessments->ShowCompleteSection();
    else
        _assignedAssessments->ShowIncompletSection();
}

void DeliverablesUI::ChooseTab(TAB_SECTION tab)
{
    *_activeTab = tab;
    ShowAssessments();
    ShowList(tab);
}

void DeliverablesUI::ShowList(TAB_SECTION tab)
{
    const bool isDone = tab == TAB_SECTION::COMPLETED;
    _inCompleteContents->SetSilently(!isDone);
    _completedContents->SetSilently(isDone);

    const char* source = isDone ? "Learn Section Completed" : "Learn Section Incomplete";
    Statistics().ReportEventVisitedLearnSection(source);
    const auto list = ListOf(isDone ? _deliverables._completedDeliverables : _deliverables._incompleteDeliverables);
    const bool isEmpty = list.empty() && !_noContents->IsShown();
    _nothingToDo->SetShown(isEmpty && !isDone);
    _nothingDone->SetShown(isEmpty && isDone);
    _deliverablesContentListAdapter->ShowWork(list, source);
    _nothingCalls->SetShown(!isDone && !_deliverablesContentListAdapter->HasNext());
}
