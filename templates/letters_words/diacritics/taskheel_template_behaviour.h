#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/inputs/letters_words_inputs.h"
#include "engine/scene/needed.h"

namespace engine {
class Text;
}
class ImageCache;
class TDrag;
class TextInLayout;

namespace diacritics {

class TaskheelAlphabetHolder;
class TaskheelDropContainer;
class TaskheelOptionsHolder;
class TaskheelTemplateOffsets;

/// Shows a word without some of its vowel marks. The child drags each missing mark to its place above or below a
/// letter. When no mark is missing any more, the word is checked. After the second wrong attempt, the right marks
/// appear.
class TaskheelTemplateBehaviour final : public AbstractTemplateBehaviour<TaskheelTemplateInput> {
public:
    Picture PictureOf(int mark) const { return _taskheelImages.at(size_t(mark)); }

    // These functions are called when the child taps the speaker button, the picture, or a tile with a vowel mark.
    void OnPressSoundButton() { PlayWordAudio(Page()._questionStatement, true); }
    void OnPressImageButton() { PlayWordAudio(Page()._optionalImagekey, true); }
    void OnPressTile(Ref<Object> tile); // says the mark's name

private:
    void PrepareDownloadables() override;
    void OnDataResolved() override;
    Routine PlayPage() override;

    const TaskheelPage& Page() const { return ActivityInput()._taskheelPages.at(PageIndex()); }
    int GetImageIndexFromKey(std::string_view key) const;

    void CreatePage();
    void ShowPicture();
    void SetUpCenterText(const std::string& word);
    void SetUpOptions();
    void Enlarge();
    void CheckWordFormation(bool status, TDrag& tile, TaskheelDropContainer& circle);

    bool ValidateCurrent();
    Routine AutoComplete();
    Routine ShowWholeWord();
    void ClearPage();

    Needed<Object> _sheet;            // the word and its circles must stay inside this object
    Needed<TextInLayout> _roughDraft; // the word in single letters, with circles on which the child drops marks
    Needed<Text> _wordTxt;            // the whole word, shown at the end
    Needed<Object> _picture;          // some pages have none
    Needed<ImageCache> _currentPicture;
    Needed<Object> _audioButtonObject;
    Needed<Object> _optionsPrefab; // hidden; each tile is a copy of it
    Needed<Object> _footerParent;
    Ref<Object> _dragZone;
    Needed<Object> _inputBlocker; // while it is shown, the child can't touch anything else
    Needed<TaskheelTemplateOffsets> _offsetSettings;
    std::vector<Picture> _taskheelImages; // the marks' pictures; the index is the number of the mark
    /// The x positions of _roughDraft and _wordTxt on pages with a picture.
    float _draftBesidePicture = 207, _wordBesidePicture = 240;

    std::vector<Ref<TaskheelOptionsHolder>> _listOfOptionsFooter;
    std::vector<Ref<TaskheelAlphabetHolder>> _enabledAlphabetHolder;  // the letters whose mark the child has to find
    std::vector<Ref<TaskheelAlphabetHolder>> _tashkeelAlphabetHolder; // the letters on which the child has put a mark

    DESCRIBE(TaskheelTemplateBehaviour, AbstractTemplateBehaviour<TaskheelTemplateInput>, _sheet, _roughDraft, _wordTxt,
             _picture, _currentPicture, _audioButtonObject, _optionsPrefab, _footerParent, _dragZone, _inputBlocker,
             _offsetSettings, _taskheelImages, _draftBesidePicture, _wordBesidePicture, OnPressSoundButton,
             OnPressImageButton, OnPressTile)
};

}
