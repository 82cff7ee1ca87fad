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

/// The boxes that light up, from what the service has found: line by line from the right, touching each other, and
/// equally high in a line. The first annotation is the whole text of the page.
std::vector<WordInfo> FitchData(const std::vector<EntityAnnotation>& wordsData);

}
