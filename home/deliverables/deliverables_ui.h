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

/// The child's home screen. It has a list of the work that is still to do, a list of the finished work, the
/// assessments, and a board that shows the children with the most stars. The app fetches the work again when the child
/// pulls the list down or comes back to the app.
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
    Needed<Object> _nothingToDo, _nothingDone; // one of these is shown in place of an empty list
    /// An invisible object. While it is switched on, the voice that explains this screen (ScreenGuide) says that there
    /// are no lessons. It is switched on while the child looks at the list of work to do, and this list is empty or has
    /// only worksheets.
    Needed<Object> _nothingCalls;
    Needed<Object> _tabs;
    Needed<Toggle> _inCompleteContents, _completedContents;
    Needed<TopStarsBoard> _topScorersBoard;
    Needed<AssignedAssessmentsUI> _assignedAssessments;

    /// The chosen tab. When the child comes back to this screen, it is still chosen.
    static inline ThisChild<TAB_SECTION, TAB_SECTION::IN_COMPLETED> _activeTab;
    Deliverables _deliverables;
    bool _isRefreshInProgress = false;
    bool _didGoToBackground = false;

    DESCRIBE(DeliverablesUI, ScreenBase, _deliverablesContentListAdapter, _noContents, _nothingToDo, _nothingDone,
             _nothingCalls, _tabs, _inCompleteContents, _completedContents, _topScorersBoard, _assignedAssessments,
             OnClickIncompleteContents, OnClickCompleteContents, OnPullReleased)
};
