#include "games/follow_mum/leader.h"
#include "engine/draw/line.h"
#include "engine/motion/tween.h"
#include "games/follow_mum/game_manager.h"
#include "games/kit/score_manager.h"
#include <algorithm>

namespace follow_mum {

COMPONENT(JumpLineController);
COMPONENT(LeaderController);

static bool Holds(const std::vector<Cell>& cells, Cell cell) { return std::ranges::find(cells, cell) != cells.end(); }

void Hopper::SetPosition(Cell cell)
{
    _cell = cell;
    Owner().SetPosition(ConvertBoardToRealWorldPos(cell));
}

Routine Hopper::Hop(Cell to)
{
    const Point3 start = Owner().Position(), target = ConvertBoardToRealWorldPos(to);
    AudioController::Current().PlayCoinCollected();
    _animator->SetTrigger("Jump");
    Owner().SetRotation(TurnTo(Direction(target - start)));
    for (float passed = 0; passed < _jumpStepTime;) {
        co_await NextFrame();
        passed += Time::Frame();
        Owner().SetPosition(Lerp(start, target, std::min(passed / _jumpStepTime, 1.0f)));
    }
    SetPosition(to);
}

void JumpLineController::AddPosition(Point3 point) { Get<Line>()->Add(point); }

void JumpLineController::FadeOut()
{
    Tween::FadeTo(Owner(), 0, _fadeOutDuration).Ease(Ease::Linear).Then([this] { Destroy(); });
}

// ---- planning ----

std::vector<Cell> LeaderController::WaysOn(Cell from, Cell at) const
{
    const Cell right = envManager->GetRightDir(at);
    std::vector<Cell> ways{envManager->GetUpDir(at), right, -right};
    std::erase_if(ways, [&](Cell way) { return at + way == from || !envManager->IsWalkableCeil(at + way); });

    const auto straight = std::ranges::find(ways, at - from);
    if (straight != ways.end() && !Random::Chance(directionChangeRate)) {
        std::rotate(ways.begin(), straight, straight + 1);
        return ways;
    }
    for (size_t first = 0; first < ways.size(); ++first)
        for (size_t second = first + 1; second < ways.size(); ++second)
            if (Random::Chance(0.5f))
                std::swap(ways[first], ways[second]);
    return ways;
}

bool LeaderController::Extend(std::vector<Cell>& route, int hops, int& triesLeft) const
{
    const Cell at = route.back();
    const std::vector<Cell> ways = WaysOn(route[route.size() - 2], at);
    if (hops == 0)
        return !ways.empty();
    for (const Cell way : ways) {
        if (Holds(route, at + way) || Holds(occupied, at + way) || --triesLeft < 0)
            continue;
        route.push_back(at + way);
        if (Extend(route, hops - 1, triesLeft))
            return true;
        route.pop_back();
    }
    return false;
}

std::vector<Cell> LeaderController::GetJumpRoute(Cell lastCeil, Cell crrCeil, int jumpStepCount) const
{
    int triesLeft = 4000; // a long dead end would take millions
    std::vector<Cell> route{lastCeil, crrCeil};
    if (!Extend(route, jumpStepCount, triesLeft))
        return {};
    return {route.begin() + 1, route.end()};
}

std::vector<Cell> LeaderController::Plan(int cells) const
{
    constexpr int LookAhead = 10; // so that she doesn't stop in a dead end
    for (int hops = cells + LookAhead; hops > 0; --hops) {
        std::vector<Cell> route = GetJumpRoute(_lastJumpCeil, CurrentIndexPosition(), hops);
        route.resize(std::min(route.size(), size_t(cells)));
        if (!route.empty())
            return route;
    }
    return {};
}

// ---- hopping ----

void LeaderController::SetPosition(Cell position, Cell lastJumpCeil)
{
    Hopper::SetPosition(position);
    _lastJumpCeil = lastJumpCeil;
}

bool LeaderController::StartJumpToNextStop()
{
    const int cells = minStepCount > maxStepCount ? Random::Whole(maxStepCount, minStepCount) + 1
                                                  : Random::Whole(minStepCount, maxStepCount);
    // The first field of a route is where mum already stands. She needs a second field, or she wouldn't hop at all.
    const std::vector<Cell> route = Plan(std::max(cells, 2));
    if (route.empty())
        return false;
    GameKit::ScoreManager::instance()->AddScore(1);
    RecentJumpHistory = route;
    RecentJumpHistory.insert(RecentJumpHistory.begin(), _lastJumpCeil);
    _visited = 1;
    Start(Walk(route));
    return true;
}

Routine LeaderController::Walk(std::vector<Cell> route)
{
    constexpr Point3 AboveTheGrass{0, 0.15f, 0};
    Object* family = Owner().Parent();
    const Ref<JumpLineController> line = Copy(*_jumpLineController, family).Get<JumpLineController>();
    line->AddPosition(Owner().WorldPosition() + AboveTheGrass);
    _isMoving = true;
    for (size_t i = 1; i < route.size(); ++i) {
        co_await Seconds(_delayBetweenJump);
        CopyTo(*_stepEffectPrefab, family, Owner().Position());
        co_await Hop(route[i]);
        _lastJumpCeil = route[i - 1];
        if (Random::Chance(GameManager::Instance->coinFrequency))
            CopyTo(*CoinPrefab, family, ConvertBoardToRealWorldPos(_lastJumpCeil));
        line->AddPosition(Owner().WorldPosition() + AboveTheGrass);
    }
    _isMoving = false;
    line->FadeOut();
}

// ---- how far the young have come ----

bool LeaderController::IsPositionOnRecentPath(Cell position) const
{
    const size_t index = size_t(std::ranges::find(RecentJumpHistory, position) - RecentJumpHistory.begin());
    return index < RecentJumpHistory.size() && index <= _visited;
}

void LeaderController::ActivatePosition(Cell position)
{
    if (_visited < RecentJumpHistory.size() && RecentJumpHistory[_visited] == position)
        ++_visited;
}

Cell LeaderController::GetNextPosition() const
{
    return RecentJumpHistory.empty() ? Cell{} : RecentJumpHistory[std::min(_visited, RecentJumpHistory.size() - 1)];
}

}
