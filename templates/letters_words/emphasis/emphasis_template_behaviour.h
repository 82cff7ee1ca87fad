#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/activity/nudge.h"
#include "content/inputs/letters_words_inputs.h"
#include "engine/scene/needed.h"

class ImageCache;
class RtlText;
class TDrag;
class TDrop;
class TextInLayout;

namespace emphasis {

class EmphasisCardOptions;

/// Shows a word without its vowel marks, and cards with the marks that one of the letters needs. The child has to find
/// this letter, and drops all cards on it. If there is a dotted circle above the letter, the child can also drop the
/// cards on the circle.
class EmphasisTemplateBehaviour final : public AbstractTemplateBehaviour<EmphasisInput> {
public:
    void OnPressSoundButton() { PlayWordAudio(WordKey()); }

private:
    void PrepareDownloadables() override;
    void OnDataResolved() override;
    Routine PlayPage() override;

    const Emphasispage& Page() const { return ActivityInput()._emphasispages.at(PageIndex()); }
    std::string WordKey() const;
    int Target() const { return std::stoi(Page()._index); }

    void CreatePage();
    void SetUpWord(const std::string& word);
    Object& SetUpLetter(RtlText& letter, int index);
    void SetDottedCircleStatus(int index);
    void SetUpOptions();
    std::u16string MarkedTarget() const;

    void CheckWordFormation(bool status, TDrag& card, TDrop& place);
    void Settle(EmphasisCardOptions& card, Object& circle);

    Needed<TextInLayout> _roughDraft;
    Needed<RtlText> _wordTxt; // hidden; used to find out which letters have marks
    Needed<ImageCache> _currentPicture;
    Needed<Object> _optionsPrefab; // hidden; each card is a copy of it
    Needed<Object> _footerParent;
    Ref<Object> _dragZone;
    Colour _markedColour;

    size_t _currentPageMatchedCount = 0;
    std::vector<Ref<Object>> _listOfDottedCircles; // in reading order
    Nudge _nudge;

    DESCRIBE(EmphasisTemplateBehaviour, AbstractTemplateBehaviour<EmphasisInput>, _roughDraft, _wordTxt,
             _currentPicture, _optionsPrefab, _footerParent, _dragZone, _markedColour, OnPressSoundButton)
};

}
