#include "engine/capture/qr_code.h"
#define ZX_USE_UTF8
#include <ZXing/ReadBarcode.h>

namespace engine {

std::string ReadQrCode(const uint8_t* rgba, int width, int height)
{
    // `rgba` begins with the lowest row, but the library expects the highest row first. Otherwise it would see a
    // mirrored code, and it can't read every mirrored code.
    const int row = width * 4;
    const ZXing::ImageView picture(rgba + ptrdiff_t(row) * (height - 1), width, height, ZXing::ImageFormat::RGBX, -row);
    const auto hints = ZXing::DecodeHints().setFormats(ZXing::BarcodeFormat::QRCode);
    const ZXing::Result result = ZXing::ReadBarcode(picture, hints);
    return result.isValid() ? result.text() : std::string();
}

}
