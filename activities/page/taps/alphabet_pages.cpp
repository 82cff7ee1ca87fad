#include "activities/page/taps/alphabet_pages.h"
#include "activities/page/common/effects/jolts.h"
#include "activities/page/common/shell/page_stars.h"
#include "core/extensions/collections.h"
#include "engine/motion/animator.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include <algorithm>

namespace taps {

COMPONENT(AlphabetTemplateManager);
COMPONENT(AlphabetPageManager);

/// Chooses at random in which of the first nineteen circles the letter is hidden. No two of these circles are side by
/// side.
static std::vector<int> GenerateIndexes()
{
    std::vector<int> indexes;
    while (indexes.size() < AlphabetPageManager::Hidden) {
        const int drawn = Random::Whole(0, 19);
        if (std::ranges::none_of(indexes, [drawn](int index) { return std::abs(index - drawn) <= 1; }))
            indexes.push_back(drawn);
    }
    return indexes;
}

void AlphabetTemplateManager::OnStart()
{
    PagedActivity::OnStart();
    _stars->Light(0);
    PlayHintSoon();
}

void AlphabetTemplateManager::FillPage(Object& page, size_t number)
{
    std::vector<std::string> others = Shuffled(AllLetters);
    std::erase(others, PagesData.at(number).CorrectLetter);
    page.Get<AlphabetPageManager>()->Init(PagesData.at(number), others);
    HideHeaderFor(page);
}

/// When another screen holds the activity, hides that screen's header and shows the page's own frame.
void AlphabetTemplateManager::HideHeaderFor(const Object& page) const
{
    const Object* around = Owner().Parent();
    if (!around || around->ChildCount() != 2 || around->Child(1).NameText() != "HeaderForMAContent")
        return;
    around->Child(1).Hide();
    if (page.ChildCount() > 0 && page.Child(0).NameText() == "frame")
        page.Child(0).Get<Image>()->SwitchOn(true);
}

Routine AlphabetTemplateManager::ShowStars()
{
    for (int star = 1; star < int(_stars->Owner().ChildCount()); ++star) {
        _stars->Light(star);
        co_await Seconds(0.5f);
    }
}

// ---- a page ----

void AlphabetPageManager::Init(const AlphabetTemplateManager::PageData& data, const std::vector<std::string>& others)
{
    _data = data;
    correctAnsCount = int(Hidden);
    Picture->SetPicture(data.Picture);
    PageName->SetText(data.PageName);
    MainLetter->SetText(data.MainLetter);
    for (size_t i = 0; i < LettersInCircles.size(); ++i)
        LettersInCircles[i]->SetText(others.at(i));
    for (const int index : GenerateIndexes())
        LettersInCircles.at(size_t(index))->SetText(data.CorrectLetter);
}

void AlphabetPageManager::Say(Clip voice)
{
    if (!Get<Speaker>()->IsPlaying())
        Get<Speaker>()->PlayClip(voice);
}

void AlphabetPageManager::Print()
{
    Log("Prints {}", _data.WorksheetUrl);
    PrintWorksheet(_data.WorksheetUrl);
}

void AlphabetPageManager::WiggleWord(int loop) { Pulse(PageName->Owner(), 1.2f, 0.2f, loop); }
void AlphabetPageManager::WigglePicture(int loop) { Pulse(Picture->Owner(), 0.8f, 0.2f, loop); }

Ref<Object> AlphabetPageManager::UnfoundCircle() const
{
    for (const Ref<Text>& letter : LettersInCircles)
        if (Object* circle = letter->Owner().Parent();
            letter->Written() == _data.CorrectLetter && circle->Get<Button>()->IsUsable())
            return circle;
    return {};
}

Hint AlphabetPageManager::Step() const
{
    const Ref<Object> circle = UnfoundCircle();
    return circle ? Hint::FromComponent(*circle) : Hint();
}

void AlphabetPageManager::CheckLetter(Ref<Text> letter)
{
    Object& circle = *letter->Owner().Parent();
    const bool isRight = letter->Written() == _data.CorrectLetter;
    circle.Get<Animator>()->SetTrigger(isRight ? "shine" : "shake");
    MainLetter->Get<Speaker>()->PlayOnce(isRight ? RightSFX : WrongSFX);
    if (!isRight)
        return HelpAfterFailures(UnfoundCircle());
    circle.Get<Button>()->SetUsable(false);
    circle.MoveLast();
    _foundCircles.push_back(&circle);
    After(1, [this] { PlayLetterVo(); });
    if (CountRightAnswer())
        Start(AllCorrectSelected());
}

Routine AlphabetPageManager::AllCorrectSelected()
{
    const Ref<AlphabetTemplateManager> manager = Owner().GetAbove<AlphabetTemplateManager>();
    co_await Seconds(0.5f);
    for (const Ref<Object>& circle : _foundCircles)
        circle->Get<Animator>()->SetTrigger("finish");
    Get<Speaker>()->PlayClip(_data.LetterSound);
    co_await Seconds(1);
    Get<Speaker>()->PlayOnce(_data.ItemSound);
    WigglePicture(5);
    WiggleWord(5);
    Pulse(MainLetter->Owner(), 1.2f, 0.2f, 5);
    co_await Seconds(2);
    Get<Speaker>()->PlayOnce(FinishSFX);
    manager->ShowResultStars();
    co_await Seconds(1);
    manager->LoadShapePage();
}

}
