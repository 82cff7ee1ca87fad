#include "games/draw_to_feed/level.h"
#include "engine/draw/polygon.h"
#include "engine/draw/sprite.h"
#include "engine/motion/tween.h"
#include "engine/physics/flat/colliders.h"
#include "engine/ui/input.h"
#include "games/draw_to_feed/adjustment.h"
#include "games/draw_to_feed/records.h"
#include <algorithm>

namespace draw_to_feed {

COMPONENT(Obstacle);
COMPONENT(TutorialSetting);
COMPONENT(Character);
COMPONENT(CharacterTrigger);
COMPONENT(Level);

// ---- obstacles ----

Colour Obstacle::getColor() const
{
    return _obstacleType == ObstacleType::Yellow ? _obstacleTypeColor
                                                 : Colour{11 / 255.0f, 153 / 255.0f, 199 / 255.0f, 1};
}

strokes::Points Obstacle::Outline() const
{
    const Point half = _size / 2;
    if (_shape == ObstacleShape::Polygon)
        return _points;
    if (_shape == ObstacleShape::Square)
        return {-half, {half._x, -half._y}, half, {-half._x, half._y}};
    strokes::Points round;
    for (int degrees = 0; degrees < 360; degrees += 9)
        round.push_back(DirectionOf(degrees) * half._x);
    return round;
}

void Obstacle::AddLooks(Object& form) const
{
    form.SetOrder(Owner().Order());
    if (_shape == ObstacleShape::Custom) {
        Sprite& sprite = form.Add<Sprite>();
        sprite.SetPicture(_customObstacleImg);
        sprite.SetSize(_size);
        return sprite.SetTint(getColor());
    }
    Polygon& area = form.Add<Polygon>();
    area.SetPoints(Outline());
    area.SetColour(getColor());
    area.SetBorder(Lerp(getColor(), {0, 0, 0, 1}, 0.25f), 0.07f);
}

void Obstacle::SetShape(ObstacleShape shape)
{
    _shape = shape;
    if (_form)
        _form->Destroy();
    if (shape == ObstacleShape::None)
        return;
    _form = &Make("Form", &Owner());
    _form->SetLayer(Owner().Layer());
    AddLooks(*_form);
    if (shape == ObstacleShape::Circle)
        _form->Add<CircleCollider>().SetRadius(_size._x / 2);
    else // without points the collider follows the picture
        _form->Add<PolygonCollider>().SetPoints(shape == ObstacleShape::Custom ? strokes::Points{} : Outline());
    const Adjustment& tuning = *Adjustment::instance();
    (_obstacleType == ObstacleType::Yellow ? tuning._yellowObstacle : tuning._greenObstacle)
        .ApplyTo(*_form->Get<Collider>());
}

void Obstacle::Release()
{
    Body* body = Get<Body>();
    if (_obstacleType != ObstacleType::Yellow || !body)
        return;
    if (_form) {
        body->SetMass(_form->Get<FlatCollider>()->Area() * Adjustment::instance()->_yellowObstacleMass);
        body->SetSpinDrag(Adjustment::instance()->_yellowAngularDrag);
    }
    body->SetKind(BodyKind::Dynamic);
}

// ---- the hint ----

void TutorialSetting::ShowDashes(bool shown)
{
    for (const Ref<Line>& dashed : _allDashed)
        dashed->SetShown(shown);
}

int TutorialSetting::InkOfDashes() const
{
    int ink = 0;
    for (const Ref<Line>& dashed : _allDashed)
        ink += InkHelper::TutorialPathPointToInk(int(dashed->Count()));
    return ink;
}

std::vector<Point3> TutorialSetting::PathOf(size_t line) const
{
    std::vector<Point3> path = _allDashed.at(line)->Points();
    for (Point3& point : path)
        point = _allDashed.at(line)->Owner().ToWorld(point);
    if (line < _isRevert.size() && !_isRevert[line])
        std::ranges::reverse(path);
    return path;
}

void TutorialSetting::StartTutorial()
{
    StopCurrentTutorial();
    _tracing = Start(Trace());
}

void TutorialSetting::RepeatTutorial()
{
    if (!_hasTraced || _tracing)
        return;
    _repeats = true;
    _tracing = Start(Trace());
}

void TutorialSetting::OnFrame()
{
    if (_repeats && Input::Pointer()._wentDown)
        StopCurrentTutorial();
}

void TutorialSetting::StopCurrentTutorial()
{
    _repeats = false;
    Stop(_tracing);
    Tween::StopAll(*_pen);
    _pen->Hide();
}

Routine TutorialSetting::Trace()
{
    do {
        co_await Seconds(0.1f);
        for (size_t line = 0; line < _allDashed.size(); ++line) {
            if (line > 0)
                co_await Seconds(_intervalTime);
            _pen->SetWorldPosition(PathOf(line).front());
            _pen->Show();
            co_await Tween::MoveAlong(*_pen, PathOf(line), _clipTime).InWorld().Straight().Ease(Ease::Linear);
        }
        _pen->Hide();
        _hasTraced = true;
    } while (_repeats);
}

// ---- the level ----

void CharacterTrigger::HearTriggerEnter(const Contact& contact)
{
    if (contact._object && contact._object->Get<Character>())
        _met.Raise();
}

Object& Level::Replace(Object& marker, const Object& original, Name name, float scale)
{
    Object& made = CopyTo(original, marker.Parent(), marker.Position());
    made._name = name;
    made.SetScale(scale);
    made.Show();
    marker.Destroy();
    return made;
}

void Level::OnCreate()
{
    const Adjustment& tuning = *Adjustment::instance();
    _character = &Replace(*_characterPosition, *_characterPrefab, "Character", tuning._characterScale);
    _target = &Replace(*_targetPosition, *_targetPrefab, "Target", tuning._targetScale);
    tuning._character.ApplyTo(*_character->Get<Collider>());
    tuning._target.ApplyTo(*_target->Get<Collider>());
    _character->Get<Body>()->SetMass(tuning._characterMass);
    _character->Get<Body>()->SetKind(BodyKind::Moved);
}

void Level::Release()
{
    _character->Get<Body>()->SetKind(BodyKind::Dynamic);
    for (Obstacle* obstacle : Owner().GetAllBelow<Obstacle>())
        obstacle->Release();
}

}
