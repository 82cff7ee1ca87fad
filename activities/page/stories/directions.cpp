#include "activities/page/stories/directions.h"
#include "activities/page/common/effects/jolts.h"
#include "activities/page/common/shell/page_sounds.h"
#include "core/audio/audio_manager.h"
#include "engine/draw/graphic.h"
#include "engine/motion/animator.h"
#include "engine/sound/speaker.h"

namespace stories {

COMPONENT(DirectionsActivity);
COMPONENT(DirectionsTemplate);
COMPONENT(DirectionsTemplate_Free);
COMPONENT(DirectionsTemplate_Selection);

constexpr float Dash = 0.25f; // seconds in which the cat runs in or out

/// Does nothing if the cat has no child objects: such a cat has no speech bubble, so it can't talk.
static void LetTalk(const Object& cat, bool talks)
{
    if (Animator* moves = cat.ChildCount() > 0 ? cat.Get<Animator>() : nullptr)
        moves->SetBool("Talk", talks);
}

/// The last screen leads to no other, so it needs no objects for the way there.
void ArrowScreen::FindMistakes(std::vector<std::string>& mistakes) const
{
    if (!_islastScene && !(_hideCat && _goOutDest && _insideScreen && _dust && _doorWindow))
        mistakes.push_back("hideCat, goOutDest, insideScreen, dust or doorWindow is missing");
    if (!IsOn() || _directionVOs.size() + 1 < _directionArrows.size()) // the arrow that leads indoors needs no VO
        mistakes.push_back("it is switched off, or has too few directionVOs for its directionArrows");
    if (!Owner().GetAbove<PageActivity>())
        mistakes.push_back("it must be below an object with DirectionsActivity");
}

Routine ArrowScreen::StartIntroVo()
{
    co_await Seconds(1);
    for (const Clip& line : _introVOs)
        co_await PageSounds::Hear(line, 1);
    SetNextArrow();
}

void ArrowScreen::SetNextArrow()
{
    ++_count;
    if (HasArrow()) {
        _directionArrows.at(size_t(_count))->Show();
        Pulse(*_directionArrows.at(size_t(_count)), 1.1f, 0.5f, -1);
    } else if (_islastScene)
        Owner().GetAbove<PageActivity>()->ShowWinScreen();
}

void ArrowScreen::ShowCat(Ref<Object> cat)
{
    if (_cat)
        _cat->Hide();
    _cat = cat;
    _cat->Show();
    if (_islastScene && _count + 1 == int(_directionArrows.size()))
        Owner().GetAbove<PageActivity>()->Solved();
    PageSounds::Effect(_whoopSfx);
}

Routine ArrowScreen::GoOut(float delay)
{
    const Ref<Object> cat = _cat;
    co_await Seconds(delay);
    _dust->Show();
    _doorWindow->SwitchOn(true);
    PageSounds::Effect(_bigwhoopSfx);
    Tween::ScaleTo(*cat, _goOutDest->Scale(), Dash);
    co_await Tween::MoveToWorld(*cat, _goOutDest->WorldPosition(), Dash).Ease(Ease::Linear);
    co_await Seconds(2);
    _insideScreen->Show();
    Hide();
}

// ---- guided ----

void DirectionsTemplate::SetNextArrow()
{
    if (_cat)
        _cat->Hide();
    ArrowScreen::SetNextArrow();
    if (!HasArrow() || _count == 0)
        return;
    if (HasSecondCat())
        _hideCat->Show();
    PageSounds::Effect(_whoopSfx);
    PageSounds::Say(PageSounds::From(_introVOs, 0));
}

void DirectionsTemplate::SetCatObject(Ref<Object> cat)
{
    ShowCat(cat);
    LetTalk(*cat, true);
    Start(PlayVo());
}

Routine DirectionsTemplate::PlayVo()
{
    co_await Seconds(_whoopSfx.Seconds());
    co_await PageSounds::Hear(PageSounds::From(_directionVOs, size_t(_count)));
    LetTalk(*_cat, false);
    co_await Seconds(2);
    SetNextArrow();
}

void DirectionsTemplate::SwitchScreen() { Start(GoOut(2)); }

// ---- free ----

void DirectionsTemplate_Free::SetCatObject(Ref<Object> cat)
{
    ShowCat(cat);
    LetTalk(*cat, true);
    if (HasSecondCat())
        After(1.5f, [this] { ShowCat(_hideCat); });
    Start(PlayVo());
}

Routine DirectionsTemplate_Free::PlayVo()
{
    const Clip direction = PageSounds::From(_directionVOs, size_t(_count));
    co_await Seconds(_whoopSfx.Seconds());
    Get<Speaker>()->PlayOnce(direction);
    co_await Seconds(direction.Seconds());
    LetTalk(*_cat, false);
    co_await Seconds(1.5f);
    PageSounds::Effect(_whoopSfx);
    _cat->Hide();
    if (_count + 2 == int(_directionArrows.size()))
        co_await ShowLastCat();
    else
        co_await Seconds(1.5f);
    SetNextArrow();
}

Routine DirectionsTemplate_Free::ShowLastCat()
{
    co_await Seconds(2);
    ShowCat(_readyToGoCat);
    LetTalk(*_readyToGoCat, true);
    co_await PageSounds::Hear(PageSounds::From(_directionVOs, _directionVOs.size() - 1));
    LetTalk(*_readyToGoCat, false);
}

void DirectionsTemplate_Free::SwitchScreen()
{
    ShowCat(_outsideCat);
    Start(GoOut(0.375f));
}

// ---- where is the cat? ----

void DirectionsTemplate_Selection::FindMistakes(std::vector<std::string>& mistakes) const
{
    PageActivity::FindMistakes(mistakes);
    if (_directionArrows.size() < _cats.size())
        mistakes.push_back("directionArrows needs an entry for each of the cats");
}

Routine DirectionsTemplate_Selection::StartIntroVo()
{
    LetArrowsBeTapped(false);
    PageSounds::Effect(_whoopSfx);
    Tween::MoveToWorld(*_catGoIn, _goInDest->WorldPosition(), Dash);
    co_await Seconds(1);
    for (size_t line = 0; line < _introVOs.size(); ++line) {
        if (line == 3)
            GenerateCat();
        co_await PageSounds::Hear(_introVOs.at(line), 1);
        if (line == 0) {
            PageSounds::Effect(_whoopSfx);
            _catGoIn->Hide();
        }
    }
    if (_count == 0) // a quick child needs no hint
        PlayHintSoon();
}

HintSequence DirectionsTemplate_Selection::GetHints()
{
    if (size_t(_count) >= _cats.size())
        return {};
    return HintSequence().Add(Hint::PointingAt({&*_cats.at(size_t(_count)), &*_recordingImage}));
}

void DirectionsTemplate_Selection::LetArrowsBeTapped(bool may) const
{
    for (const Ref<Object>& arrow : _directionArrows)
        arrow->Get<Graphic>()->_takesTouches = may;
}

void DirectionsTemplate_Selection::GenerateCat()
{
    if (size_t(++_count) >= _cats.size())
        return ShowWinScreen();
    _cats.at(size_t(_count))->Show();
    PlayHint();
    LetArrowsBeTapped(true);
    if (_count == 0)
        return;
    _cats.at(size_t(_count - 1))->Hide();
    PageSounds::Effect(_whoopSfx);
    After(1, [this] { PageSounds::Say(_whereIsTheCatVo); });
}

void DirectionsTemplate_Selection::SetNextCat(int arrow)
{
    if (arrow == _count) {
        LetArrowsBeTapped(false);
        if (size_t(arrow) + 1 == _cats.size())
            Solved();
        Pulse(*_directionArrows.at(size_t(arrow)), 1.2f, 0.3f, 3);
        After(1, [this] { GenerateCat(); });
    } else if (!AudioManager::instance()->IsVoPlaying()) {
        PageSounds::Wrong();
        Tween::Shake(*_recordingImage, 30);
        PlayHint();
    }
}

void DirectionsTemplate_Selection::PlayBackAudio() { Get<Speaker>()->PlayOnce(_lastRecorded); }

}
