#include "spectrum.h"
#include <cmath>
#include <numbers>
extern "C" {
#include <libavutil/mem.h>
#include <libavutil/tx.h>
}

namespace engine {

std::vector<float> SpectrumOf(const std::vector<float>& samples)
{
    const size_t count = samples.size();
    std::vector<float> strengths(count / 2);
    AVTXContext* context = nullptr;
    av_tx_fn transform = nullptr;
    const float scale = 1;
    if (av_tx_init(&context, &transform, AV_TX_FLOAT_RDFT, 0, int(count), &scale, 0) < 0)
        return strengths;
    auto* in = static_cast<float*>(av_malloc(count * sizeof(float)));
    auto* out = static_cast<AVComplexFloat*>(av_malloc((count / 2 + 1) * sizeof(AVComplexFloat)));
    for (size_t i = 0; i < count; ++i) { // Blackman-Harris: pure tones stay narrow
        const double turn = 2 * std::numbers::pi * double(i) / double(count);
        in[i] = samples[i] *
                float(0.35875 - 0.48829 * std::cos(turn) + 0.14128 * std::cos(2 * turn) - 0.01168 * std::cos(3 * turn));
    }
    transform(context, out, in, sizeof(float));
    for (size_t i = 0; i < strengths.size(); ++i)
        strengths[i] = std::hypot(out[i].re, out[i].im) * 2 / float(count);
    av_free(in);
    av_free(out);
    av_tx_uninit(&context);
    return strengths;
}

}
