#pragma once
#include "backend/services/student_service.h"
#include "engine/scene/needed.h"
#include "shell/popups/this_child.h"
#include "shell/screens/screen_base.h"

namespace engine {
class Toggle;
}
class AssignedAssessmentsUI;
class DeliverablesListAdapter;
class NoDeliverables;
class TopStarsBoard;

/// The child's home: the work that the school assigned, what is done and what is still to do, the month's best
/// children and the assessments. Pulling the list down or coming back to the app fetches the work again.
class DeliverablesUI final : public ScreenBase {
public:
    void OnClickIncompleteContents();
    void OnClickCompleteContents();
    void OnPullReleased();

private:
    using Deliverables = BackendResponse::Deliverables;
    enum class TAB_SECTION { COMPLETED, IN_COMPLETED };

    void OnStart() override;
    void OnFocus(bool focus) override;
    void ListenToAnswers();
    void FetchPageData();
    void AskSchool();
    void OnDeliverablesReceived(bool success, const Deliverables* deliverables, DeliverableResponseType type,
                                ErrorType error);
    void ShowFailure(ErrorType error);
    void LearnAboutNewWork();
    void ShowNoDeliverablesMessage(DeliverableResponseType type);
    void ChooseTab(TAB_SECTION tab);
    void ShowList(TAB_SECTION tab);
    void ShowAssessments();
    void ShowCelebration(const BackendResponse::DeliverableDTO& work);

    Needed<DeliverablesListAdapter> _deliverablesContentListAdapter;
    Needed<NoDeliverables> _noContents;
    Needed<Object> _nothingToDo, _nothingDone; // in place of an empty list
    Needed<Object> _nothingCalls; // shown while nothing but worksheets is left to do; tells ScreenGuide what to say
    Needed<Object> _tabs;
    Needed<Toggle> _inCompleteContents, _completedContents;
    Needed<TopStarsBoard> _topScorersBoard;
    Needed<AssignedAssessmentsUI> _assignedAssessments;

    static inline ThisChild<TAB_SECTION, TAB_SECTION::IN_COMPLETED> _activeTab; // kept for when the child comes back
    Deliverables _deliverables;
    bool _isRefreshInProgress = false;
    bool _didGoToBackground = false;

    DESCRIBE(DeliverablesUI, ScreenBase, _deliverablesContentListAdapter, _noContents, _nothingToDo, _nothingDone,
             _nothingCalls, _tabs, _inCompleteContents, _completedContents, _topScorersBoard, _assignedAssessments,
             OnClickIncompleteContents, OnClickCompleteContents, OnPullReleased)
};
