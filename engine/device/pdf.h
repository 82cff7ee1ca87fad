#pragma once
#include "engine/scene/routine.h"
#include <string>

namespace engine {

/// Pages of PDF files. Another program reads them, so that a broken file can't crash the app.
class Pdf {
public:
    /// Width and height of each page in points (1/72 inch); none if the file can't be read.
    static Answer<std::vector<Point>> PageSizes(std::string file);
    /// Draws a page, counted from 0, on white. False if the page can't be drawn or the picture can't be written.
    static Answer<bool> PageToPng(std::string file, int page, int width, int height, std::string picture);
};

}
