#include "engine/capture/qr_code.h"
#define ZX_USE_UTF8
#include <ZXing/ReadBarcode.h>

namespace engine {

std::string ReadQrCode(const uint8_t* rgba, int width, int height)
{
    const ZXing::ImageView picture(rgba, width, height, ZXing::ImageFormat::RGBX);
    const auto hints = ZXing::DecodeHints().setFormats(ZXing::BarcodeFormat::QRCode);
    const ZXing::Result result = ZXing::ReadBarcode(picture, hints);
    return result.isValid() ? result.text() : std::string();
}

}
