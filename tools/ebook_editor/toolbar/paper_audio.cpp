#include "core/vocabulary/storage_addresses.h"
#include "shell/popups/qirel_utility.h"
#include "templates/reading_books/story_book/ib_editor_utils.h"
#include "tools/ebook_editor/ib_commands.h"
#include "tools/ebook_editor/ib_editor_records.h"
#include "tools/ebook_editor/ibook_editor_hud.h"
#include "tools/ebook_editor/ibook_line_behaviour.h"
#include "tools/ebook_editor/name_popups.h"
#include "tools/ebook_editor/paper_behaviour.h"
#include "tools/ebook_editor/time_line_object.h"
#include "tools/ebook_editor/toolbar/audio_editor.h"
#include "tools/editing/missing_files.h"
#include <fmt/format.h>

namespace ebook_editor {

void PaperBehaviour::OnPressAudio()
{
    _hud->OnPressAudioCallback(_currentSelectedLine.Get());
    if (_currentSelectedLine && !_currentSelectedLine->GetAudioFile().empty())
        EnableAudioEditor(*_currentSelectedLine);
    else
        _hud->Player().Hide();
}

static std::string AddressOf(const IBookLineBehaviour& line)
{
    return StorageAddresses::OfFile("Qirelora-VO/WORDS-MP3/" + line.GetAudioFile());
}

void PaperBehaviour::EnableAudioEditor(IBookLineBehaviour& line)
{
    _hud->Player().Show();
    _hud->Player().Populate(AddressOf(line), line._lastAudioSliderValue,
                            While(&line, [&line](float position) { line._lastAudioSliderValue = position; }));
}

void PaperBehaviour::GetAudioFromUser(IBookLineBehaviour& line)
{
    const auto take = [this, &line](std::string name, AUDIO_MODE mode) {
        FetchingAgain::Begin();
        line.SetAudio(std::move(name), mode);
        OnPressAudio();
        TellIfNoVoice(IBEditorUtils::GetAudioUrl(IBEditorUtils::RemoveAudioFileFormat(line.GetAudioFile())));
    };
    _askingForClip = &CollectAudioData::Open(Owner());
    _askingForClip->Populate(While(&line, take), line.GetAudioFile(), line.AudioMode());
}

/// Removes the line's recording and its markers. If there are markers, asks the author first, because this can't be
/// undone.
void PaperBehaviour::RemoveClip(IBookLineBehaviour& line)
{
    const auto remove = [this, &line] {
        line.SetAudio("", AUDIO_MODE::ByWord);
        line.ClearTimeLine();
        OnPressAudio();
    };
    if (line.Markers().empty())
        return remove();
    QirelUtility::ToolsTwoButtonPopup(
        fmt::format("Remove {} with its {} markers?", line.GetAudioFile(), line.Markers().size()), "Remove",
        While(&line, remove), "Keep", nullptr, "Remove the voice");
}

void PaperBehaviour::AudioInspectorData(AUDIO_BUTTON_EVENT event)
{
    if (event == AUDIO_BUTTON_EVENT::NONE)
        return _hud->Player().Hide();
    if (!_currentSelectedLine)
        return;
    IBookLineBehaviour& line = *_currentSelectedLine;
    switch (event) {
    case AUDIO_BUTTON_EVENT::REMOVE: return RemoveClip(line);
    case AUDIO_BUTTON_EVENT::ADD_TIMELINE:
        return Record(std::make_unique<IBookTimeLineNew>(line, line.AddTimeLine({{}, line._lastAudioSliderValue})));
    case AUDIO_BUTTON_EVENT::REMOVE_TIMELINE:
        if (TimeLineObject* marker = line.SelectedMarker()) {
            Record(std::make_unique<IBookTimeLineDelete>(line, *marker));
            line.RemoveTimeLine(*marker);
        }
        return;
    default: return GetAudioFromUser(line);
    }
}

}
