#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/inputs/questions_inputs.h"
#include "engine/draw/texture.h"
#include "engine/scene/needed.h"

namespace engine {
class Grid;
}

namespace memory {

class MemoryGameCard;

/// Returns the number of columns for up to 12 cards. More cards are laid out in two long rows: for them, the function
/// returns the number of rows, 2.
int CustomConstraintCount(int cards, bool isPhone);
float CustomCellSize(int cards, bool isPhone);

/// The memory game: the child turns two cards at a time, until all pairs are found.
class MemoryGameTemplateBehaviour final : public AbstractTemplateBehaviour<MemoryGameInput> {
    void PrepareDownloadables() override;
    void OnDataResolved() override;

    void InitializeUI();
    void CreateCards();
    void CreateCard(int pair, const std::string& key);
    void AssignPositionToCards();

    Routine PlayBoard();
    Routine Preview();
    Routine AwaitTurn();
    void JudgeOpenCards();
    bool ArePair(std::string_view one, std::string_view other) const;

    Needed<Object> _emptyContentCard;
    Needed<Object> _emptyContentCardForSyllable;
    Needed<Grid> _mobileLayout, _tabletLayout; // scaled to fit into their parent objects
    /// Each card shows one of these patterns, chosen at random. The last pattern is never chosen, so data files must
    /// end the list with a spare pattern.
    std::vector<Picture> _frontImages;

    Ref<Grid> _cardsLayout;
    std::vector<Ref<MemoryGameCard>> _cards;
    Ref<MemoryGameCard> _turned; // the card that the child has just tapped; null while the game waits for a tap

    DESCRIBE(MemoryGameTemplateBehaviour, AbstractTemplateBehaviour<MemoryGameInput>, _emptyContentCard,
             _emptyContentCardForSyllable, _mobileLayout, _tabletLayout, _frontImages)
};

}
