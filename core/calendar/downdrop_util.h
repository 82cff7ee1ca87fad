#pragma once
#include "engine/ui/lists/drop_down.h"

/// Fills the drop-down list beside it with days or years.
class DowndropUtil final : public Component {
public:
    void GenerateDates(int lastDay); // 1 to the last day, 1 chosen
    void GenerateYear(int thisYear); // this and the ten before, newest first

private:
    void OnCreate() override { _downDrop = Get<DropDown>(); }
    Ref<DropDown> _downDrop;

    DESCRIBE(DowndropUtil, Component, GenerateDates, GenerateYear)
};
