#pragma once
#include "engine/core.h"

/// Shows a picture from the network in the Image on the same object, without keeping it on the disk.
class DownloadImage final : public Component {
public:
    Routine LoadImage(std::string address);

    DESCRIBE(DownloadImage, Component, LoadImage)
};
