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

/// Turns the words that the service has found on a page into boxes, which light up when the page is read aloud. The
/// result is in reading order: line by line, each line from the right. The boxes of a line touch each other, and have
/// the same height. In `wordsData`, the first entry is the whole text of the page, and the others are its words.
std::vector<WordInfo> FitchData(const std::vector<EntityAnnotation>& wordsData);

}
