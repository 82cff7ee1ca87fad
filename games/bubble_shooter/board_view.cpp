#include "games/bubble_shooter/board_view.h"
#include "engine/motion/tween.h"
#include "engine/scene/data.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "games/bubble_shooter/handle_gameplay_next_level.h"
#include "games/kit/meters.h"
#include "games/match_kit/sound_manager.h"
#include <algorithm>

namespace bubble_shooter {

using namespace match_kit;

COMPONENT(BubbleLooks);
COMPONENT(BoardView);

const BubbleLooks::Look& BubbleLooks::Of(TileInfo bubble)
{
    const std::vector<Look>& looks = Packed<BubbleLooks>("Games/bubble_shooter/Looks")->_looks;
    const auto look =
        std::ranges::find_if(looks, [&](const Look& other) { return bubble.Is(other._kind, other._type); });
    return look != looks.end() ? *look : looks.at(0);
}

Object& Dress(Object& object, TileInfo bubble)
{
    object.Get<CanvasGroup>()->SetOpacity(1);
    object.Find<Image>("Ball")->SetPicture(BubbleLooks::Of(bubble)._picture);
    object.Find("Ball/Ice")->SetShown(bubble.Cover == CoverType::Ice);
    object.Find("Ball/Cloud")->SetShown(bubble.Cover == CoverType::Cloud);
    return object;
}

std::vector<GoalProgress> GoalsOf(const Board& board)
{
    std::vector<GoalProgress> goals;
    for (const LevelGoal& goal : board.Goals)
        goals.push_back({BubbleLooks::Of(goal.Wanted)._picture, goal.Amount, board.State.Collected(goal)});
    return goals;
}

Object& BoardView::Add(TileInfo bubble, Point at)
{
    Object& object = Dress(_bubblePool->GetObject(), bubble);
    object.SetPosition(at);
    return object;
}

void BoardView::Build(const Board& board)
{
    _board = &board;
    _bubbles.clear();
    _leaves.clear();
    for (ObjectPool* pool : Owner().GetAllBelow<ObjectPool>())
        pool->Reset();
    for (int row = 0; row < board.Rows(); ++row)
        for (int column = 0; column < board.Width(row); ++column)
            if (const Cell cell{row, column}; board.At(cell).Kind != BubbleKind::None)
                _bubbles[cell] = &Add(board.At(cell), PlaceOf(cell));
    for (int column = 0; column < board.Width(0); ++column)
        if (board.HasLeaf(column))
            _leaves[column] = &Add({BubbleKind::Leaf, 0, {}}, PlaceOf({0, column}) + Point{0, 0.65f * TileSize});
    Tween::StopAll(Owner());
    Owner().SetPosition({0, _top + board.ScrolledHeight() * TileSize, 0});
}

Routine BoardView::Fly(TileInfo bubble, Flight flight)
{
    constexpr float Speed = 2600, Settling = 0.05f;
    const Ref<Object> object = &Add(bubble, flight._way.at(0) * TileSize);
    std::vector<Point3> way;
    for (size_t i = 1; i < flight._way.size(); ++i)
        way.push_back(flight._way[i] * TileSize);
    co_await Tween::MoveAlong(*object, way, 1).Straight().Speed(Speed).Ease(Ease::Linear);
    if (!flight._landing) {
        _bubblePool->ReturnObject(*object);
        co_return;
    }
    co_await Tween::MoveTo(*object, PlaceOf(*flight._landing), Settling);
    PushAround(*flight._landing);
    Tween::Shake(*object->Find("Ball"), 8, 0.2f, 3);
    _bubbles[*flight._landing] = object;
    PlaySound("Bubble");
}

void BoardView::PushAround(Cell landed)
{
    constexpr float BubbleHitStrength = 14;
    for (const auto& [cell, object] : _bubbles)
        if (const int ring = Board::RingDistance(cell, landed); ring <= 2) {
            const Point push = Direction(PlaceOf(cell) - PlaceOf(landed)) * (BubbleHitStrength / float(ring));
            Tween::MoveTo(*object, PlaceOf(cell) + push, 0.08f).ThereAndBack();
        }
}

Routine BoardView::Play(Outcome outcome)
{
    std::ranges::stable_sort(outcome._steps, {}, &Outcome::Step::_at);
    const double start = Time::Now();
    for (const Outcome::Step& step : outcome._steps) {
        while (Time::Now() < start + step._at)
            co_await NextFrame();
        ShowStep(step);
    }
    co_await Tween::MoveY(Owner(), _top + _board->ScrolledHeight() * TileSize, 0.25f);
}

void BoardView::ShowStep(const Outcome::Step& step)
{
    using enum Outcome::What;
    const Point at = PlaceOf(step._cell);
    if (step._what == LosesLeaf)
        return Drop(_leaves.extract(step._cell._column).mapped());
    if (step._what == Changes) {
        Dress(*_bubbles.at(step._cell), step._bubble);
        return ShowCrumbs(*_crumbPool, {}, at);
    }
    const Ref<Object> object = _bubbles.extract(step._cell).mapped();
    if (step._what == Falls)
        return Drop(object);
    const BubbleLooks::Look& look = BubbleLooks::Of(step._bubble);
    if (!look._effect.empty())
        Burst(look._effect, *object, 1.3f);
    PlaySound(look._sound);
    ShowCrumbs(*_crumbPool, look._crumbs, at);
    ShowScoreText(*_scoreTextPool, HandleGameplayNextLevel::instance().GameConfig.DefaultBubbleScore, at);
    _bubblePool->ReturnObject(*object);
}

void BoardView::Drop(Ref<Object> object)
{
    constexpr float FadeOutDelay = 0.4f, FadeOutDuration = 0.25f, Whole = FadeOutDelay + FadeOutDuration;
    constexpr float Gravity = 4 * 9.81f * TileSize;
    const Point from = object->Position().Flat();
    const Point push =
        Point{Random::Number(1, 1.5f) * (Random::Chance(0.5f) ? 1 : -1), Random::Number(2, 2.5f)} * TileSize;
    Tween::StopAll(*object);
    Tween::Value(*object->Get<CanvasGroup>(), 0, Whole, Whole,
                 [=](float time) {
                     object->SetPosition(from + push * time - Point{0, Gravity * time * time / 2});
                     object->Get<CanvasGroup>()->SetOpacity(std::min(1.f, (Whole - time) / FadeOutDuration));
                 })
        .Ease(Ease::Linear)
        .Then([object] { ObjectPool::Return(*object); });
}

}
