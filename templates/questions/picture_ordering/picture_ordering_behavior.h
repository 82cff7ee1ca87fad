#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/inputs/questions_inputs.h"
#include "engine/scene/needed.h"

class DragHandler;

namespace picture_ordering {

class PictureOrderingCard;
class PictureOrderingView;

/// Shows the pictures of a story, and a row of numbered cards. The child drags the pictures onto the cards, in the
/// order of the story. When the row is full, it is checked.
class PictureOrderingBehavior final : public AbstractTemplateBehaviour<PictureOrderingInput> {
    void PrepareDownloadables() override;
    void OnDataResolved() override;
    Routine PlayPage() override;

    void CreateView();
    void PopulateImageCards(const std::vector<std::string>& keys);
    void PopulatePictures(const std::vector<std::string>& keys);

    void OnDragEnd(DragHandler& picture, Object& underFinger);
    void PlayDropEffect(Object& target);
    Routine AwaitFullRow();
    Routine AskUntilAnswered();
    bool FillingValidation();
    Routine EmptyWrongCards();
    Routine SortAllOptions();
    Routine LoadNextState();

    Needed<PictureOrderingView> _tabView, _mobileView;
    Ref<PictureOrderingView> _activeView;
    bool _hasDropped = false; // true if the child has dropped a picture since the last check

    DESCRIBE(PictureOrderingBehavior, AbstractTemplateBehaviour<PictureOrderingInput>, _tabView, _mobileView)
};

}
