#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/activity/nudge.h"
#include "content/inputs/letters_words_inputs.h"
#include "core/vocabulary/spoken_texts.h"
#include "engine/scene/needed.h"

namespace engine {
class Graphic;
class Text;
}
class ImageCache;
class TDrag;

namespace pronouns {

/// A card with a pronoun, or the empty place on which the child drops a card.
class PronounOptionBehavior final : public Component {
public:
    void Populate(const AudibleTextInfo& option);
    void TakeOver(const PronounOptionBehavior& card); // shows the card's text and colour
    void Reset();
    const AudibleTextInfo& Option() const { return _option; }

private:
    void OnCreate() override;

    Needed<Text> _optionTxt;
    Needed<Graphic> _bgImage;
    Colour defaultColor;
    AudibleTextInfo _option;

    DESCRIBE(PronounOptionBehavior, Component, _optionTxt, _bgImage)
};

/// Shows a word and two pronouns. The child drags the pronoun that goes with the word, and may try until it is right.
class SelectPronounBehavior final : public AbstractTemplateBehaviour<SelectPronounInputs> {
public:
    void OnSoundButtonClick() { PlayWordAudio(Page()._questionKey); }
    void OnPressCard(Ref<Object> card); // says the card's pronoun

private:
    void PrepareDownloadables() override;
    void OnDataResolved() override;
    Routine PlayPage() override;

    const SelectPronounInput& Page() const { return ActivityInput()._inputs.at(PageIndex()); }
    const std::string& KeyOfCard(int id) const;
    void PopulateTemplate();
    void OnOptionDrop(TDrag& card);
    bool IsRight(const TDrag& card) const;

    Needed<Object> _picture; // hidden if the word has no picture
    Needed<ImageCache> _imageCache;
    Needed<Text> _wordTxt;
    Needed<PronounOptionBehavior> _pronounBehavior;
    std::vector<Needed<PronounOptionBehavior>> optionsBehavior; // the two cards
    Ref<Object> _dragZone;

    Ref<TDrag> _dropped;
    Nudge _nudge;

    DESCRIBE(SelectPronounBehavior, AbstractTemplateBehaviour<SelectPronounInputs>, _picture, _imageCache, _wordTxt,
             _pronounBehavior, optionsBehavior, _dragZone, OnSoundButtonClick, OnPressCard)
};

}
