#include "games/pipes/win_dialog.h"
#include "core/arabic/rtl_text.h"
#include "games/host/sound/audio_controller.h"
#include <fmt/format.h>

namespace pipes {

COMPONENT(WinDialog);

static void Write(const Ref<Text>& text, std::string_view key, std::optional<int> value)
{
    if (text)
        text->SetText(fmt::format("{} : {}", RtlText::LookUp(key), value ? std::to_string(*value) : "-"));
}

void WinDialog::OnEnable()
{
    for (const Ref<Object>& star : _stars)
        star->Hide();
}

void WinDialog::SetLevelTitle(std::string_view title)
{
    if (levelTitle && !title.empty())
        levelTitle->SetText(title);
}

void WinDialog::SetTime(std::optional<int> seconds) { Write(timeText, "KEY_PIPES_TIME", seconds); }
void WinDialog::SetBestScore(std::optional<int> best) { Write(levelBestScore, "KEY_GAME_BEST_SCORE", best); }
void WinDialog::SetScore(int score) { levelScore->SetValue(FinalScore = score); }

Routine WinDialog::CountUp(int timeLeft, int scorePeriod, int pointsFactor)
{
    SetScore(0);
    co_await Seconds(0.5f);
    while (timeLeft > 0) {
        SetScore(FinalScore + pointsFactor);
        SetTime(timeLeft = std::max(0, timeLeft - scorePeriod));
        AudioController::Current().PlayEffect(counterSFX);
        co_await Seconds(0.03f);
    }
}

Routine WinDialog::FadeStars(int count)
{
    for (size_t star = 0; int(star) < count && star < _stars.size(); ++star) {
        _stars.at(star)->Show();
        PlayOneShotClipAt(starSoundEffect, _sources ? _sources->SFXAudioSource->Volume() : 1);
        co_await Seconds(0.5f);
    }
}

}
