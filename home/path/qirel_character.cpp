#include "home/path/qirel_character.h"
#include "core/extensions/strings.h"
#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include <cmath>

COMPONENT(QirelCharacter);

void QirelCharacter::OnStart() { _animation = Start(QirelIdle()); }

// ---- its place ----

void QirelCharacter::SetPosition(std::string_view contentId, Point cardPosition, int index)
{
    const Point target{cardPosition._x, index % 2 ? -90.0f : -10.0f};
    const bool isSameLesson = Trimmed(contentId).empty() || Trimmed(contentId) == _last->_contentId;
    Owner().SetAnchored(isSameLesson ? _last->_position : target);
    if (!isSameLesson) {
        *_last = {std::string(Trimmed(contentId)), target};
    } else if (target._x != _last->_position._x)
        Start(Jump(target));
}

static Point CalculateQuadraticPoints(float t, Point from, Point control, Point to)
{
    return from * ((1 - t) * (1 - t)) + control * (2 * (1 - t) * t) + to * (t * t);
}

/// The path can't be tapped until the mascot has landed.
Routine QirelCharacter::Jump(Point target)
{
    const Ref<CanvasGroup> path = Owner().GetAbove<CanvasGroup>();
    if (path)
        path->SetTakesTouches(false);
    co_await Seconds(1);

    Stop(_animation);
    _animation = Start(QirelJump());
    const Point from = _last->_position;
    const Point control{(from._x + target._x) / 2, std::abs(target._x - from._x) / 2};
    co_await Tween::Value(*this, 0, 1, 1, [this, from, control, target](float part) {
        Owner().SetAnchored(CalculateQuadraticPoints(part, from, control, target));
    }).Ease(Ease::Linear);

    _last->_position = target;
    if (path)
        path->SetTakesTouches(true);
}

// ---- its pictures ----

Routine QirelCharacter::QirelIdle()
{
    while (!_animationFramesIdle.empty())
        for (size_t i = 0; i < _animationFramesIdle.size(); ++i) {
            _image->SetPicture(_animationFramesIdle[i]);
            co_await Seconds(0.1f);
        }
}

Routine QirelCharacter::QirelJump()
{
    for (size_t i = 0; i < _animationFramesJump.size(); ++i) {
        _image->SetPicture(_animationFramesJump[i]);
        co_await Seconds(0.12f);
    }
    co_await Seconds(0.5f);
    co_await QirelIdle();
}
