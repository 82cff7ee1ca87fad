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

int CustomConstraintCount(int cards, bool isPhone); // the number of columns, or of rows if there are many cards
float CustomCellSize(int cards, bool isPhone);

/// One board of cards that are turned two at a time, until all pairs are found.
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
    Needed<Grid> _mobileLayout, _tabletLayout; // the parent of each is the area that it may fill
    std::vector<Picture> _frontImages;         // cards get any of these but the last

    Ref<Grid> _cardsLayout;
    std::vector<Ref<MemoryGameCard>> _cards;
    Ref<MemoryGameCard> _turned; // the card turned last, until its word has been spoken

    DESCRIBE(MemoryGameTemplateBehaviour, AbstractTemplateBehaviour<MemoryGameInput>, _emptyContentCard,
             _emptyContentCardForSyllable, _mobileLayout, _tabletLayout, _frontImages)
};

}
