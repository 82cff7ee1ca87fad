#include "activities/page/empty_full/drag_object.h"
#include "activities/page/common/shell/page_sounds.h"
#include "activities/page/empty_full/empty_game_manager.h"
#include "activities/page/empty_full/tween_effect_2d.h"
#include "core/audio/audio_manager.h"
#include "engine/scene/tried.h"
#include "engine/ui/image.h"
#include <algorithm>

namespace empty_full {

COMPONENT(DragObject);

void DragObject::FindMistakes(std::vector<std::string>& mistakes) const
{
    TiltingDrag::FindMistakes(mistakes);
    if (_dialogueTexts.size() < 2)
        mistakes.push_back("dialogueTexts needs two entries: what is said before pouring, and after it");
    if (!CanBeLiftedTo(_thresholdY))
        mistakes.push_back("movMaxLimit, movSpeed: nobody can lift it as high as thresholdY");
}

void DragObject::HearDown(const PointerEvent&)
{
    if (_state != State::Untouched)
        return;
    _state = State::Started;
    Get<TweenEffect2D>()->Stop(true);
    Owner().SetScale(1);
    _tutorial->Show();
    _speaker->Start(_speaker->Say(_dialogueTexts.at(0), "Full"));
}

void DragObject::Dragging()
{
    const Point place = Owner().Anchored();
    _tutorial->Stop(false);
    Tween::StopAll(_tutorial->Owner());
    _tutorial->Owner().SetAngle(std::clamp(_angle, 0.f, 50.f));
    _tutorial->Owner().SetPosition({std::clamp(place._x, -300.f, -137.f), std::clamp(place._y, 139.f, 250.f)});
    if (place._y >= _thresholdY)
        LetGo();
}

void DragObject::EndDrag()
{
    if (Owner().Anchored()._y >= _thresholdY)
        return void(Start(Pour()));
    GlideHome();
    Tween::MoveTo(_tutorial->Owner(), Point{-137, 104}, 0.5f);
    _tutorial->Owner().SetAngle(0);
    _tutorial->Owner().SetScale(1);
    _tutorial->Play();
}

Routine DragObject::Pour()
{
    const Ref<EmptyGameManager> manager = Owner().GetAbove<EmptyGameManager>();
    const bool isWater = manager->Level() == LevelType::kWaterType;
    _state = State::Poured;
    _tutorial->Hide();
    co_await Tried(MoveAndTilt(_finalPos, _maxRotZ));

    _pourAnim->Show();
    PageSounds::Effect(isWater ? manager->_water : manager->_sand);
    if (isWater)
        _bucketContent->SetPicture(_waterTiltImage);
    else
        Tween::ScaleTo(_bucketContent->Owner(), 0, _returnTime);
    co_await Tween::ScaleY(*_outsideContent, 1, _returnTime);
    _bucketContent->Hide();
    _pourAnim->Hide();
    co_await Tried(ReturnToRest());

    co_await Tried(_speaker->Say(_dialogueTexts.at(1), "Empty"));
    co_await Seconds(1);
    AudioManager::instance()->PlayYoohooSfx();
    manager->LevelCompleted();
}

}
