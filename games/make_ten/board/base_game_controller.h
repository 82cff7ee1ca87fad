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

/// A board of numbered bricks. Knows which brick lies where, and clears bricks. The child can also clear a brick with a
/// booster, a tool that can be used up.
class BaseGameController : public Component {
public:
    Event<> GameOver;

    void HighlightBoosterTarget(BoosterType type, bool active);
    void LastChance(const make_ten::LastChance& chance); // clears some bricks, so that a lost game can go on

    // Sets the size of the board: "Big" while the child plays, "Small" while a panel is open beside the board, and
    // "Middle" while the board is locked or the game is over.
    void ShowField(Name size) const;

    Point bricksCount{6, 6}; // columns and rows

    // While the child uses a booster, a dark panel covers the screen. Objects with this sorting order are in front of
    // the panel.
    static inline int HighlightSortingOrder = 1;

protected:
    // ---- geometry ----
    Point GetBrickSize() const;
    Point GetBrickPosition(Cell cell) const; // the middle of the cell, measured from the board's lower left corner
    /// Returns the cells in which these bricks would lie if the child let go of them now. Returns no cells if one of
    /// them is taken or outside the board.
    std::vector<Cell> TryGetCoords(const std::vector<Ref<NumberedBrick>>& bricks) const;

    // ---- bricks ----
    Numbers NumbersOnBoard() const;
    void Put(NumberedBrick& brick, Cell cell);
    NumberedBrick& TakeOff(Cell cell);
    void DestroyBrick(Cell cell);
    void PlaySound(SoundId id) const;

    virtual void OnLastChanceCompleted() = 0;
    virtual void SaveGameState() = 0; // remembers the present state, so that the next move can be undone
    virtual void OnBoostersComplete() = 0;

    Needed<Object> fieldTransform;
    Needed<Object> _bricks; // the parent object of all bricks; a child object of fieldTransform
    Needed<Object> brickPrefab;
    Needed<Object> Destroyvfx;
    std::vector<SoundItem> soundCollection;
    Needed<Animator> fieldAnimator;
    Grid<Ref<NumberedBrick>> field;

    void OnCreate() override; // a derived class that overrides this must call it first

private:
    Point CornerInWorld() const;
    Point GetWorldBrickSize() const;
    Routine AnimateDestroy(std::vector<Cell> cells); // clears `cells`: the first at once, the others a moment later
    void OnHighlightedTargetClick(NumberedBrick& target);
    bool isBoosterSelected = false;
    BoosterType boosterType{};

    DESCRIBE(BaseGameController, Component, bricksCount, fieldTransform, _bricks, brickPrefab, Destroyvfx,
             soundCollection, fieldAnimator)
};

}
