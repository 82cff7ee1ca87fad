#pragma once
#include "engine/draw/texture.h"
#include <vector>

namespace engine {

/// Puts several pictures on one sheet, in rows from the upper left. With it you can see a whole round of a game at one
/// glance.
class PictureSheet {
public:
    void Add(Texture picture);
    /// Adds a picture of the screen as it is now. Opens an invisible window if there is none.
    void AddScreen();
    bool IsEmpty() const { return _pictures.empty(); }

    Texture Whole() const; // the whole sheet, with its pictures shrunk until it is about 2000 pixels wide
    bool Save(const std::string& path) const; // also makes missing folders

private:
    std::vector<Texture> _pictures;
};

}
