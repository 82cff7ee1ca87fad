#pragma once
#include "engine/scene/needed.h"
#include "tools/ocr/book/draft.h"

namespace engine {
class Text;
}

namespace ocr {

/// The panel with which the user moves and resizes the box of one word, in whole pixels. A word's box is the rectangle
/// around it on the page. The panel can also change the word's place in the reading order.
class UI_WordHighlitingResizer final : public Component {
public:
    void ShowHighlitingWord(int num);

private:
    void OnCreate() override;
    void AddWord(); // adds a word after the one that is being edited or, if there is none, at the end
    void ChangePosX(int val) { Change(&WordInfo::x, val); }
    void ChangePosY(int val) { Change(&WordInfo::y, val); }
    void ChangeWidth(int val) { Change(&WordInfo::w, val); }
    void ChangeHight(int val) { Change(&WordInfo::h, val); }
    void ChangeNumber(int val);
    void Change(int32_t WordInfo::* measure, int pixels);
    void TakeBox(int num, WordInfo box);
    void Replace(int num, const WordInfo& word);
    void Close();

    Needed<Object> _panel;
    Needed<Text> _title;
    int wordNum = 0;

    DESCRIBE(UI_WordHighlitingResizer, Component, _panel, _title, AddWord, ChangePosX, ChangePosY, ChangeWidth,
             ChangeHight, ChangeNumber, Close)
};

}
