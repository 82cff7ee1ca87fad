#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"
#include "games/bubble_shooter/rules/board.h"

namespace bubble_shooter {

/// The two bubbles that wait at the launcher, the number of shots left, and the energy orb. The orb fills up when
/// groups of bubbles burst. Once it is full, the child can tap it to get a special bubble.
class PlayerBubbles final : public Component {
public:
    void Initialize(const Board& board, int shots);
    void Refill(int shots); // sets the number of shots, and draws two new bubbles
    void SwapBubbles();
    void FillEnergyOrb();
    void CreateEnergyBubble();
    bool LoadSpecialBubble(TileInfo bubble, Point from); // this bubble is shot next, and isn't counted as a shot
    void OnGameEnded();

    bool IsReady() const { return _isPlaying && !_isMoving && NumBubblesLeft > 0; }
    TileInfo Current() const { return _special.value_or(_primary); }
    TileInfo Secondary() const { return _secondary; }
    TileInfo ShootBubble();
    void PlayOutOne();

    int NumBubblesLeft = 0;

private:
    Routine Swap();
    Routine SpawnNextBubbles();
    void ShowWaiting();
    void SetEnergy(int fifths);
    static void Arrive(Object& bubble, Point from, Point bend);

    Needed<Object> primaryBubble, secondaryBubble, Fox, EnergyOrb, SwapBubblesIcon;
    Ref<Object> EnergyOrbParticles;
    Needed<Image> EnergyOrbFill;
    Needed<Text> numBubblesText;
    Maybe<const Board> _board; // owned by the GameScreen
    TileInfo _primary, _secondary;
    std::optional<TileInfo> _special;
    int _energy = 0;
    bool _isPlaying = false, _isMoving = false;

    DESCRIBE(PlayerBubbles, Component, primaryBubble, secondaryBubble, Fox, EnergyOrb, EnergyOrbParticles,
             SwapBubblesIcon, EnergyOrbFill, numBubblesText, SwapBubbles, CreateEnergyBubble)
};

}
