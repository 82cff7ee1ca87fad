#pragma once
#include "activities/page/common/shell/page_activity.h"
#include "engine/scene/needed.h"
#include "engine/sound/speaker.h"

class PageProgressBar;
namespace engine {
class Text;
}

/// An activity that shows one page after another and is won after the last. Bar, page number, guide and hint work
/// where the scene has them. Its manager says how many pages there are, what each is made from and what goes into it.
class PagedActivity : public PageActivity {
public:
    void LoadShapePage(); // the next page, or the win screen; after that nothing
    void PageSolved() override;
    int CurrentStep() const override { return pageNum; }
    HintSequence GetHints() override; // first from StartHint to EndHint; without an end, a tap

    int pageNum = 0; // pages shown so far; 0 again after the last
    Ref<Object> currentPage;
    Ref<Object> StartHint, EndHint;

protected:
    void OnStart() override; // shows the first page; who has one of its own calls this

    virtual size_t PageCount() const = 0;
    virtual const Object& PageTemplate(size_t page) const = 0;
    virtual void FillPage(Object&, size_t /*page*/) {} // it has been shown, but has not started
    virtual void PageDone(size_t /*page*/) {}          // before it gives way to the next one or the win screen
    Routine TellTask() override;                       // the guide, then the page's own voice

    Clip BgMusic;

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override; // without pages it would be won at once
    void ShowNextPage();
    void ShowPageNumber();
    void SayPage();

    Needed<Object> Panel_RunTimeElementsParent;
    Ref<PageProgressBar> ProgressBar;
    Ref<Text> PageNumTxt;
    Ref<Speaker> GuideAudio; // says what to do; with it, the speaker on each page says that page

    DESCRIBE(PagedActivity, PageActivity, pageNum, StartHint, EndHint, BgMusic, Panel_RunTimeElementsParent,
             ProgressBar, PageNumTxt, GuideAudio, LoadShapePage)
};
