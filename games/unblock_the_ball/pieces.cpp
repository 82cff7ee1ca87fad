#include "games/unblock_the_ball/pieces.h"
#include "engine/motion/tween.h"
#include "engine/ui/input.h"
#include "games/kit/meters.h"
#include <utility>

namespace unblock_the_ball {

COMPONENT(Levels);
COMPONENT(SoundManager);
COMPONENT(Tile);
COMPONENT(Ball);
COMPONENT(Hint);

void Tile::Lay(const LaidTile& laid)
{
    _laid = laid;
    _face->SetPicture(laid._rotatable ? _rotatable : laid._fixed ? _fixed : _loose);
    _track->SetPicture(_tracks.at(size_t(laid._type)));
    _track->Owner().SetAngle(90 * float(laid._turns));
    _star->SetShown(laid._star);
    _flag->SetShown(isGoalTile());
    _arrows->SetShown(laid._rotatable);
    if (isStartTile() || isGoalTile())
        return;
    Owner().SetScale(0);
    Tween::ScaleTo(Owner(), 1, 0.3f).Delay(Random::Number(0.2f, 0.6f)).Ease(Ease::Linear).First([this] {
        Owner().SetScale(0.1f);
    });
}

std::vector<Cell> Tile::Ends() const
{
    const auto towards = [this](int side) {
        constexpr Cell Steps[] = {{1, 0}, {0, -1}, {-1, 0}, {0, 1}};
        const Cell step = Steps[(side + _laid._turns) % 4];
        return Cell{_laid._cell._column + step._column, _laid._cell._row + step._row};
    };
    switch (_laid._type) {
    case TileType::Solid: return {};
    case TileType::Straight: return {towards(0), towards(2)};
    case TileType::Bend: return {towards(0), towards(1)};
    default: return {towards(0)};
    }
}

bool Tile::TakeStar()
{
    if (!std::exchange(_laid._star, false))
        return false;
    _star->Hide();
    Burst("Stars", Owner(), 1.5f);
    return true;
}

Routine Tile::Rotate()
{
    _laid._turns = (_laid._turns + 3) % 4;
    co_await Tween::TurnBy(_track->Owner(), -90, 90 / rotationSpeed).Ease(Ease::Linear);
}

Routine Tile::Fall()
{
    constexpr float Unit = TileSize / 1.5f, Gravity = 9.81f * Unit, Floor = -20 * Unit;
    Point place = Owner().Anchored();
    Point speed = Point{Random::Number(2, 6) * (place._x > 0 ? -1 : 1), Random::Number(4, 8)} * Unit;
    Owner().MoveLast();
    for (float angle = 0; place._y > Floor; angle += 360 * Time::Frame()) {
        speed._y -= Gravity * Time::Frame();
        place += speed * Time::Frame();
        Owner().SetAnchored({place._x, std::max(place._y, Floor)});
        Owner().SetAngle(angle);
        co_await NextFrame();
    }
}

Routine Ball::RollTo(Point waypoint)
{
    const float seconds = Distance(Owner().Anchored(), waypoint) / movSpeed;
    Tween::TurnBy(Owner(), waypoint._x < Owner().Anchored()._x ? 200 : -200, seconds).Ease(Ease::Linear);
    co_await Tween::MoveAnchored(Owner(), waypoint, seconds).Ease(Ease::Linear);
}

void Hint::AddMarker(const LaidTile& tile, Point place)
{
    Object& marker = Copy(*_marker, &Owner());
    marker.SetAnchored(place);
    marker.SetAngle(90 * float(tile._turns));
    marker.Get<Image>()->SetPicture(_tracks.at(size_t(tile._type)));
    marker.Hide();
}

Routine Hint::ShowHintPath()
{
    _isShowing = true;
    for (size_t i = 0; i < Owner().ChildCount(); ++i) {
        co_await Seconds(timeStep);
        Owner().Child(i).Show();
    }
    co_await Until([] { return Input::Pointer()._wentDown; });
    for (size_t i = 0; i < Owner().ChildCount(); ++i)
        Owner().Child(i).Hide();
    _isShowing = false;
}

}
