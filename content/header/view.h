#pragma once

/// Parts of a screen that are shown and hidden together.
struct IView {
    virtual ~IView() = default;
    virtual void Show() = 0;
    virtual void Hide() = 0;
};
