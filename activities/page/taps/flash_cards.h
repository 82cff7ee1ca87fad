#pragma once
#include "activities/page/common/shell/page_activity.h"
#include "engine/draw/texture.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include <optional>

namespace engine {
class Image;
class Text;
}

namespace taps {

class FlashCardMGR;

/// Cards with a letter on the front and a word on the back. The activity ends when all cards have been turned. Leaving
/// before that counts as done, too.
class FlashTemplate final : public PageActivity {
public:
    struct PageData {
        std::string Word, Alphabet;
        engine::Picture Picture;
        Clip WordVo;
        Point3 CustomizedScale;      // of the word; zero keeps the card's own
        std::optional<Colour> Paper; // of the letter's side; if empty, the card keeps its own
        DESCRIBE_RECORD(PageData, Word, Alphabet, Picture, WordVo, CustomizedScale, Paper)
    };
    bool AreAllFlipped() const;
    void LoadLetterPage(); // for scenes that deal one card at a time; after the last one it wins

private:
    void OnStart() override;
    FlashCardMGR& MakeCard(size_t page, Object& parent);

    std::vector<PageData> PagesData;
    Needed<Object> CardSample;   // the hidden original of all cards
    Ref<Object> _cardsContainer; // if empty, the cards are dealt one at a time
    Ref<Object> Panel_RunTimeElementsParent, dest, CardsOnCorner, MiddleCards;
    std::vector<Ref<FlashCardMGR>> AllCards;
    size_t pageNum = 0;

    DESCRIBE(FlashTemplate, PageActivity, PagesData, CardSample, _cardsContainer, Panel_RunTimeElementsParent, dest,
             CardsOnCorner, MiddleCards, LoadLetterPage)
};

class FlashCardMGR final : public Component {
public:
    void Populate(const FlashTemplate::PageData& page);
    void MoveCard(); // turns the card, unless it is turning already
    bool IsFlipped() const { return _isFlipped; }

private:
    Routine RotateCard();

    Needed<Text> _wordImage, _letterImage;
    Needed<Image> _wordPicture;
    Needed<Object> _cardBg, _front, _back;
    Clip FlipCardSfx;
    float _fliptTime = 1;

    Clip WordVo;
    bool _isFlipped = false; // at least once
    bool isRotating = false;

    DESCRIBE(FlashCardMGR, Component, _wordImage, _letterImage, _wordPicture, _cardBg, _front, _back, FlipCardSfx,
             _fliptTime, MoveCard)
};

}
