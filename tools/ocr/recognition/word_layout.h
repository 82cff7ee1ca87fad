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

/// Makes boxes for the words on a page. When the page is read aloud, the boxes light up. `wordsData` comes from the
/// text recognition service: the first entry is the whole text of the page, and the others are its words. The boxes are
/// returned in reading order. Those of a line touch each other, and have the same height.
std::vector<WordInfo> FitchData(const std::vector<EntityAnnotation>& wordsData);

}
