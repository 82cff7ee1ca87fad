#include "engine/capture/qr_code.h"
#include <vector>
#include <zbar.h>

namespace engine {

std::string ReadQrCode(const uint8_t* rgba, int width, int height)
{
    std::vector<uint8_t> grey(size_t(width) * height);
    for (int row = height - 1; row >= 0; --row)
        for (int x = 0; x < width; ++x, rgba += 4)
            grey[size_t(row) * width + x] = uint8_t((rgba[0] * 77 + rgba[1] * 151 + rgba[2] * 28) >> 8);
    zbar::Image picture(width, height, "Y800", grey.data(), grey.size());
    zbar::ImageScanner scanner;
    scanner.set_config(zbar::ZBAR_QRCODE, zbar::ZBAR_CFG_ENABLE, 1);
    return scanner.scan(picture) > 0 ? picture.symbol_begin()->get_data() : std::string();
}

}
