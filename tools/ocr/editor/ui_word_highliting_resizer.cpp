#include "tools/ocr/editor/ui_word_highliting_resizer.h"
#include "engine/text/text.h"
#include "tools/ocr/editor/page_loader.h"
#include "tools/ocr/editor/page_sheet.h"
#include <algorithm>
#include <utility>

namespace ocr {

COMPONENT(UI_WordHighlitingResizer);

void UI_WordHighlitingResizer::OnCreate()
{
    PageLoader& editor = PageLoader::Of(*this);
    editor.PageShown.Add(this, [this] { _panel->Hide(); });
    editor.WordsShown.Add(this, [this] { _panel->Hide(); });
    for (PageSheet* sheet : editor.Owner().GetAllBelow<PageSheet>(Hidden::Too)) {
        sheet->WordClicked.Add(this, [this](int num) { ShowHighlitingWord(num); });
        sheet->WordDragged.Add(this, [this](int num, const WordInfo& box) { TakeBox(num, box); });
    }
}

void UI_WordHighlitingResizer::ShowHighlitingWord(int num)
{
    PageLoader& editor = PageLoader::Of(*this);
    wordNum = num;
    _panel->Show();
    _title->SetText("Box of word " + std::to_string(num + 1));
    editor.CurrentSheet().ShowWords(editor.CurrentPage().words, num);
}

void UI_WordHighlitingResizer::AddWord()
{
    PageLoader& editor = PageLoader::Of(*this);
    if (!editor.HasPages())
        return;
    std::vector<WordInfo>& words = editor.CurrentPage().words;
    const int place = _panel->IsShown() ? wordNum + 1 : int(words.size());
    const Point page = editor.CurrentSheet().PictureSize();
    WordInfo word{.x = int(page._x / 2), .y = int(page._y / 2), .w = 120, .h = 80, .wrd = ""};
    if (place > 0) {
        const WordInfo& before = words[size_t(place - 1)];
        word.x = std::max(before.x - (before.w + word.w) / 2, word.w / 2);
        word.y = before.y;
        word.h = before.h;
        word.t = before.t;
    }
    words.insert(words.begin() + place, word);
    editor.WordsChanged();
    ShowHighlitingWord(place);
}

void UI_WordHighlitingResizer::Replace(int num, const WordInfo& word)
{
    PageLoader& editor = PageLoader::Of(*this);
    editor.CurrentPage().words.at(size_t(num)) = word;
    editor.SaveData();
    ShowHighlitingWord(num);
}

/// Takes only the place and size from `box`. Its time may be out of date, because the word may have been timed since
/// the box was drawn.
void UI_WordHighlitingResizer::TakeBox(int num, WordInfo box)
{
    const WordInfo& word = PageLoader::Of(*this).CurrentPage().words.at(size_t(num));
    box.t = word.t;
    box.wrd = word.wrd;
    Replace(num, box);
}

void UI_WordHighlitingResizer::Change(int32_t WordInfo::* measure, int pixels)
{
    WordInfo word = PageLoader::Of(*this).CurrentPage().words.at(size_t(wordNum));
    word.*measure = std::max(word.*measure + pixels, 1);
    Replace(wordNum, word);
}

/// Moves the word to another place; the words between shift by one. The times don't move with the words: the third word
/// of the page is still lit when the voice says its third word.
void UI_WordHighlitingResizer::ChangeNumber(int val)
{
    PageLoader& editor = PageLoader::Of(*this);
    std::vector<WordInfo>& words = editor.CurrentPage().words;
    const int place = std::clamp(wordNum + val, 0, int(words.size()) - 1), step = place < wordNum ? -1 : 1;
    for (int at = wordNum; at != place; at += step) {
        std::swap(words[size_t(at)], words[size_t(at + step)]);
        std::swap(words[size_t(at)].t, words[size_t(at + step)].t);
    }
    editor.WordsChanged();
    ShowHighlitingWord(place);
}

void UI_WordHighlitingResizer::Close() { PageLoader::Of(*this).WordsChanged(); }

}
