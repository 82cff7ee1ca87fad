#include "templates/questions/multiple_choice/mcq_layouts.h"
#include "backend/services/metadata_service.h"
#include "content/activity/activity_template.h"
#include "content/activity/options/fillin_blank_question.h"
#include "content/activity/options/text_option.h"
#include "content/activity/templates_common_data.h"
#include "content/inputs/wrong_answers.h"
#include "core/audio/voice_over_handler.h"
#include "core/extensions/strings.h"
#include "engine/scene/random.h"
#include "engine/text/text.h"
#include "engine/ui/groups.h"
#include "templates/questions/multiple_choice/sentence_lines.h"
#include <algorithm>
#include <limits>

namespace multiple_choice {

COMPONENT(PictureMcqBehavior);
COMPONENT(TextMCQBehavior);
COMPONENT(GuessImageMcqBehavior);
COMPONENT(FillinBlankMcqBehavior);

/// Makes an option as large as its place. Call this before PopulateFromKey(), which fetches the picture in the option's
/// present size.
static Object& Fill(Object& place, IActivityOption& option)
{
    Object& object = dynamic_cast<Component&>(option).Owner();
    object.SetSize(place.Size());
    return object;
}

// ---- options ----

void McqQuestionBehavior::PopulateMCQ(const McqPage& page, IActivityTemplate& activityTemplate)
{
    _page = page;
    _activityTemplate = &activityTemplate;
    PopulateOptions();
    MakeDropSlot();
    AdjustFontSizeToBeUniform();
}

void McqQuestionBehavior::PopulateOptions()
{
    std::vector<std::string> keys = WrongAnswers(_page._item._wrongOptions, {_page._item._correctOption});
    const int right = Random::Whole(0, int(keys.size()) + 1);
    keys.insert(keys.begin() + right, _page._item._correctOption);

    _activityTemplate->ActivityOptions().clear();
    const std::vector<Object*> places = InstantiateOptionsContainer(int(keys.size()));
    for (size_t i = 0; i < keys.size(); ++i) {
        IActivityOption& option = *Maybe(GetOptionBehavior(*places[i]));
        Fill(*places[i], option)._name = keys[i].c_str();
        option.StateColors().ReplaceStateColors(_optionStateColors);
        option.PopulateFromKey(keys[i]);
        option.IsCorrect = int(i) == right;
        _activityTemplate->ActivityOptions().push_back(&option);
    }
}

/// Makes a place for each option: up to four places on one line, more on two lines. If there isn't enough room, the
/// places get smaller. They don't move when the child drags an option away.
std::vector<Object*> McqQuestionBehavior::InstantiateOptionsContainer(int count)
{
    constexpr int MostOnALine = 4;
    _optionsLayout->SwitchOn(false);
    Object& shelf = _optionsLayout->Owner();
    const bool isRow = shelf.Get<Row>();
    const auto along = isRow ? &Point::_x : &Point::_y, across = isRow ? &Point::_y : &Point::_x;
    const int lines = count > MostOnALine ? 2 : 1, onALine = (count + lines - 1) / lines;
    const float spacing = _optionsLayout->_spacing;
    const auto share = [&](float room, int places) { return (room - spacing * float(places - 1)) / float(places); };
    Point size = _optionContainer->Size();
    size.*along = std::min(size.*along, share(shelf.Size().*along, onALine));
    size.*across = std::min(size.*across, share(shelf.Size().*across, lines));

    std::vector<Object*> places;
    for (int i = 0; i < count; ++i) {
        const int line = i / onALine, inThisLine = std::min(onALine, count - line * onALine);
        const auto middle = [](int place, int of) { return float(of - 1) / 2 - float(place); }; // from right or top
        Point at;
        at.*along = middle(i % onALine, inThisLine) * (size.*along + spacing);
        at.*across = middle(line, lines) * (size.*across + spacing);
        Object& place = Copy(*_optionContainer, &shelf);
        place.SetSize(size);
        place.SetAnchored(at);
        place.Show();
        places.push_back(&place);
    }
    return places;
}

void McqQuestionBehavior::MakeDropSlot()
{
    Copy(*_dropSlot, _dropSlotContainer.Get()).SetSize(_dropSlotContainer->Size());
}

/// Without this, the largest word would look like the right one.
void McqQuestionBehavior::AdjustFontSizeToBeUniform()
{
    const std::vector<TextOption*> words = _optionsLayout->Owner().GetAllBelow<TextOption>();
    float smallest = std::numeric_limits<float>::max();
    for (const TextOption* word : words)
        smallest = std::min(smallest, word->_txt->FittedSize());
    for (const TextOption* word : words) {
        word->_txt->SetSize(smallest);
        word->_txt->SetLargest(smallest);
    }
}

IActivityOption* PictureMcqBehavior::GetOptionBehavior(Object& place)
{
    return _activityTemplate->TemplatesCommonData().InstantiateImageOption(place);
}

IActivityOption* TextMCQBehavior::GetOptionBehavior(Object& place)
{
    return _activityTemplate->TemplatesCommonData().InstantiateTextOption(place);
}

// ---- the picture ----

void GuessImageMcqBehavior::PopulateMCQ(const McqPage& page, IActivityTemplate& activityTemplate)
{
    TextMCQBehavior::PopulateMCQ(page, activityTemplate);
    if (Metadata().GetAudible(page._item._correctOption)._imageUrl.empty())
        return;
    _imageContainer->Show();
    IActivityOption& picture = *activityTemplate.TemplatesCommonData().InstantiateImageOption(*_imageContainer);
    Fill(*_imageContainer, picture);
    picture.PopulateFromKey(page._item._correctOption);
    picture.OnClick = [voice = page._item.ImageAudioUrl()](IActivityOption&) {
        if (!voice.empty())
            VoiceOverHandler::instance()->PlayVO(voice);
    };
}

// ---- the sentence ----

void FillinBlankMcqBehavior::PopulateMCQ(const McqPage& page, IActivityTemplate& activityTemplate)
{
    GuessImageMcqBehavior::PopulateMCQ(page, activityTemplate);
    const ActivityInstruction* question = Metadata().GetActivityInstruction(page._questionId);
    const std::vector<std::string> lines = GetSplitString(question ? question->ar_text : "");
    for (const std::string& text : lines) {
        auto line = Copy(*_line, &_sentence->Owner()).Get<FillinBlankQuestion>();
        line->ShowFillinBlankQuestion({"", text, _lines.empty() ? question->fileName : "", ""}, *_dropSlot);
        _lines.push_back(line);
    }
    const auto blank = std::ranges::find_if(lines, [](const auto& l) { return l.find(QuestionText::Gap) != l.npos; });
    if (blank != lines.end())
        _lineWithBlank = size_t(blank - lines.begin());
    else // otherwise the page could never be answered
        Copy(*_dropSlot, &_sentence->Owner());
    _sentence->SetAlign(lines.size() > 1 ? ChildAlign::MiddleRight : ChildAlign::Middle);
    FitSentence();
}

void FillinBlankMcqBehavior::OnCorrectDrop(std::string_view optionKey)
{
    const ActivityInstruction* question = Metadata().GetActivityInstruction(_page._questionId);
    const std::string word = Metadata().GetAudible(optionKey)._letters;
    if (!question || word.empty() || _lines.empty())
        return;
    const std::string sentence = Replaced(question->ar_text, QuestionText::Gap, word);
    for (size_t i = 0; i < _lines.size(); ++i)
        _lines[i]->SetShown(i == _lineWithBlank);
    _lines[_lineWithBlank]->CompleteFillinBlankQuestion(sentence);
    _sentence->SetAlign(ChildAlign::Middle);
    FitSentence();
}

void FillinBlankMcqBehavior::FitSentence()
{
    LayoutGroup::LayOutNow(Owner());
    Object& sentence = _sentence->Owner();
    const Point room = sentence.Parent()->Size(), size = sentence.Size();
    const float scale = std::min({1.0f, room._x / size._x, room._y / size._y});
    sentence.SetScale({scale, scale, 1});
}

}
