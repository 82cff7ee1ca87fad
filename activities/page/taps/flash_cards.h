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

/// Cards with a letter on the front and a word on the back. The activity ends when the child has turned all cards. The
/// activity also counts as finished if the child leaves earlier; this is intended.
class FlashTemplate final : public PageActivity {
public:
    struct PageData {
        std::string Word, Alphabet;
        engine::Picture Picture;
        Clip WordVo;
        Point3 CustomizedScale;      // the scale of the word; if zero, the card's own scale is used
        std::optional<Colour> Paper; // the colour of the letter's side; if empty, the card's own colour is used
        DESCRIBE_RECORD(PageData, Word, Alphabet, Picture, WordVo, CustomizedScale, Paper)
    };
    bool AreAllFlipped() const;
    /// Shows the next card, or the win screen after the last one. Only for scenes that show one card at a time.
    void LoadLetterPage();

private:
    void OnStart() override;
    FlashCardMGR& MakeCard(size_t page, Object& parent);

    std::vector<PageData> PagesData;
    Needed<Object> CardSample;   // the hidden original from which all cards are copied
    Ref<Object> _cardsContainer; // contains all cards; if null, the cards are shown one at a time
    Ref<Object> Panel_RunTimeElementsParent, dest, CardsOnCorner, MiddleCards;
    std::vector<Ref<FlashCardMGR>> AllCards;
    size_t pageNum = 0;

    DESCRIBE(FlashTemplate, PageActivity, PagesData, CardSample, _cardsContainer, Panel_RunTimeElementsParent, dest,
             CardsOnCorner, MiddleCards, LoadLetterPage)
};

class FlashCardMGR final : public Component {
public:
    void Populate(const FlashTemplate::PageData& page);
    void MoveCard(); // turns the card; does nothing while the card is turning
    bool IsFlipped() const { return _isFlipped; }

private:
    Routine RotateCard();

    Needed<Text> _wordImage, _letterImage;
    Needed<Image> _wordPicture;
    Needed<Object> _cardBg, _front, _back;
    Clip FlipCardSfx;
    float _fliptTime = 1;

    Clip WordVo;
    bool _isFlipped = false; // true once the child has turned the card
    bool isRotating = false;

    DESCRIBE(FlashCardMGR, Component, _wordImage, _letterImage, _wordPicture, _cardBg, _front, _back, FlipCardSfx,
             _fliptTime, MoveCard)
};

}
