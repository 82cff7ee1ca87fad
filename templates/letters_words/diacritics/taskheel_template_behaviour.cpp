#include "templates/letters_words/diacritics/taskheel_template_behaviour.h"
#include "backend/services/metadata_service.h"
#include "content/activity/question_text.h"
#include "content/activity/templates_common_data.h"
#include "content/activity/text_layout/text_in_layout.h"
#include "content/dragging/t_drag.h"
#include "content/dragging/t_drop.h"
#include "core/arabic/rtl_text.h"
#include "core/arabic/tashkeel.h"
#include "core/extensions/collections.h"
#include "core/pictures/image_cache.h"
#include "engine/motion/tween.h"
#include "engine/text/utf16.h"
#include "templates/letters_words/diacritics/taskheel_alphabet_holder.h"
#include "templates/letters_words/diacritics/taskheel_drop_container.h"
#include "templates/letters_words/diacritics/taskheel_options_holder.h"
#include "templates/letters_words/diacritics/taskheel_template_offsets.h"
#include <algorithm>

namespace diacritics {

COMPONENT(TaskheelTemplateBehaviour);

namespace {

constexpr std::string_view NotAsked = "0";

// The vowel marks, in the order of their pictures in _taskheelImages: fathatan, kasratan, dammatan, fatha, kasra,
// shadda, shadda with fatha, shadda with kasra, damma, sukun, shadda with damma.
constexpr std::u16string_view _listOfTaskheels[] = {u"\u064B", u"\u064D", u"\u064C",       u"\u064E",
                                                    u"\u0650", u"\u0651", u"\u0651\u064E", u"\u0651\u0650",
                                                    u"\u064F", u"\u0652", u"\u0651\u064F"};

}

int TaskheelTemplateBehaviour::GetImageIndexFromKey(std::string_view key) const
{
    const auto* mark = std::ranges::find(_listOfTaskheels, Utf16(Metadata().GetAudible(key)._letters));
    return mark == std::end(_listOfTaskheels) ? 0 : int(mark - _listOfTaskheels);
}

void TaskheelTemplateBehaviour::PrepareDownloadables()
{
    AbstractTemplateBehaviour::PrepareDownloadables();
    const std::vector<TaskheelPage>& pages = ActivityInput()._taskheelPages;
    Progress().TotalPages = int(pages.size());
    for (const TaskheelPage& page : pages) {
        AddImageFromKey(page._optionalImagekey);
        AddAudioFromKey(page._questionStatement);
        for (const std::string& mark : page._options)
            AddAudioFromKey(mark);
    }
}

void TaskheelTemplateBehaviour::OnDataResolved()
{
    AbstractTemplateBehaviour::OnDataResolved();
    _offsetSettings->Load();
    Start(PlayPages(1));
}

Routine TaskheelTemplateBehaviour::PlayPage()
{
    constexpr int MostTries = 2;
    CreatePage();
    bool isWon = false;
    while (!isWon && Progress().TotalAttempts() < MostTries) {
        co_await Until([this] { return _tashkeelAlphabetHolder.size() == _enabledAlphabetHolder.size(); });
        ++Progress().TotalAttempts();
        isWon = ValidateCurrent();
        if (!ConfigParams().IsFeedbackAllowed()) {
            Progress().TotalPages = int(PageIndex()) + 1; // without feedback, the child plays only this page
            co_return ClosePage(isWon);
        }
    }
    ClosePage(isWon);
    if (!isWon)
        co_await AutoComplete();
    co_await ShowWholeWord();
    ClearPage();
}

// ---- a new page ----

void TaskheelTemplateBehaviour::CreatePage()
{
    _inputBlocker->Hide();
    const AudibleTextInfo word = Metadata().GetAudible(Page()._questionStatement);
    _audioButtonObject->SetShown(!word.GetAudioUrl().empty());
    _wordTxt->SetText(word._letters);
    _wordTxt->SetOpacity(0);
    ShowPicture();
    SetUpCenterText(word._letters);
    SetUpOptions();
}

void TaskheelTemplateBehaviour::ShowPicture()
{
    const std::string& key = Page()._optionalImagekey;
    const std::string address = key.empty() ? "" : Metadata().GetAudible(key).GetImageUrl();
    const bool hasPicture = !address.empty();
    _picture->SetShown(hasPicture);
    if (hasPicture)
        _currentPicture->LoadImage(address);
    Object& draft = _roughDraft->Owner();
    const float height = draft.Position()._y;
    draft.SetPosition({hasPicture ? _draftBesidePicture : 0, height});
    _wordTxt->Owner().SetPosition({hasPicture ? _wordBesidePicture : 0, height});
}

static bool IsAsked(const std::string& mark) { return !mark.empty() && mark != NotAsked; }

void TaskheelTemplateBehaviour::SetUpCenterText(const std::string& word)
{
    const TaskheelPage& page = Page();
    const std::vector<std::string>& marks = page._placeHolderForTaskheel;
    std::string shortened = word;
    for (size_t i = 0; i < marks.size(); ++i)
        if (IsAsked(marks[i]))
            for (const char16_t mark : Utf16(Metadata().GetAudible(marks[i])._letters))
                shortened = RemoveTashkeelAtIndex(shortened, mark, int(i));
    _roughDraft->ShowTxtInLayout(shortened);

    const std::vector<Ref<RtlText>>& letters = _roughDraft->Letters();
    const std::u16string bare = Utf16(RemoveTashkeels(word));
    const size_t count = std::min({bare.size(), marks.size(), letters.size()});
    const DragDropDelegate listener = [this](bool status, TDrag& tile, TDrop& circle) {
        CheckWordFormation(status, tile, *circle.Get<TaskheelDropContainer>());
    };
    for (size_t i = 0; i < count; ++i) {
        if (!IsAsked(marks[i]))
            continue;
        const Ref<RtlText>& drawn = letters.at(letters.size() - 1 - i);
        auto letter = drawn->Get<TaskheelAlphabetHolder>();
        letter->Populate(*this, GetImageIndexFromKey(marks[i]), marks[i], page._positionForTaskheel[i], listener);
        const char16_t shape = Utf16(drawn->Written()).front();
        letter->SetPositionForDots(_offsetSettings->PlacesOf(bare[i], shape, letter->Owner().Size()._y));
        _enabledAlphabetHolder.push_back(letter);
    }
    Enlarge();
}

/// Enlarges the word, so that the child can tell its circles apart more easily. All circles must stay on the sheet.
void TaskheelTemplateBehaviour::Enlarge()
{
    constexpr float Most = 1.5f, Rim = 42;
    const Rectangle sheet = _sheet->LocalRect();
    const float middle = _roughDraft->Owner().Position()._y - _sheet->Position()._y;
    float scale = Most;
    for (const Ref<TaskheelAlphabetHolder>& letter : _enabledAlphabetHolder)
        for (const TaskheelDropContainer* place : letter->Owner().GetAllBelow<TaskheelDropContainer>()) {
            const float height = place->Owner().Position()._y, radius = place->Owner().Size()._y / 2;
            const float room = height > 0 ? sheet._y + sheet._height - middle : middle - sheet._y;
            scale = std::min(scale, (room - Rim) / (std::abs(height) + radius));
        }
    _roughDraft->Get<ShrinkToFit>()->_largest = std::max(scale, 1.f);
}

void TaskheelTemplateBehaviour::SetUpOptions()
{
    const std::vector<std::string>& keys = Page()._options;
    for (size_t i = 0; i < std::min(keys.size(), TaskheelPage::MostOptions); ++i) {
        Object& tile = Copy(*_optionsPrefab, _footerParent.Get());
        tile._name = keys[i].c_str();
        tile.Show();
        tile.Get<TDrag>()->Populate(0, _dragZone.Get(), false);
        auto holder = tile.Get<TaskheelOptionsHolder>();
        holder->Show(*this, GetImageIndexFromKey(keys[i]));
        _listOfOptionsFooter.push_back(holder);
    }
    Shuffle(_listOfOptionsFooter);
    for (const Ref<TaskheelOptionsHolder>& tile : _listOfOptionsFooter)
        tile->Owner().MoveLast();
}

// ---- a mark is tapped, or dropped ----

void TaskheelTemplateBehaviour::OnPressTile(Ref<Object> tile)
{
    // Doesn't interrupt the spoken task: the child must hear its last word, whose marks are missing.
    QuestionText::SayAfterTask(*this, [this, tile] { PlayWordAudio(tile->NameText(), true); });
}

void TaskheelTemplateBehaviour::CheckWordFormation(bool status, TDrag& tile, TaskheelDropContainer& circle)
{
    if (!status || circle.Letter().HasMark())
        return tile.GlideBack();
    circle.SetTaskheelData(GetImageIndexFromKey(tile.Owner().NameText()));
    _tashkeelAlphabetHolder.push_back(&circle.Letter());
    PlayAudioFromClip(TemplatesCommonData()._tracingSFX, nullptr);
}

/// Wrong marks fade away; the right ones stay for the next try.
bool TaskheelTemplateBehaviour::ValidateCurrent()
{
    const auto isRight = [](const Ref<TaskheelAlphabetHolder>& letter) { return letter->IsSuccess(); };
    const bool isWon = std::ranges::all_of(_tashkeelAlphabetHolder, isRight);
    if (!ConfigParams().IsFeedbackAllowed())
        return isWon;
    if (isWon) {
        Start(SayRight());
        for (const Ref<TaskheelAlphabetHolder>& letter : _tashkeelAlphabetHolder)
            letter->Correct();
        return true;
    }
    std::erase_if(_tashkeelAlphabetHolder, [&](const Ref<TaskheelAlphabetHolder>& letter) {
        if (isRight(letter))
            return false;
        letter->Reset();
        return true;
    });
    const bool maySayTryAgain = Progress().TotalAttempts() < 2;
    OnWrongAttempt(maySayTryAgain ? Action([this] { PlayAudioFromClip(TemplatesCommonData()._tryAgainAudio, nullptr); })
                                  : Action());
    return false;
}

Routine TaskheelTemplateBehaviour::AutoComplete()
{
    _inputBlocker->Show();
    co_await Seconds(2);
    for (const Ref<TaskheelAlphabetHolder>& letter : _enabledAlphabetHolder)
        letter->Correct();
}

// ---- the end of a page ----

Routine TaskheelTemplateBehaviour::ShowWholeWord()
{
    co_await Seconds(2);
    _wordTxt->Owner().SetScale(std::max(_roughDraft->Owner().Scale()._x, 1.f));
    _roughDraft->ResetLayout();
    _enabledAlphabetHolder.clear();
    _tashkeelAlphabetHolder.clear();
    Tween::FadeTo(_wordTxt->Owner(), 1, 1);
    OnPressSoundButton();
    co_await Seconds(2);
}

void TaskheelTemplateBehaviour::ClearPage()
{
    for (const Ref<TaskheelOptionsHolder>& tile : _listOfOptionsFooter)
        tile->Destroy();
    _listOfOptionsFooter.clear();
    _wordTxt->SetOpacity(0);
    _audioButtonObject->Hide();
    _picture->Hide();
}

}
