#include "games/bubble_shooter/player_bubbles.h"
#include "engine/motion/tween.h"
#include "games/bubble_shooter/board_view.h"
#include "games/match_kit/sound_manager.h"

namespace bubble_shooter {

COMPONENT(PlayerBubbles);

constexpr int FullOrb = 5;
constexpr float MoveSeconds = 0.2f, NewBubbleSpawningDelay = 0.4f;
constexpr Point Bend{0.5f * TileSize, 0.5f * TileSize};

void PlayerBubbles::Initialize(const Board& board, int shots)
{
    _board = &board;
    _special.reset();
    _energy = 0;
    Refill(shots);
}

void PlayerBubbles::Refill(int shots)
{
    StopAll();
    NumBubblesLeft = shots;
    _isPlaying = true;
    _isMoving = false;
    _primary = _board->RandomBubble();
    _secondary = _board->RandomBubble();
    SetEnergy(_energy);
    ShowWaiting();
}

void PlayerBubbles::ShowWaiting()
{
    numBubblesText->SetNumber(NumBubblesLeft);
    Dress(*primaryBubble, Current()).SetShown(NumBubblesLeft > 0);
    Dress(*secondaryBubble, _secondary).SetShown(NumBubblesLeft > 1);
}

/// Moves a bubble on a curve to its pivot, which is its parent.
void PlayerBubbles::Arrive(Object& bubble, Point from, Point bend)
{
    Tween::StopAll(bubble);
    bubble.SetWorldPosition(from);
    Tween::MoveAlong(bubble, {bubble.Position().Flat() / 2 + bend, Point3{}}, MoveSeconds);
}

static Point PivotOf(const Object& bubble) { return bubble.Parent()->WorldPosition().Flat(); }

void PlayerBubbles::SwapBubbles()
{
    if (IsReady() && NumBubblesLeft > 1 && !_special)
        Start(Swap());
}

Routine PlayerBubbles::Swap()
{
    _isMoving = true;
    std::swap(_primary, _secondary);
    ShowWaiting();
    Tween::TurnBy(*SwapBubblesIcon, 180, MoveSeconds);
    Arrive(*primaryBubble, PivotOf(*secondaryBubble), -Bend);
    Arrive(*secondaryBubble, PivotOf(*primaryBubble), Bend);
    co_await Seconds(MoveSeconds);
    _isMoving = false;
}

TileInfo PlayerBubbles::ShootBubble()
{
    const TileInfo shot = Current();
    match_kit::PlaySound("Shoot");
    Tween::Punch(*Fox, 0.2f);
    if (!std::exchange(_special, std::nullopt)) {
        --NumBubblesLeft;
        Start(SpawnNextBubbles());
    } else
        ShowWaiting();
    return shot;
}

Routine PlayerBubbles::SpawnNextBubbles()
{
    _isMoving = true;
    numBubblesText->SetNumber(NumBubblesLeft);
    primaryBubble->Hide();
    co_await Seconds(NewBubbleSpawningDelay);
    _primary = std::exchange(_secondary, _board->RandomBubble());
    ShowWaiting();
    Arrive(*primaryBubble, PivotOf(*secondaryBubble), Bend);
    Arrive(*secondaryBubble, PivotOf(*secondaryBubble) - Point{2 * TileSize, 0}, {0, Bend._y});
    co_await Seconds(MoveSeconds);
    _isMoving = false;
}

void PlayerBubbles::PlayOutOne()
{
    --NumBubblesLeft;
    _primary = std::exchange(_secondary, _board->RandomBubble());
    Tween::Punch(*Fox, 0.2f);
    ShowWaiting();
}

void PlayerBubbles::SetEnergy(int fifths)
{
    _energy = std::min(fifths, FullOrb);
    Tween::FillTo(EnergyOrbFill->Owner(), float(_energy) / FullOrb, 0.1f);
    EnergyOrbParticles->SetShown(_energy == FullOrb && _isPlaying);
}

void PlayerBubbles::FillEnergyOrb() { SetEnergy(_energy + 1); }

void PlayerBubbles::CreateEnergyBubble()
{
    if (_energy == FullOrb && LoadSpecialBubble({BubbleKind::Energy, 0, {}}, EnergyOrb->WorldPosition().Flat()))
        SetEnergy(0);
}

bool PlayerBubbles::LoadSpecialBubble(TileInfo bubble, Point from)
{
    if (!IsReady() || _special)
        return false;
    _special = bubble;
    ShowWaiting();
    Arrive(*primaryBubble, from, {-Bend._x, Bend._y});
    return true;
}

void PlayerBubbles::OnGameEnded()
{
    StopAll();
    _isPlaying = false;
    _special.reset();
    EnergyOrbParticles->Hide();
    ShowWaiting();
}

}
