#pragma once
#include "activities/page/common/shell/page_activity.h"
#include "engine/scene/needed.h"
#include "engine/sound/speaker.h"

class PageProgressBar;
namespace engine {
class Text;
}

/// An activity that shows one page after another and is won after the last. Progress bar, page number, guide and hint
/// are optional. Derived classes say how many pages there are, what each is made from and what goes into it.
class PagedActivity : public PageActivity {
public:
    void LoadShapePage(); // the next page, or the win screen; does nothing after that
    void PageSolved() override;
    int CurrentStep() const override { return pageNum; }
    HintSequence GetHints() override; // on page 1 a drag from StartHint to EndHint, or a tap if there is no EndHint

    int pageNum = 0; // pages shown so far; 0 again after the last
    Ref<Object> currentPage;
    Ref<Object> StartHint, EndHint;

protected:
    void OnStart() override; // shows the first page; overrides must call it

    virtual size_t PageCount() const = 0;
    virtual const Object& PageTemplate(size_t page) const = 0;
    virtual void FillPage(Object&, size_t /*page*/) {} // the page is shown, but its OnStart hasn't run yet
    virtual void PageDone(size_t /*page*/) {}          // called before the next page or the win screen replaces it
    Routine TellTask() override;                       // the guide, then the page's own voice

    Clip BgMusic;

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    void ShowNextPage();
    void ShowPageNumber();
    void SayPage();

    Needed<Object> Panel_RunTimeElementsParent;
    Ref<PageProgressBar> ProgressBar;
    Ref<Text> PageNumTxt;
    Ref<Speaker> GuideAudio; // says what to do; if there is one, each page's own speaker plays, too

    DESCRIBE(PagedActivity, PageActivity, pageNum, StartHint, EndHint, BgMusic, Panel_RunTimeElementsParent,
             ProgressBar, PageNumTxt, GuideAudio, LoadShapePage)
};
