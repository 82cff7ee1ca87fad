#pragma once
#include "activities/page/common/shell/activity_page.h"
#include "activities/page/common/shell/paged_activity.h"
#include "engine/draw/texture.h"
#include "engine/scene/needed.h"

class PageStars;
namespace engine {
class Image;
}

namespace taps {

/// An activity with a page for each letter. The letter is hidden four times among other letters, and the child has to
/// find it.
class AlphabetTemplateManager final : public PagedActivity {
public:
    struct PageData {
        std::string PageName; // a word that begins with the page's letter
        engine::Picture Picture;
        /// The letter as it is written in the page's heading, and as it is written in the circles where it is hidden.
        std::string MainLetter, CorrectLetter;
        Clip ItemSound, LetterSound;
        std::string WorksheetUrl;
        DESCRIBE_RECORD(PageData, PageName, Picture, MainLetter, CorrectLetter, ItemSound, LetterSound, WorksheetUrl)
    };
    void ShowResultStars() { Start(ShowStars()); }

private:
    void OnStart() override;
    size_t PageCount() const override { return PagesData.size(); }
    const Object& PageTemplate(size_t) const override { return *Page; }
    void FillPage(Object& page, size_t number) override;
    void HideHeaderFor(const Object& page) const;
    Routine ShowStars();

    Needed<Object> Page;
    std::vector<std::string> AllLetters;
    std::vector<PageData> PagesData;
    /// One star is lit from the start, all others after the first page. So the stars don't count finished pages.
    Needed<PageStars> _stars;

    DESCRIBE(AlphabetTemplateManager, PagedActivity, Page, AllLetters, PagesData, _stars, ShowResultStars)
};

class AlphabetPageManager final : public ActivityPage, public KnowsItsStep {
public:
    Hint Step() const override;
    static constexpr size_t Hidden = 4; // how often the letter is hidden on a page

    void Init(const AlphabetTemplateManager::PageData& data, const std::vector<std::string>& others);
    void CheckLetter(Ref<Text> letter);
    void PlayLetterVo() { Say(_data.LetterSound); }
    void PlayWordVo() { Say(_data.ItemSound); }
    void WiggleWord(int loop);
    void WigglePicture(int loop);
    void Print();

private:
    void Say(Clip voice); // does nothing while another voice speaks
    Ref<Object> UnfoundCircle() const;
    Routine AllCorrectSelected();

    Needed<Text> MainLetter, PageName;
    Needed<Image> Picture;
    std::vector<Needed<Text>> LettersInCircles; // the letters; each is a child object of its circle
    Clip RightSFX, WrongSFX, FinishSFX;

    AlphabetTemplateManager::PageData _data;
    std::vector<Ref<Object>> _foundCircles;

    DESCRIBE(AlphabetPageManager, ActivityPage, MainLetter, PageName, Picture, LettersInCircles, RightSFX, WrongSFX,
             FinishSFX, CheckLetter, PlayLetterVo, PlayWordVo, WiggleWord, WigglePicture, Print)
};
}
