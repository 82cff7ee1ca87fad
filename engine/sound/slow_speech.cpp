#include "slow_speech.h"
#include <algorithm>
#include <soundtouch/SoundTouch.h>

namespace engine {

namespace {
class Stretched final : public SoundStream {
public:
    Stretched(std::shared_ptr<const Samples> clip, float tempo, double from) : _clip(std::move(clip)), _tempo(tempo)
    {
        _touch.setSampleRate(MixRate);
        _touch.setChannels(2);
        _touch.setTempo(tempo);
        _touch.setRate(double(_clip->_rate) / MixRate);
        // The defaults are meant for music: they smear speech at half speed.
        _touch.setSetting(SETTING_SEQUENCE_MS, 40);
        _touch.setSetting(SETTING_SEEKWINDOW_MS, 15);
        _touch.setSetting(SETTING_OVERLAP_MS, 8);
        Seek(from);
    }

    int Read(float* stereo, int count) override
    {
        const int left = int(std::clamp<double>((_clip->Seconds() - _position) / _tempo * MixRate + 0.5, 0, count));
        int got = 0;
        while (got < left) {
            const int now = int(_touch.receiveSamples(stereo + got * 2, uint32_t(left - got)));
            got += now;
            if (!now && !Feed())
                break;
        }
        std::fill(stereo + got * 2, stereo + left * 2, 0.f); // the library gives some ms less
        _position += double(left) / MixRate * _tempo;
        return left;
    }
    bool IsOver() const override { return _position > _clip->Seconds() - 1e-6; }
    double Position() const override { return _position; }
    void Seek(double seconds) override
    {
        _touch.clear();
        _flushed = false;
        _fed = size_t(std::clamp(seconds * _clip->_rate, 0.0, double(_clip->Count())));
        _position = double(_fed) / _clip->_rate;
    }

private:
    bool Feed()
    {
        if (_flushed)
            return false;
        constexpr size_t Piece = 1024;
        float stereo[Piece * 2];
        const size_t count = std::min(Piece, _clip->Count() - _fed);
        for (size_t i = 0; i < count; ++i) {
            const int16_t* values = _clip->_values.data() + (_fed + i) * size_t(_clip->_channels);
            stereo[i * 2] = float(values[0]) / 32768;
            stereo[i * 2 + 1] = float(values[_clip->_channels - 1]) / 32768;
        }
        _fed += count;
        if (count)
            _touch.putSamples(stereo, uint32_t(count));
        else {
            _touch.flush();
            _flushed = true;
        }
        return true;
    }

    std::shared_ptr<const Samples> _clip;
    soundtouch::SoundTouch _touch;
    double _tempo;
    double _position = 0;
    size_t _fed = 0;
    bool _flushed = false;
};
}

std::shared_ptr<SoundStream> SlowSpeech(const Clip& clip, float tempo, double from)
{
    auto samples = clip.GetSamples();
    return samples ? std::make_shared<Stretched>(std::move(samples), tempo, from) : nullptr;
}

}
