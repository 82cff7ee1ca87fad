#pragma once
#include "activities/page/common/shell/page_activity.h"
#include "engine/scene/needed.h"
#include "engine/sound/speaker.h"

class PageProgressBar;
namespace engine {
class Text;
}

/// Base of activities that show one page after another, and end after the last page. Derived classes say how many pages
/// there are, what each page is copied from, and what is filled into it. A progress bar, a page number, a spoken
/// introduction and a hint are optional.
class PagedActivity : public PageActivity {
public:
    void LoadShapePage(); // shows the next page; after the last page, shows the win screen
    void PageSolved() override;
    int CurrentStep() const override { return pageNum; }
    /// On the first page, a hand drags from StartHint to EndHint. Without EndHint it taps StartHint.
    HintSequence GetHints() override;

    int pageNum = 0; // the number of pages shown so far; 0 again after the last page
    Ref<Object> currentPage;
    Ref<Object> StartHint, EndHint;

protected:
    void OnStart() override; // shows the first page; if you override it, call this version, too

    virtual size_t PageCount() const = 0;
    virtual const Object& PageTemplate(size_t page) const = 0;
    /// Fills the page with its pictures, texts and sounds. The page is visible already, but its components' OnStart
    /// hasn't run yet.
    virtual void FillPage(Object&, size_t /*page*/) {}
    /// Called when the next page or the win screen is about to replace this page.
    virtual void PageDone(size_t /*page*/) {}
    Routine TellTask() override; // says the activity's task, then plays the page's own voice (see GuideAudio)

    Clip BgMusic;

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    void ShowNextPage();
    void ShowPageNumber();
    void SayPage();

    Needed<Object> Panel_RunTimeElementsParent;
    Ref<PageProgressBar> ProgressBar;
    Ref<Text> PageNumTxt;
    /// Says at the start what to do. GuideAudio also switches on the voices of the pages: if it is null, the Speakers
    /// on the pages' objects aren't played.
    Ref<Speaker> GuideAudio;

    DESCRIBE(PagedActivity, PageActivity, pageNum, StartHint, EndHint, BgMusic, Panel_RunTimeElementsParent,
             ProgressBar, PageNumTxt, GuideAudio, LoadShapePage)
};
