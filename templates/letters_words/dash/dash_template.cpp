#include "templates/letters_words/dash/dash_template.h"
#include "backend/services/metadata_service.h"
#include "content/activity/activity_option.h"
#include "content/activity/templates_common_data.h"
#include "content/dragging/drag_handler.h"
#include "core/arabic/tashkeel.h"
#include "core/extensions/collections.h"
#include "core/extensions/strings.h"
#include "templates/letters_words/composing/lines.h"
#include "templates/letters_words/composing/written_word.h"
#include "templates/letters_words/glyphs/template_mode_provider.h"

namespace dash {
using namespace composing;

COMPONENT(DashTemplate);

void DashTemplate::PrepareDownloadables()
{
    AbstractTemplateBehaviour::PrepareDownloadables();
    Progress().TotalPages = int(ActivityInput()._inputs.size());
    for (const DashInputItem& item : ActivityInput()._inputs)
        AddAudioAndImageFromKey(item._questionText);
}

void DashTemplate::OnDataResolved()
{
    AbstractTemplateBehaviour::OnDataResolved();
    _picture = TemplatesCommonData().InstantiateImageOption(*_imageContainer);
    _picture->OnClick = [this](IActivityOption&) { OnSoundButtonClick(); };
    for (size_t i = 0; i < _answerCharListHandlers.size(); ++i) {
        auto& drag = *_answerCharListHandlers[i]->Get<DragHandler>();
        drag.Init(int(i), _dragZone.Get());
        drag.OnDragEnd.Add(this, [this](DragHandler& part, Object& over) { OnDropOption(part, over); });
    }
    Start(PlayPages());
}

Routine DashTemplate::PlayPage()
{
    const std::string word(Trimmed(Metadata().GetAudible(Page()._questionText)._letters));
    _picture->PopulateFromKey(Page()._questionText);
    _questionCharListHandler->Reflect(word, GlyphsOf(word, Page()._index));
    PrepareAnswers(LettersOf(word));
    _isSolved = false;
    _nudge.Reset();
    co_await Until([this] { return _isSolved; });
    ClosePage(true);
    _questionCharListHandler->ReflectCompleteTxtList();
    co_await SayRight();
    co_await Seconds(1); // to see the whole word
    co_await FadeToNextPage(TemplatesCommonData()._transitionDelay);
}

/// Writes the pieces of text that the child can drag into the gap. Hidden letters beside each piece give its letters
/// the form that they would have in the word.
void DashTemplate::PrepareAnswers(const std::vector<std::string>& letters)
{
    const size_t end = std::min(size_t(Page()._index._val1) + 1, letters.size());
    const size_t first = std::min(size_t(Page()._index._val0), end);
    const bool before = first > 0 && JoinsNext(letters[first - 1]);
    const bool after = end < letters.size() && JoinsPrevious(letters[end]);
    std::string right;
    for (size_t i = first; i < end; ++i)
        right += letters[i];

    std::vector<std::string> parts = Page()._wrong;
    const auto written = [this](const std::string& part) { return _isDashShort ? part : RemoveTashkeels(part); };
    std::erase_if(parts, [&](const auto& part) { return part.empty() || written(part) == written(right); });
    parts.resize(std::min(parts.size(), _answerCharListHandlers.size() - 1));
    parts.push_back(right);
    Shuffle(parts);
    LayParts(parts.size());
    for (size_t i = 0; i < parts.size(); ++i) {
        if (parts[i] == right)
            _rightField = int(i);
        const std::string teh = "ت";
        const std::string text = (before ? teh : "") + parts[i] + (after ? teh : "");
        const IntPair shown = GlyphsOf(text, {before, before + LengthWithoutTashkeels(parts[i]) - 1});
        _answerCharListHandlers.at(i)->Reflect(_isDashShort ? text : RemoveTashkeels(text), shown);
    }
}

void DashTemplate::LayParts(size_t count)
{
    std::vector<Object*> shown;
    for (size_t i = 0; i < _answerCharListHandlers.size(); ++i) {
        _answerCharListHandlers[i]->Owner().SetShown(i < count);
        if (i < count)
            shown.push_back(&_answerCharListHandlers[i]->Owner());
    }
    SetInLines(*_partsContainer, shown, _partGap);
}

void DashTemplate::OnDropOption(DragHandler& part, Object& over)
{
    if (over.Tag() != "DropTarget" || _isSolved)
        return part.GlideBack();
    ++Progress().TotalAttempts();
    if (part.Id != _rightField) {
        part.GlideBack();
        Start(SayAnswer(false, TemplatesCommonData()._wrong));
        _nudge.AfterMistake(ConfigParams(), _answerCharListHandlers.at(size_t(_rightField))->Owner());
        return;
    }
    ++Progress().CorrectAttempts();
    _isSolved = true;
    SetUIInteractivity(false);
    part.ResetPosition();
    part.Hide();
}

// ---- for authors ----

void DashTemplate::OnToggleViewButton()
{
    if (auto provider = TemplateModeProvider::instance())
        provider->ToggleMode();
    _answerCharListHandlers.at(size_t(_rightField))->Show();
}

void DashTemplate::OnSaveButton()
{
    const TextIndexPair word = _questionCharListHandler->CreateTextIndexPair();
    if (word._textString.empty())
        return LogError("Data is not complete !!!!!!!!!!!!!!");
    DashInputItem item{word._textString, {}, word._startEndIndices};
    for (const Ref<SplitableInputField>& field : _answerCharListHandlers)
        if (std::string typed = field->CreateTextIndexPair()._textString; field->IsOn() && !typed.empty())
            item._wrong.push_back(std::move(typed));
    item._wrong.resize(_answerCharListHandlers.size() - 1);
    _inputToReflect._inputs = {item};
    OnToggleViewButton();
}

}
