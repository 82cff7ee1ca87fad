#pragma once
#include "engine/ui/lists/drop_down.h"

/// Fills the drop-down list on the same object with days or years.
class DowndropUtil final : public Component {
public:
    void GenerateDates(int lastDay); // from 1 to `lastDay`, with 1 chosen
    void GenerateYear(int thisYear); // `thisYear` and the ten years before, newest first

private:
    void OnCreate() override { _downDrop = Get<DropDown>(); }
    Ref<DropDown> _downDrop;

    DESCRIBE(DowndropUtil, Component, GenerateDates, GenerateYear)
};
