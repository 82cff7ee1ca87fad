#include "school/recognition/spoken_words.h"
#include <algorithm>
#include <cmath>
#include <cstdint>

namespace school {

static constexpr float Step = 0.01f; // seconds

static uint32_t NumberAt(std::string_view bytes, size_t at, size_t length)
{
    uint32_t number = 0;
    for (size_t n = length; n--;)
        number = number << 8 | uint8_t(bytes[at + n]);
    return number;
}

static std::string_view Chunk(std::string_view wav, std::string_view name)
{
    for (size_t at = 12; at + 8 <= wav.size();) {
        const std::string_view content = wav.substr(at + 8, NumberAt(wav, at + 4, 4));
        if (wav.substr(at, 4) == name)
            return content;
        at += 8 + content.size() + content.size() % 2;
    }
    return {};
}

/// One value for each step.
static std::vector<float> Loudness(std::string_view samples, double samplesASecond)
{
    std::vector<float> loudness;
    const auto edge = [&](size_t step) { return size_t(double(step) * samplesASecond / 100); };
    for (size_t step = 0; edge(step + 1) <= samples.size() / 2; ++step) {
        double sum = 0;
        for (size_t n = edge(step); n < edge(step + 1); ++n)
            sum += std::pow(int16_t(NumberAt(samples, 2 * n, 2)), 2);
        loudness.push_back(float(std::sqrt(sum / double(edge(step + 1) - edge(step)))));
    }
    return loudness;
}

/// The quietest sound that counts as speech: above the room's own noise, and not far below the voice.
static float QuietestSpeech(std::vector<float> loudness)
{
    std::ranges::sort(loudness);
    const float noise = loudness[loudness.size() / 20], voice = loudness[loudness.size() * 19 / 20];
    return std::max({std::min(3 * noise, voice / 3), voice / 40, 30.f});
}

static std::vector<SpokenWord> Sounds(const std::vector<float>& loudness, float quietest, float shortestPause)
{
    std::vector<SpokenWord> sounds;
    for (size_t step = 0; step < loudness.size(); ++step) {
        if (loudness[step] < quietest)
            continue;
        const float now = float(step) * Step;
        if (sounds.empty() || now - sounds.back()._end > shortestPause)
            sounds.push_back({now, now});
        sounds.back()._end = now + Step;
    }
    return sounds;
}

/// The mouth also closes inside a word, before a doubled letter, but for less time than this speaker's usual pauses.
static float ShortestPause(const std::vector<float>& loudness, float quietest)
{
    constexpr float Least = 0.125f, Most = 0.245f;
    const std::vector<SpokenWord> sounds = Sounds(loudness, quietest, Least);
    std::vector<float> pauses;
    for (size_t n = 1; n < sounds.size(); ++n)
        pauses.push_back(sounds[n]._start - sounds[n - 1]._end);
    std::ranges::sort(pauses);
    return pauses.empty() ? Least : std::clamp(0.7f * pauses[pauses.size() / 2], Least, Most);
}

std::optional<std::vector<SpokenWord>> FindSpokenWords(std::string_view wav)
{
    constexpr float ShortestWord = 0.075f;
    const std::string_view form = wav.starts_with("RIFF") ? Chunk(wav, "fmt ") : "";
    if (form.size() < 16 || NumberAt(form, 0, 2) != 1 || NumberAt(form, 14, 2) != 16)
        return {};
    const double samplesASecond = double(NumberAt(form, 2, 2)) * NumberAt(form, 4, 4);
    if (samplesASecond < 1000)
        return {};
    const std::vector<float> loudness = Loudness(Chunk(wav, "data"), samplesASecond);
    const float quietest = loudness.empty() ? 0 : QuietestSpeech(loudness);
    std::vector<SpokenWord> words = Sounds(loudness, quietest, ShortestPause(loudness, quietest));
    std::erase_if(words, [](const SpokenWord& word) { return word._end - word._start < ShortestWord; });
    return words;
}

}
