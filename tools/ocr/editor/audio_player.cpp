#include "tools/ocr/editor/audio_player.h"
#include "core/extensions/layout.h"
#include "engine/capture/mp3.h"
#include "engine/scene/workers/on_worker.h"
#include "engine/sound/clip_source.h"
#include "engine/sound/speaker.h"
#include "engine/storage/files.h"
#include "engine/text/text.h"
#include "engine/ui/input.h"
#include "engine/ui/slider.h"
#include "engine/ui/toggle.h"
#include "engine/ui/typing/input_field.h"
#include "tools/ocr/book/messages.h"
#include "tools/ocr/editor/page_loader.h"
#include "tools/ocr/editor/page_sheet.h"
#include "tools/ocr/editor/ui_manager.h"
#include "tools/ocr/editor/ui_word_slide.h"
#include <algorithm>
#include <utility>

namespace ocr {

COMPONENT(AudioPlayer);

void AudioPlayer::OnCreate()
{
    Editor().PageShown.Add(this, [this] { ShowNarration(); });
    Editor().WordsShown.Add(this, [this] { GenerateWordsSlides(); });
}

PageLoader& AudioPlayer::Editor() const { return PageLoader::Of(*this); }
std::vector<WordInfo>& AudioPlayer::Words() const { return Editor().CurrentPage().words; }

// ---- the page's narration ----

Routine AudioPlayer::BrowseAudioClip()
{
    const std::shared_ptr<Draft> draft = Editor().OpenDraft();
    const int pageNum = Editor().PageNum();
    const std::string chosen = co_await ChooseFile("Open the narration", {"mp3"});
    if (chosen.empty())
        co_return;
    const Clip clip = Clip::FromFile(chosen);
    std::string bytes;
    if (!co_await clip.Loaded() || !Files::Read(chosen, bytes))
        co_return Tell("This is no recording, or it is broken. Choose another file");
    if (!PlaysEverywhere(bytes)) // phones record other formats, even in files named "x.mp3"
        bytes = co_await OnWorker<std::string>([samples = clip.GetSamples()] { return ToMp3(*samples); });
    if (!Files::Write(draft->File(NarrationName(pageNum)), bytes))
        co_return Tell("This narration can't be copied into the book");
    Page& page = draft->book.pages.at(size_t(pageNum));
    page.audio = NarrationName(pageNum);
    page.audioFileName = ReturnBookNameFromPath(chosen);
    draft->SaveData();
    ShowNarration();
}

Answer<bool> AudioPlayer::MayReplaceTimes()
{
    const std::shared_ptr<Draft> draft = Editor().OpenDraft();
    const int pageNum = Editor().PageNum();
    const bool agrees = !HasTimes(Editor().CurrentPage()) || co_await AskToLoseTimes();
    co_return agrees&& draft == Editor().OpenDraft() && pageNum == Editor().PageNum();
}

Routine AudioPlayer::DeleteAudio()
{
    if (!co_await MayReplaceTimes())
        co_return;
    Page& page = Editor().CurrentPage();
    page.audio = page.audioFileName = "";
    for (WordInfo& word : page.words)
        word.t = 0;
    ShowNarration();
}

void AudioPlayer::ShowNarration()
{
    Stop(_loading);
    Stop(_recording);
    StopAudio();
    Editor().SaveData();
    aud->SetClip({});
    clipLngth = 0;
    trans->Hide();
    const Page& page = Editor().CurrentPage();
    audioFileName->SetText(page.audioFileName);
    if (Editor().HasPages())
        Editor().Get<UI_Manager>()->ActiveNarration(HasNarration(page));
    if (HasNarration(page))
        _loading = Start(LoadAudioClip_IE());
}

Routine AudioPlayer::LoadAudioClip_IE()
{
    const Clip clip = Clip::FromFile(Files::SystemPath(Editor().OpenDraft()->File(NarrationName(Editor().PageNum()))));
    if (!co_await clip.Loaded()) {
        LogError("Error: {}", clip.Error());
        co_return audioFileName->SetText("Unreadable");
    }
    aud->SetClip(clip);
    clipLngth = clip.Seconds();
    trans->Show();
    GenerateWordsSlides();
}

void AudioPlayer::GenerateWordsSlides()
{
    ClearChildren(*_markers);
    selectedMarker.reset();
    if (clipLngth <= 0 || _recording)
        return;
    for (int id = 0; WordInfo & word : Words()) {
        word.t = std::max(word.t, 0.f);
        Copy(*wordSlide, _markers.Get()).Get<UI_WordSlide>()->Stand(id++, word.t / clipLngth);
    }
    Editor().SaveData();
}

// ---- playing ----

void AudioPlayer::PlayAudio()
{
    Stop(_playing);
    _playing = Start(Follow(_tintBox));
    ShowButtons();
}

void AudioPlayer::PlayAudAndWrd()
{
    if (_recording || clipLngth <= 0)
        return;
    StopAudio();
    _playing = Start(Follow(_cutBox));
    ShowButtons();
}

Routine AudioPlayer::Follow(Ref<Object> pattern)
{
    aud->PlayFrom(timeline->Value() * clipLngth);
    for (co_await NextFrame(); aud->IsPlaying(); co_await NextFrame()) {
        if (!timeline->IsPressed())
            timeline->SetSilently(aud->Position() / clipLngth);
        if (wordNum < Words().size() && Words()[wordNum].t < aud->Position())
            Editor().CurrentSheet().Flash(*pattern, Words()[wordNum++]);
    }
    _playing = {};
    StopAudio();
}

void AudioPlayer::PauseAudio()
{
    Stop(std::exchange(_playing, {}));
    aud->Stop();
    ShowButtons();
}

void AudioPlayer::StopAudio()
{
    PauseAudio();
    wordNum = _timedWords = 0;
    timeline->SetSilently(0);
}

void AudioPlayer::ShowButtons()
{
    playButt->SetShown(!_recording && !_playing);
    pausButt->SetShown(!_recording && _playing);
    stopButt->SetShown(!_recording);
    timeline->SetUsable(!_recording);
    recordButt->SetSilently(bool(_recording));
    _hint->SetShown(!_recording);
    _recordingHint->SetShown(bool(_recording));
}

void AudioPlayer::OnValueChanged()
{
    const float position = timeline->Value() * clipLngth;
    if (_playing)
        aud->SetPosition(position);
    const auto next = std::ranges::find_if(Words(), [&](const WordInfo& word) { return word.t > position; });
    if (next != Words().end())
        wordNum = size_t(next - Words().begin());
}

void AudioPlayer::SetAudPlaySpeed(float speed) { aud->SetPitch(recordPlaySpeed = speed); }

// ---- timing ----

Routine AudioPlayer::StartRecAudToWrd()
{
    const bool isOn = !_recording;
    if (isOn && !co_await MayReplaceTimes())
        co_return ShowButtons();
    SetRecording(isOn);
}

void AudioPlayer::SetRecording(bool isOn)
{
    if (InputField* typing = InputField::Focused())
        typing->Leave(); // the space key is needed for timing
    Stop(std::exchange(_recording, {}));
    aud->SetPitch(isOn ? recordPlaySpeed : 1);
    if (isOn)
        _recording = Start(Record());
    StopAudio();
    GenerateWordsSlides();
}

/// The first press starts the narration, each further one times a word.
Routine AudioPlayer::Record()
{
    constexpr float Reaction = 0.5f;
    co_await Until([] { return Input::WentDown(Key::Space); });
    // The old times are deleted only now. If the author stops before pressing the space key, they stay.
    for (WordInfo& word : Words())
        word.t = 0;
    aud->Play();
    for (co_await NextFrame(); aud->IsPlaying(); co_await NextFrame()) {
        timeline->SetSilently(aud->Position() / clipLngth);
        if (Input::WentDown(Key::Space))
            TimeWord(Reaction);
    }
    SetRecording(false);
}

void AudioPlayer::TimeWord(float reaction)
{
    if (_timedWords >= Words().size())
        return;
    WordInfo& word = Words()[_timedWords++];
    Log("word {} time: {}", _timedWords, aud->Position());
    word.t = aud->Position() - reaction;
    Editor().CurrentSheet().Flash(*_tintBox, word);
}

void AudioPlayer::RecAudToWrd()
{
    constexpr float Reaction = 0.65f;
    if (!aud->IsPlaying())
        return;
    TimeWord(Reaction);
    GenerateWordsSlides();
}

Routine AudioPlayer::SpreadWordsAlongAudio()
{
    if (!co_await MayReplaceTimes())
        co_return;
    constexpr float First = 0.5f;
    for (size_t n = 0; n < Words().size() && clipLngth > 0; ++n)
        Words()[n].t = First + float(n) * (clipLngth - First) / float(Words().size());
    GenerateWordsSlides();
}

// ---- called by the markers ----

void AudioPlayer::UpdateWordPos(int id, float pos)
{
    Words().at(size_t(id)).t = clipLngth * pos;
    Editor().SaveData();
}

void AudioPlayer::DeleteMarker(int num) { Start(AskToDelete(num)); }
void AudioPlayer::XchangeMarker1(int num) { Start(AskToSwap(num)); }

Routine AudioPlayer::AskToDelete(int num)
{
    if (!co_await Ask("Delete word " + std::to_string(num + 1) + " from this page", "Delete") ||
        num >= std::ssize(Words()))
        co_return;
    Words().erase(Words().begin() + num);
    Editor().WordsChanged();
}

Routine AudioPlayer::AskToSwap(int num)
{
    if (co_await Ask("Swap the box of word " + std::to_string(num + 1) + " with that of the marker you click next",
                     "Swap"))
        selectedMarker = num;
}

void AudioPlayer::XchangeMarker2(int num)
{
    if (!selectedMarker)
        return;
    for (int32_t WordInfo::* measure : {&WordInfo::x, &WordInfo::y, &WordInfo::w, &WordInfo::h})
        std::swap(Words().at(size_t(num)).*measure, Words().at(size_t(*selectedMarker)).*measure);
    Editor().WordsChanged();
}

}
