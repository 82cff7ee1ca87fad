#pragma once

/// Base of types with several objects that are shown and hidden together.
struct IView {
    virtual ~IView() = default;
    virtual void Show() = 0;
    virtual void Hide() = 0;
};
