#pragma once
#include "engine/draw/texture.h"
#include <vector>

namespace engine {

/// Several pictures on one sheet, in rows from the upper left: a whole round of a game at one glance.
class PictureSheet {
public:
    void Add(Texture picture);
    void AddScreen(); // as it is now; opens an invisible window if there is none
    bool IsEmpty() const { return _pictures.empty(); }

    Texture Whole() const;                    // shrinks the pictures until it is some 2000 pixels wide
    bool Save(const std::string& path) const; // makes missing folders

private:
    std::vector<Texture> _pictures;
};

}
