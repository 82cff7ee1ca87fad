#pragma once
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "games/make_ten/board/numbered_brick.h"
#include "games/make_ten/rules/last_chance.h"

namespace engine {
class Animator;
}

namespace make_ten {

enum class SoundId { Click, Landing, Merging, Destroying };
DESCRIBE_ENUM(SoundId, Click, Landing, Merging, Destroying)

struct SoundItem {
    SoundId soundId{};
    Clip source;
    DESCRIBE_RECORD(SoundItem, soundId, source)
};

/// A board of numbered bricks. Knows which brick lies where, clears bricks, and lets the child use boosters on them.
class BaseGameController : public Component {
public:
    Event<> GameOver;

    void HighlightBoosterTarget(BoosterType type, bool active);
    void LastChance(const make_ten::LastChance& chance); // clears some bricks, so that a lost game can go on

    void ShowField(Name size) const; // "Big", "Middle" or "Small"

    Point bricksCount{6, 6}; // columns and rows

    static inline int HighlightSortingOrder = 1; // lifts things above the panel that blocks the rest of the screen

protected:
    // ---- geometry ----
    Point GetBrickSize() const;
    Point GetBrickPosition(Cell cell) const; // its middle, from the board's lower left corner
    /// The cells in which these bricks would lie, or none if one is taken or outside.
    std::vector<Cell> TryGetCoords(const std::vector<Ref<NumberedBrick>>& bricks) const;

    // ---- bricks ----
    Numbers NumbersOnBoard() const;
    void Put(NumberedBrick& brick, Cell cell);
    NumberedBrick& TakeOff(Cell cell);
    void DestroyBrick(Cell cell);
    void PlaySound(SoundId id) const;

    virtual void OnLastChanceCompleted() = 0;
    virtual void SaveGameState() = 0; // for a later undo
    virtual void OnBoostersComplete() = 0;

    Needed<Object> fieldTransform;
    Needed<Object> _bricks; // inside fieldTransform
    Needed<Object> brickPrefab;
    Needed<Object> Destroyvfx;
    std::vector<SoundItem> soundCollection;
    Needed<Animator> fieldAnimator;
    Grid<Ref<NumberedBrick>> field;

    void OnCreate() override; // derived classes call this first

private:
    Point CornerInWorld() const;
    Point GetWorldBrickSize() const;
    Routine AnimateDestroy(std::vector<Cell> cells); // the middle first
    void OnHighlightedTargetClick(NumberedBrick& target);
    bool isBoosterSelected = false;
    BoosterType boosterType{};

    DESCRIBE(BaseGameController, Component, bricksCount, fieldTransform, _bricks, brickPrefab, Destroyvfx,
             soundCollection, fieldAnimator)
};

}
