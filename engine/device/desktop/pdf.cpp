#include "engine/device/pdf.h"
#include "engine/core.h"
#include "engine/device/program.h"
#include "engine/storage/files.h"
#include <sstream>

namespace engine {

static constexpr float LongEnough = 60;

Answer<std::vector<Point>> Pdf::PageSizes(std::string file)
{
    std::vector<std::string> words{"pdf_page", "sizes", Files::SystemPath(file)};
    const ProgramEnd end = co_await RunProgram(std::move(words), LongEnough);
    std::vector<Point> sizes;
    std::istringstream lines(end._status == 0 ? end._output : "");
    for (Point size; lines >> size._x >> size._y;)
        sizes.push_back(size);
    co_return std::move(sizes);
}

Answer<bool> Pdf::PageToPng(std::string file, int page, int width, int height, std::string picture)
{
    const std::string unfinished = Files::UnfinishedPath(picture);
    std::vector<std::string> words{"pdf_page", "draw", Files::SystemPath(file), std::to_string(page)};
    words.insert(words.end(), {std::to_string(width), std::to_string(height), unfinished});
    const ProgramEnd end = co_await RunProgram(std::move(words), LongEnough);
    co_return end._status == 0 && Files::Move(unfinished, picture);
}

}
