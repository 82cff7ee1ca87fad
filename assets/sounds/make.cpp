// Makes the effect sounds and the calm music of this folder. The program uses no recordings. It computes the sounds of
// struck bars, like those of a xylophone, and of noise and bubbles.
//
//     clang++-19 -std=c++20 -O2 make.cpp -lsndfile -o /tmp/make && /tmp/make .
#include <sndfile.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <random>
#include <string>
#include <vector>

namespace {

constexpr int Rate = 44100;
constexpr double Turn = 6.283185307179586;

using Wave = std::vector<double>;
using Stereo = std::array<Wave, 2>;
using OverTime = std::function<double(double seconds)>;

std::mt19937 chance{7}; // the same sounds on every run

double Between(double low, double high) { return low + (high - low) * (chance() / 4294967296.0); }

/// Returns the frequency of a key. Keys are numbered as in MIDI: 60 is C4, and each step is a half tone.
double Hertz(double key) { return 440 * std::exp2((key - 69) / 12); }

void Add(Wave& wave, double at, const Wave& sound, double loud = 1)
{
    const size_t start = std::lround(at * Rate);
    wave.resize(std::max(wave.size(), start + sound.size()));
    for (size_t i = 0; i < sound.size(); ++i)
        wave[start + i] += loud * sound[i];
}

// ---- what rings ----

/// A bar that rings. It sounds soft because it starts slowly, and because its overtones are weak and end quickly.
struct Bar {
    std::array<double, 3> _tones, _levels;
    double _ring; // seconds until the note A4 has become 60 dB quieter
    double _rise; // seconds
    double _sway; // depth of the slow swell, 0 to 1
};

constexpr Bar Wood{{1, 3.98, 9.6}, {1, 0.20, 0.03}, 0.9, 0.004, 0};
/// The overtone at twice the frequency makes low notes audible on a tablet.
constexpr Bar Felt{{1, 2.00, 3.98}, {1, 0.30, 0.10}, 1.1, 0.009, 0};
constexpr Bar Metal{{1, 4.00, 10.1}, {1, 0.14, 0.02}, 2.8, 0.005, 0.12};
constexpr Bar Bell{{1, 2.76, 5.40}, {1, 0.12, 0.03}, 2.0, 0.003, 0};

double Overtones(const Bar& bar, double hertz, double ring, double loud, double t)
{
    double sum = 0;
    for (int n = 0; n < 3; ++n) {
        const double tone = hertz * bar._tones[n];
        if (tone > 9000)
            continue;
        const double level = bar._levels[n] * std::pow(loud, 0.7 * n); // harder strokes are brighter, not only louder
        sum += level * std::exp(-6.9 * t / ring * std::pow(bar._tones[n], 0.9)) * std::sin(Turn * tone * t);
    }
    // Adds the sound of a tube below the bar, as a marimba has. The tube is slightly out of tune: this sounds warm.
    return sum + 0.3 * std::exp(-6.9 * t / ring) * std::sin(Turn * (hertz + 0.7) * t);
}

Wave Strike(const Bar& bar, double key, double loud = 1)
{
    const double hertz = Hertz(key);
    const double ring = bar._ring * std::pow(440 / hertz, 0.6);
    const double forTheEar = std::pow(523 / hertz, 0.35); // makes high tones quieter, as people hear them louder
    Wave wave(size_t(std::min(ring, 5.0) * Rate));
    double knock = 0;
    for (size_t i = 0; i < wave.size(); ++i) {
        const double t = double(i) / Rate;
        const double rise = t < bar._rise ? 0.5 - 0.5 * std::cos(Turn / 2 * t / bar._rise) : 1;
        const double sway = 1 - bar._sway * (0.5 - 0.5 * std::cos(Turn * 4.6 * t));
        const double end = std::min(1.0, double(wave.size() - i) / 400);
        knock += (Between(-1, 1) - knock) * std::min(1.0, Turn * 1.5 * hertz / Rate);
        const double sum = Overtones(bar, hertz, ring, loud, t) + 0.10 * knock * std::exp(-t / 0.004);
        wave[i] = loud * rise * sway * end * sum * forTheEar;
    }
    return wave;
}

struct Note {
    double _at, _key, _loud;
};

Wave Phrase(const Bar& bar, const std::vector<Note>& notes)
{
    Wave wave;
    for (const Note& note : notes)
        Add(wave, note._at, Strike(bar, note._key, note._loud));
    return wave;
}

// ---- air and water ----

enum class Keep { Around, Below };

/// Keeps only the frequencies around `hertz`, or those below it. `hertz` may change over time.
Wave Filter(const Wave& in, const OverTime& hertz, double width, Keep keep = Keep::Around)
{
    Wave out(in.size());
    double low = 0, middle = 0;
    for (size_t i = 0; i < in.size(); ++i) {
        const double f = 2 * std::sin(Turn / 2 * std::min(hertz(double(i) / Rate), 7000.0) / Rate);
        middle += f * (in[i] - low - width * middle);
        low += f * middle;
        out[i] = keep == Keep::Below ? low : width * middle;
    }
    return out;
}

OverTime Steady(double value)
{
    return [value](double) { return value; };
}

Wave Noise(double seconds, const OverTime& loud)
{
    Wave wave(size_t(seconds * Rate));
    for (size_t i = 0; i < wave.size(); ++i)
        wave[i] = Between(-1, 1) * loud(double(i) / Rate);
    return wave;
}

/// A tone that rises as the bubble closes.
Wave Bubble(double from, double to, double seconds)
{
    Wave wave(size_t(seconds * Rate));
    double turn = 0;
    for (size_t i = 0; i < wave.size(); ++i) {
        const double t = double(i) / wave.size();
        turn += from * std::pow(to / from, t) / Rate;
        wave[i] = std::sin(Turn * turn) * std::pow(std::sin(Turn / 2 * std::pow(t, 0.35)), 2);
    }
    return wave;
}

// ---- room and files ----

/// A small warm room: eight echoes that feed each other and lose their treble.
Stereo Room(const Stereo& in, double wet, double seconds)
{
    constexpr std::array Lengths{1103, 1327, 1559, 1789, 2017, 2267, 2503, 2741};
    std::array<Wave, 8> lines;
    std::array<double, 8> dull{}, heard{};
    for (int k = 0; k < 8; ++k)
        lines[k].assign(Lengths[k], 0);
    Stereo out = in;
    double bass = 0;
    for (size_t i = 0; i < in[0].size(); ++i) {
        double sum = 0;
        for (int k = 0; k < 8; ++k) {
            dull[k] += 0.35 * (lines[k][i % Lengths[k]] - dull[k]);
            heard[k] = dull[k] * std::pow(10, -3.0 * Lengths[k] / (seconds * Rate));
            sum += heard[k];
        }
        const double middle = 0.5 * (in[0][i] + in[1][i]);
        bass += 0.02 * (middle - bass); // the bass gets no echo
        for (int k = 0; k < 8; ++k)
            lines[k][i % Lengths[k]] = middle - bass + heard[k] - sum / 4;
        out[0][i] += wet * (heard[0] - heard[2] + heard[4] - heard[6]);
        out[1][i] += wet * (heard[1] - heard[3] + heard[5] - heard[7]);
    }
    return out;
}

double Loudest(const Wave& wave)
{
    double top = 0;
    for (double x : wave)
        top = std::max(top, std::abs(x));
    return top;
}

std::string folder = ".";

void Save(const std::string& name, const std::vector<Wave>& channels)
{
    SF_INFO info{};
    info.channels = int(channels.size());
    info.samplerate = Rate;
    info.format = SF_FORMAT_OGG | SF_FORMAT_VORBIS;
    SNDFILE* file = sf_open((folder + "/" + name + ".ogg").c_str(), SFM_WRITE, &info);
    std::vector<float> all;
    for (size_t i = 0; i < channels[0].size(); ++i)
        for (const Wave& channel : channels)
            all.push_back(float(channel[i]));
    // Written in pieces, because the library puts all samples of a call on the stack.
    for (size_t at = 0; at < all.size(); at += 8192)
        sf_write_float(file, &all[at], sf_count_t(std::min<size_t>(8192, all.size() - at)));
    sf_close(file);
}

struct Finish {
    double _peak;
    double _room = 0.1;
    double _tail = 0.4; // seconds of echo after the sound
};

void SaveEffect(const std::string& name, Wave wave, Finish finish)
{
    wave.resize(wave.size() + size_t(finish._tail * Rate));
    wave = Room({wave, wave}, finish._room, 0.7)[0];
    const double top = Loudest(wave);
    while (wave.size() > 1 && std::abs(wave.back()) < top * 0.001)
        wave.pop_back();
    for (size_t i = 0; i < wave.size(); ++i)
        wave[i] *= finish._peak / top * std::min(1.0, double(wave.size() - i) / 500);
    Save(name, {wave});
}

// ---- the effects ----

void Melodies()
{
    // C major pentatonic, like the music, so that both fit together.
    const struct {
        const char* _name;
        Bar _bar;
        std::vector<Note> _notes;
        Finish _finish;
    } all[] = {
        {"advance", Wood, {{0, 72, 0.7}, {0.09, 79, 0.8}}, {0.34}},
        {"back", Wood, {{0, 79, 0.7}, {0.09, 72, 0.7}}, {0.30}},
        {"wrong", Felt, {{0, 67, 0.8}, {0.17, 64, 0.7}}, {0.26, 0.06, 0.2}},
        {"wrong_ooh", Felt, {{0, 64, 0.8}, {0.20, 60, 0.7}}, {0.26, 0.06, 0.2}},
        {"wrong_oops", Felt, {{0, 69, 0.7}, {0.08, 62, 0.8}}, {0.26, 0.06, 0.2}},
        {"correct_yoohoo", Metal, {{0, 79, 0.8}, {0.16, 76, 0.6}, {0.32, 84, 0.9}}, {0.34}},
        {"chime",
         Bell,
         {{0, 84, 0.6}, {0.09, 88, 0.5}, {0.17, 91, 0.5}, {0.30, 86, 0.4}, {0.47, 93, 0.35}, {0.60, 84, 0.4}},
         {0.28, 0.16, 0.6}},
        {"ding", Bell, {{0, 84, 0.8}}, {0.32}},
        {"star",
         Metal,
         {{0, 72, 0.6}, {0.06, 76, 0.6}, {0.12, 79, 0.65}, {0.18, 84, 0.75}, {0.24, 88, 0.7}, {0.33, 91, 0.6}},
         {0.34, 0.18, 0.6}},
    };
    for (const auto& one : all)
        SaveEffect(one._name, Phrase(one._bar, one._notes), one._finish);

    Wave right = Phrase(Metal, {{0, 79, 0.7}, {0.11, 84, 1}});
    Add(right, 0.11, Strike(Wood, 72, 0.5));
    SaveEffect("right", right, {0.36});

    Wave endRun = Phrase(Wood, {{0, 79, 0.8}, {0.16, 76, 0.8}, {0.32, 74, 0.8}});
    Add(endRun, 0.52, Phrase(Metal, {{0, 60, 0.8}, {0.02, 67, 0.6}, {0.04, 72, 0.9}, {0.06, 76, 0.6}}));
    SaveEffect("end_run", endRun, {0.36, 0.12, 0.5});

    Wave coin = Phrase(Bell, {{0, 86, 0.7}, {0.055, 93, 0.8}});
    Add(coin, 0.055, Strike(Bell, 93.12, 0.35)); // two nearly equal tones sound like metal
    SaveEffect("coin", coin, {0.36, 0.06, 0.2});
    Wave coins;
    for (int i = 0; i < 5; ++i)
        Add(coins, 0.085 * i, coin, 0.6 + 0.1 * i);
    SaveEffect("coins", coins, {0.25, 0.08, 0.3});
}

void Touches()
{
    Wave tap = Strike(Wood, 79, 0.8);
    for (size_t i = 0; i < tap.size(); ++i)
        tap[i] *= std::exp(-double(i) / Rate / 0.025);
    SaveEffect("tap", tap, {0.40, 0.05, 0});

    Wave pop = Bubble(330, 980, 0.075);
    Add(pop, 0, Noise(0.01, [](double t) { return 0.12 * std::exp(-t / 0.002); }));
    SaveEffect("pop", pop, {0.42, 0.04, 0});
}

void Whoosh()
{
    const auto swell = [](double t) {
        return std::pow(std::sin(Turn / 2 * std::pow(std::min(t / 0.55, 1.0), 0.8)), 2);
    };
    const auto rising = [](double t) { return 280 + 1100 * std::pow(std::sin(Turn / 2 * t / 0.6), 2); };
    const Wave air = Filter(Noise(0.55, swell), rising, 0.7);
    SaveEffect("whoosh", Filter(air, Steady(2200), 1.4, Keep::Below), {0.32, 0.05, 0.1});
}

/// The paper slides, louder and louder, with small crackles. Then the page lands.
void PageTurn()
{
    const auto slide = [](double t) {
        return std::pow(std::min(t / 0.22, 1.0), 1.5) * std::exp(-std::max(0.0, t - 0.22) / 0.035);
    };
    Wave paper;
    Add(paper, 0, Filter(Noise(0.42, slide), [](double t) { return 600 + 1300 * std::min(t / 0.25, 1.0); }, 0.9), 0.6);
    for (int i = 0; i < 26; ++i) {
        const double at = 0.24 * std::sqrt(Between(0.02, 1));
        const Wave crackle = Noise(0.012, [](double t) { return std::exp(-t / 0.002); });
        Add(paper, at, Filter(crackle, Steady(Between(900, 2400)), 0.5), 0.9 * at / 0.24 * Between(0.3, 1));
    }
    const Wave landing = Noise(0.12, [](double t) { return std::min(t / 0.004, 1.0) * std::exp(-t / 0.022); });
    Add(paper, 0.27, Filter(landing, Steady(260), 0.8, Keep::Below), 1.1);
    SaveEffect("page_turn", Filter(paper, Steady(2600), 1.4, Keep::Below), {0.34, 0.03, 0});
}

/// A soft slap, then drops that get smaller, higher and rarer.
void Splash()
{
    const Wave slap = Noise(0.5, [](double t) { return std::min(t / 0.012, 1.0) * std::exp(-t / 0.09); });
    Wave water;
    Add(water, 0, Filter(slap, [](double t) { return 500 + 1900 * std::exp(-t / 0.12); }, 1, Keep::Below), 0.9);
    for (int i = 0; i < 34; ++i) {
        const double at = 0.03 + 0.75 * std::pow(Between(0, 1), 1.8);
        const double hertz = Between(350, 900) * (1 + at);
        const Wave drop = Bubble(hertz, hertz * Between(1.3, 1.9), Between(0.03, 0.08));
        Add(water, at, drop, 0.42 * std::exp(-at / 0.4) * Between(0.4, 1));
    }
    SaveEffect("splash", water, {0.42, 0.08, 0.3});
}

/// Many small hands clapping, under a happy run of notes.
void Cheer()
{
    Wave hands;
    for (int child = 0; child < 14; ++child) {
        const double pace = Between(0.15, 0.21), tone = Between(900, 1700);
        for (double at = Between(0, 0.2); at < 1.5; at += pace * Between(0.94, 1.06)) {
            const Wave clap = Noise(0.05, [](double t) { return std::exp(-t / 0.008); });
            Add(hands, at, Filter(clap, Steady(tone), 0.7), Between(0.3, 0.6) * std::min(1.0, (1.7 - at) / 0.6));
        }
    }
    Add(hands, 0, Phrase(Metal, {{0, 72, 0.7}, {0.12, 76, 0.7}, {0.24, 79, 0.8}, {0.36, 84, 1}}), 0.9);
    SaveEffect("cheer", hands, {0.36, 0.10, 0.4});
}

// ---- the music ----

constexpr double Beat = 0.625; // seconds, 96 beats a minute: sixteen bars of three beats take exactly 30 s
constexpr size_t MusicLength = 30 * Rate;

constexpr int Chords[16][4] = {{48, 64, 67, 72}, {45, 64, 69, 72}, {41, 65, 69, 72}, {43, 62, 67, 74}, // bass first
                               {48, 64, 67, 72}, {45, 64, 69, 72}, {50, 65, 69, 74}, {43, 62, 67, 74},
                               {41, 65, 69, 72}, {48, 64, 67, 72}, {50, 65, 69, 74}, {43, 62, 67, 74},
                               {48, 64, 67, 72}, {45, 64, 69, 72}, {41, 65, 67, 72}, {48, 64, 67, 72}};

constexpr double Tune[][3] = { // bar, beat, key; many rests, as in a lullaby
    {0, 0, 76},  {0, 2, 79},  {1, 0, 76},  {1, 2, 74},  {2, 0, 72},  {2, 1, 74},  {2, 2, 76},  {3, 0, 74},  {4, 0, 76},
    {4, 2, 79},  {5, 0, 81},  {5, 2, 79},  {6, 0, 76},  {6, 1, 74},  {6, 2, 72},  {7, 0, 74},  {8, 0, 81},  {8, 2, 79},
    {9, 0, 76},  {9, 2, 79},  {10, 0, 81}, {10, 1, 79}, {10, 2, 76}, {11, 0, 79}, {12, 0, 76}, {12, 2, 79}, {13, 0, 76},
    {13, 2, 74}, {14, 0, 72}, {14, 1, 74}, {14, 2, 69}, {15, 0, 72}, {15, 2, 67}};

/// Sounds that go on past the end continue at the beginning, so that the music repeats without a seam. `side`: -1 left,
/// 1 right.
void Place(Stereo& mix, double at, const Wave& sound, double loud, double side)
{
    const size_t start = size_t((at + Between(0, 0.012)) * Rate);
    for (size_t i = 0; i < sound.size(); ++i) {
        mix[0][(start + i) % MusicLength] += loud * std::cos(Turn / 8 * (1 + side)) * sound[i];
        mix[1][(start + i) % MusicLength] += loud * std::sin(Turn / 8 * (1 + side)) * sound[i];
    }
}

/// Makes a quiet background tone. Over two bars of the music, the tone grows louder and fades again.
Wave Breath(double hertz)
{
    Wave breath(size_t(6 * Beat * Rate));
    for (size_t i = 0; i < breath.size(); ++i) {
        const double t = double(i) / Rate;
        const double swell = std::pow(std::sin(Turn / 2 * i / breath.size()), 2);
        breath[i] = swell * (std::sin(Turn * hertz * t) + 0.25 * std::sin(Turn * 2 * hertz * t) +
                             0.08 * std::sin(Turn * 3 * hertz * t));
    }
    return breath;
}

void Accompany(Stereo& mix, int bar)
{
    const double at = bar * 3 * Beat;
    const int* chord = Chords[bar];
    Place(mix, at, Strike(Felt, chord[0] + 12, 0.7), 0.22, 0);
    Place(mix, at, Strike(Felt, chord[0], 0.5), 0.14, 0);
    Place(mix, at + Beat, Strike(Felt, chord[1], Between(0.5, 0.65)), 0.26, -0.4);
    Place(mix, at + Beat, Strike(Felt, chord[2], Between(0.4, 0.55)), 0.22, -0.4);
    Place(mix, at + 2 * Beat, Strike(Felt, chord[3], Between(0.45, 0.6)), 0.24, -0.3);
    // Leaves out chord[1]: the background tones overlap with those of the next bar, and chord[1] would clash there.
    for (int tone : {2, 3})
        for (int side : {-1, 1})
            Place(mix, at - 1.5 * Beat + 30, Breath(Hertz(chord[tone] - 12) + side * 0.35), 0.028, 0.7 * side);
}

void Music()
{
    Stereo mix{Wave(MusicLength), Wave(MusicLength)};
    for (int bar = 0; bar < 16; ++bar)
        Accompany(mix, bar);
    for (const auto& [bar, beat, key] : Tune)
        Place(mix, (bar * 3 + beat) * Beat, Strike(Metal, key, Between(0.6, 0.75) + (beat == 0 ? 0.1 : 0)), 0.33, 0.25);

    // Sends the music through the room twice and keeps the second round: its beginning has the echo of its end.
    Stereo twice = mix;
    for (int side : {0, 1})
        twice[side].insert(twice[side].end(), mix[side].begin(), mix[side].end());
    twice = Room(twice, 0.16, 1.6);
    for (int side : {0, 1})
        mix[side].assign(twice[side].begin() + MusicLength, twice[side].end());
    const double top = std::max(Loudest(mix[0]), Loudest(mix[1]));
    for (Wave& side : mix)
        for (double& x : side)
            x *= 0.32 / top;
    Save("background_music", {mix[0], mix[1]});
}

}

int main(int count, char** words)
{
    if (count > 1)
        folder = words[1];
    Melodies();
    Touches();
    Whoosh();
    PageTurn();
    Splash();
    Cheer();
    Music();
}
