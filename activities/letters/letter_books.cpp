#include "activities/letters/letter_books.h"
#include "activities/letters/cubes_manager.h"
#include "activities/page/common/shell/page_sounds.h"
#include "core/audio/audio_manager.h"
#include "engine/motion/tween.h"
#include "engine/scene/screen.h"
#include "engine/ui/button.h"
#include <algorithm>
#include <utility>

namespace letters {

COMPONENT(OnPressCharacters);
COMPONENT(MagicalEbookManager);

void OnPressCharacters::HearDown(const PointerEvent&)
{
    if (std::exchange(_isAnimationStarted, true))
        return;
    isTappedOnce = true;
    PageSounds::Say(_clip);
    Start(BounceEffectForTheCharacters());
}

Routine OnPressCharacters::BounceEffectForTheCharacters()
{
    const float home = Owner().Position()._y, hop = Screen::Height() * 0.05f;
    co_await Tween::MoveY(Owner(), home + hop, 0.2f);
    co_await Tween::MoveY(Owner(), home - hop, 0.15f);
    co_await Tween::MoveY(Owner(), home + hop / 2, 0.15f);
    Owner().GetAbove<MagicalEbookManager>()->CheckWhetherToLoadNextPage();
    co_await Tween::MoveY(Owner(), home, 0.15f); // the next hop begins from there
    _isAnimationStarted = false;
}

void MagicalEbookManager::OnPressPage()
{
    if (_pageNumber > 0) // a second finger pressed the cover, too
        return;
    AudioManager::instance()->StopVoSound();
    _cover->Destroy();
    _book->Show();
    LoadPage();
    After(0.7f, [this] { SayTask(); }); // the paper rustles first
}

/// An item that is switched off needs no tap.
static bool IsDone(const OnPressCharacters* item) { return item->isTappedOnce || !item->IsOn(); }

HintSequence MagicalEbookManager::GetHints()
{
    if (_cover)
        return HintSequence().Add(Hint::FromComponent(*_edge));
    for (const OnPressCharacters* item : _CurrentPage->GetAllBelow<OnPressCharacters>())
        if (!IsDone(item))
            return HintSequence().Add(Hint::FromComponent(item->Owner()));
    return {};
}

void MagicalEbookManager::LoadPage()
{
    if (_pageNumber >= _PagesPrefab.size())
        return;
    if (_CurrentPage)
        _CurrentPage->Destroy();
    _CurrentPage = &Copy(*_PagesPrefab.at(_pageNumber), _MagicalEbookMainPrefab.Get());
    _cubes->SetPage(_firstLetter + int(_pageNumber++), _CurrentPage->Find<OnPressCharacters>("Alphabet")->_clip);
    isNextPageLoaded = false;
    _nextButton->SetUsable(true);
    _nextButton->Owner().SetShown(_pageNumber < _PagesPrefab.size());
}

void MagicalEbookManager::CheckWhetherToLoadNextPage()
{
    const auto items = _CurrentPage->GetAllBelow<OnPressCharacters>();
    if (!std::ranges::all_of(items, IsDone) || std::exchange(isNextPageLoaded, true))
        return;
    _nextButton->SetUsable(false);
    if (_pageNumber == _PagesPrefab.size())
        Solved();
    After(1, [this] { _pageNumber == _PagesPrefab.size() ? ShowWinScreen() : LoadPage(); });
}

}
