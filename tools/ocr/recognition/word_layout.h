#pragma once
#include "tools/ocr/book/draft.h"

namespace ocr {

struct Vertex {
    float x = 0, y = 0;
    DESCRIBE_RECORD(Vertex, x, y)
};
struct BoundingPoly {
    std::vector<Vertex> vertices; // clockwise from the upper left
    DESCRIBE_RECORD(BoundingPoly, vertices)
};
struct EntityAnnotation {
    std::string description;
    BoundingPoly boundingPoly;
    DESCRIBE_RECORD(EntityAnnotation, description, boundingPoly)
};

/// Turns the words that the service has found on a page into the boxes that light up as the page is read aloud. The
/// boxes come line by line, each line from the right. They touch each other, and are equally high within a line. The
/// first annotation is the whole text of the page.
std::vector<WordInfo> FitchData(const std::vector<EntityAnnotation>& wordsData);

}
