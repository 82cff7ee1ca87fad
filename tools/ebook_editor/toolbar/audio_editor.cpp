#include "tools/ebook_editor/toolbar/audio_editor.h"
#include "core/audio/audio_manager.h"
#include "core/audio/voice_over_handler.h"
#include "engine/text/text.h"
#include "engine/ui/slider.h"
#include "engine/ui/toggle.h"
#include "templates/reading_books/story_book/ib_editor_utils.h"
#include "tools/ebook_editor/ib_editor_records.h"

using namespace IBEditorUtils;

namespace ebook_editor {

COMPONENT(AudioEditor);

void AudioEditor::Populate(std::string address, float startPosition, Function<void(float)> onPosition)
{
    Silence();
    _clip = {};
    _filePath = address;
    _fileName->SetText(address.substr(address.rfind('/') + 1));
    _lastAudioSliderValue = startPosition;
    _currentTimerEvent = std::move(onPosition);
    _slider->SetUsable(false);
    _toggle->SetUsable(false);
    Fetch(address);
}

/// Fetches the MP3 if there is no WAV, because a school may only have the file that children hear.
void AudioEditor::Fetch(std::string address)
{
    const auto take = [this, address, wanted = _filePath](Clip clip) {
        constexpr std::string_view Ending = ".wav";
        if (wanted != _filePath) // another clip was chosen meanwhile
            return;
        if (clip)
            TakeClip(clip);
        else if (address.ends_with(Ending))
            Fetch(address.substr(0, address.size() - Ending.size()) + ".mp3");
    };
    VoiceOverHandler::instance()->GetAudioClip(address, While(this, take));
}

void AudioEditor::TakeClip(Clip clip)
{
    _slider->SetSilently(0); // or SetLimits would move it for a shorter clip, and call OnSliderData
    _slider->SetLimits(0, clip.Seconds());
    _initialTimer->SetText(InTenths(0));
    _finalTimer->SetText(InTenths(clip.Seconds()));
    _slider->SetUsable(true);
    _toggle->SetUsable(true);
    _clip = clip;
    MoveTo(_lastAudioSliderValue);
}

void AudioEditor::MoveTo(float position)
{
    _lastAudioSliderValue = position;
    _slider->SetSilently(position);
    _currentTimer->SetText(InTenths(position));
    _currentTimerEvent(position);
}

void AudioEditor::OnSliderData(float position)
{
    if (!_clip)
        return;
    MoveTo(position);
    if (!_toggle->Value())
        return;
    AudioManager::instance()->PauseAudioPlayer();
    AudioManager::instance()->UnPauseAudioPlayer(position);
}

void AudioEditor::OnPressPlayPause(bool plays)
{
    if (!plays || !_clip)
        return Silence();
    if (Truncate(_lastAudioSliderValue, 1) == Truncate(_clip.Seconds(), 1))
        MoveTo(0);
    const auto onAudioComplete = [this] {
        _toggle->SetSilently(false);
        MoveTo(_clip.Seconds());
    };
    AudioManager& audio = *AudioManager::instance();
    audio._audioPlayerListener = While(this, [this](float position, float) { MoveTo(position); });
    audio.PlayAudioOnAudioPlayer(_clip, While(this, onAudioComplete), _lastAudioSliderValue);
}

void AudioEditor::Silence()
{
    if (AudioManager* audio = AudioManager::instance()) {
        audio->StopAudioPlayer();
        audio->_audioPlayerListener = nullptr;
    }
    if (_toggle)
        _toggle->SetSilently(false);
}

void AudioEditor::OnDisable()
{
    _filePath.clear(); // a clip that is still on its way isn't wanted any more
    Silence();
}

}
