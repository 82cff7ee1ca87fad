#pragma once
#include "engine/core.h"

namespace match_kit {

class BaseScene;

class Popup : public Component {
public:
    void Close(); // closes the popup; further calls do nothing

    Ref<BaseScene> parentScene;
    Event<> onOpen, onClose;

protected:
    void OnStart() override; // a derived class that overrides this must call it

private:
    float _closesAfter = 0; // closes the popup after this many seconds; 0: the popup stays until the child closes it
    bool _isClosed = false;

    DESCRIBE(Popup, Component, onOpen, onClose, _closesAfter, Close)
};

/// A screen with a stack of popups, each over a dark panel of its own.
class BaseScene : public Component {
public:
    Popup& OpenPopup(const Object& packed);
    Popup& OpenPopup(size_t index) { return OpenPopup(*_popups.at(index)); }
    void CloseCurrentPopup();
    void ClosePopup(const Popup& popup); // called by the popup itself
    bool HasPopup() const { return !_open.empty(); }

private:
    struct Layer {
        Ref<Popup> _popup;
        Ref<Object> _panel;
    };
    Ref<Object> canvas;
    std::vector<Ref<Object>> _popups;
    std::vector<Layer> _open;

    DESCRIBE(BaseScene, Component, canvas, _popups, CloseCurrentPopup)
};

}
