#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
class Toggle;
}

namespace static_pages {

/// Base of templates whose pages are only read. Two arrows turn the pages, and a row of dots has one dot for each page.
/// The Back button in the header closes the content. Until the child has completed the content once, this button
/// appears only on the last page.
class PageByPage : public LessonActivity {
public:
    void OnNextButtonClick() { TurnBy(1); }
    void OnPrevButtonClick() { TurnBy(-1); }
    bool IsWaitingForChild() const override { return false; } // no answer is expected, because the child is reading
    bool IsReadAlone() const override { return CurrentStep() > 0 && !_wantsToGoOn; }

protected:
    bool CanMissFiles() const override { return true; }
    void OnDataResolved() override;
    virtual void PopulateInput(size_t page) = 0;
    void ShowActivePage();

private:
    void OnFrame() override;
    void TurnBy(int pages);
    bool MustReachTheEnd() const;
    void UpdateNextButtonState(bool enabled);
    void LeadOut(bool isLastPage);

    Needed<Object> _controls;
    Needed<Object> _togglePrefab;
    Ref<Object> _toggleGroup;
    Needed<Button> _nextButton, _prevButton;
    std::vector<Ref<Toggle>> _pageToggles;
    /// True if the child has tapped the "next" button on the last page, where this button is grey. The tap shows that
    /// the child has finished reading.
    bool _wantsToGoOn = false;

    DESCRIBE(PageByPage, LessonActivity, _controls, _togglePrefab, _toggleGroup, _nextButton, _prevButton)
};

}
