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

/// Tells how to arrange the cards: returns the number of columns for up to 12 cards, and the number of rows for more.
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
    /// The patterns from which each card gets one at random. The last entry is never shown, so a data file has to list
    /// one picture more than the cards use.
    std::vector<Picture> _frontImages;

    Ref<Grid> _cardsLayout;
    std::vector<Ref<MemoryGameCard>> _cards;
    Ref<MemoryGameCard> _turned; // the card that the child has just turned; null as soon as its word is spoken

    DESCRIBE(MemoryGameTemplateBehaviour, AbstractTemplateBehaviour<MemoryGameInput>, _emptyContentCard,
             _emptyContentCardForSyllable, _mobileLayout, _tabletLayout, _frontImages)
};

}
