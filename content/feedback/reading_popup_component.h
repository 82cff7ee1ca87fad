#pragma once
#include "engine/core.h"

class ReadingPopup;

/// Opens what there is to read for a page. An activity adds it to its object when it is first asked for.
class ReadingPopupComponent final : public Component {
public:
    /// Below the container. Nothing happens for an empty id, or one that has nothing to read.
    void ShowReading(std::string_view readingId, Object& container);

private:
    bool Fill(std::string_view readingId);

    std::string _readingId; // that the popup holds
    bool _staticReading = false;
    Ref<ReadingPopup> _readingPopup;

    DESCRIBE(ReadingPopupComponent, Component)
};
