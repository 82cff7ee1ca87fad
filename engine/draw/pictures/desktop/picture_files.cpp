#include "engine/draw/pictures/picture_files.h"
#include <csetjmp>
#include <cstdio>
#include <cstdlib>
#include <jerror.h>
#include <jpeglib.h>
#include <png.h>

namespace engine {

// ---- PNG ----

static bool IsPng(std::string_view bytes) { return bytes.starts_with("\x89PNG"); }

static bool ReadPng(std::string_view bytes, int& width, int& height, PixelBox* result)
{
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&image, bytes.data(), bytes.size()))
        return false;
    bool good = IsSanePicture(image.width, image.height, bytes);
    if (good && result) {
        image.format = PNG_FORMAT_RGBA;
        image.flags |= PNG_IMAGE_FLAG_16BIT_sRGB; // as in browsers; otherwise scans with 16 bits would be pale
        std::vector<uint8_t> pixels(PNG_IMAGE_SIZE(image));
        good = png_image_finish_read(&image, nullptr, pixels.data(), -int(image.width) * 4, nullptr);
        if (good)
            *result = {int(image.width), int(image.height), std::move(pixels)};
    }
    if (good) {
        width = image.width;
        height = image.height;
    }
    png_image_free(&image);
    return good;
}

std::string WritePng(int width, int height, const uint8_t* rgba)
{
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = width;
    image.height = height;
    image.format = PNG_FORMAT_RGBA;
    image.flags = PNG_IMAGE_FLAG_FAST;
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    std::string bytes(size, '\0');
    if (!png_image_write_to_memory(&image, bytes.data(), &size, 0, rgba, -width * 4, nullptr))
        return {};
    bytes.resize(size);
    return bytes;
}

// ---- JPEG ----

namespace {
struct JpegError : jpeg_error_mgr { // by itself libjpeg ends the program on errors
    jmp_buf _back;
};
[[noreturn]] void LeaveJpeg(j_common_ptr jpeg) { longjmp(static_cast<JpegError*>(jpeg->err)->_back, 1); }
void KeepQuiet(j_common_ptr) {}
/// Counts all warnings except the one about extra bytes. Some cameras write such bytes, and they do no harm.
void CountWarning(j_common_ptr jpeg, int level)
{
    if (level < 0 && jpeg->err->msg_code != JWRN_EXTRANEOUS_DATA)
        ++jpeg->err->num_warnings;
}
}

static jpeg_error_mgr* Quiet(JpegError& error)
{
    jpeg_std_error(&error);
    error.error_exit = &LeaveJpeg;
    error.output_message = &KeepQuiet;
    error.emit_message = &CountWarning;
    return &error;
}

/// Converts a picture that was made for print from four inks (CMYK) to red, green and blue. If `isWhiteLeft` is true,
/// the inks are stored the other way round, as most programs do: 255 means no ink.
static void TakeOffInk(uint8_t* pixels, size_t count, bool isWhiteLeft)
{
    for (uint8_t* p = pixels; count--; p += 4) {
        for (int c = 0; c < 4 && !isWhiteLeft; ++c)
            p[c] = 255 - p[c];
        for (int c = 0; c < 3; ++c)
            p[c] = uint8_t((p[c] * p[3] + 127) / 255);
        p[3] = 255;
    }
}

// longjmp skips destructors, so the caller owns the pixels.
static bool ReadJpeg(std::string_view bytes, int& width, int& height, std::vector<uint8_t>* pixels)
{
    jpeg_decompress_struct jpeg;
    JpegError error;
    jpeg.err = Quiet(error);
    if (setjmp(error._back)) {
        jpeg_destroy_decompress(&jpeg);
        return false;
    }
    jpeg_create_decompress(&jpeg);
    jpeg_mem_src(&jpeg, reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size());
    jpeg_read_header(&jpeg, TRUE);
    if (!IsSanePicture(jpeg.image_width, jpeg.image_height, bytes))
        LeaveJpeg(reinterpret_cast<j_common_ptr>(&jpeg));
    width = jpeg.image_width;
    height = jpeg.image_height;
    if (pixels) {
        const bool isForPrint = jpeg.jpeg_color_space == JCS_CMYK || jpeg.jpeg_color_space == JCS_YCCK;
        jpeg.out_color_space = isForPrint ? JCS_CMYK : JCS_EXT_RGBA;
        pixels->resize(size_t(width) * height * 4);
        jpeg_start_decompress(&jpeg);
        while (jpeg.output_scanline < jpeg.output_height) {
            uint8_t* row = pixels->data() + size_t(height - 1 - jpeg.output_scanline) * width * 4;
            jpeg_read_scanlines(&jpeg, &row, 1);
        }
        jpeg_finish_decompress(&jpeg);
        if (isForPrint)
            TakeOffInk(pixels->data(), pixels->size() / 4, jpeg.saw_Adobe_marker);
    }
    const bool good = !pixels || !jpeg.err->num_warnings; // for a file that is cut short, libjpeg only gives a warning
    jpeg_destroy_decompress(&jpeg);
    return good;
}

std::string WriteJpeg(int width, int height, const uint8_t* rgba, int quality)
{
    std::vector<uint8_t> row(size_t(width) * 3);
    uint8_t* bytes = nullptr;
    unsigned long size = 0;
    jpeg_compress_struct jpeg;
    JpegError error;
    jpeg.err = Quiet(error);
    if (setjmp(error._back)) {
        jpeg_destroy_compress(&jpeg);
        return {};
    }
    jpeg_create_compress(&jpeg);
    jpeg_mem_dest(&jpeg, &bytes, &size);
    jpeg.image_width = width;
    jpeg.image_height = height;
    jpeg.input_components = 3;
    jpeg.in_color_space = JCS_RGB;
    jpeg_set_defaults(&jpeg);
    jpeg_set_quality(&jpeg, quality, TRUE);
    jpeg_start_compress(&jpeg, TRUE);
    while (jpeg.next_scanline < jpeg.image_height) {
        const uint8_t* from = rgba + size_t(height - 1 - jpeg.next_scanline) * width * 4;
        for (int x = 0; x < width; ++x)
            for (int c = 0; c < 3; ++c)
                row[x * 3 + c] = 255 + (int(from[x * 4 + c]) - 255) * from[x * 4 + 3] / 255;
        uint8_t* rows = row.data();
        jpeg_write_scanlines(&jpeg, &rows, 1);
    }
    jpeg_finish_compress(&jpeg);
    jpeg_destroy_compress(&jpeg);
    std::string result(reinterpret_cast<char*>(bytes), size);
    std::free(bytes);
    return result;
}

// ---- PNG or JPEG ----

bool ReadStoredSize(std::string_view bytes, int& width, int& height)
{
    return IsPng(bytes) ? ReadPng(bytes, width, height, nullptr) : ReadJpeg(bytes, width, height, nullptr);
}

bool ReadStoredPicture(std::string_view bytes, PixelBox& result)
{
    int width = 0, height = 0;
    if (IsPng(bytes))
        return ReadPng(bytes, width, height, &result);
    std::vector<uint8_t> pixels;
    if (!ReadJpeg(bytes, width, height, &pixels))
        return false;
    result = {width, height, std::move(pixels)};
    return true;
}

}
