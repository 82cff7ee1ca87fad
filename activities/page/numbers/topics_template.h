#pragma once
#include "engine/core.h"

namespace numbers {

/// A menu of activities. Its quit button leads from an open one back to the menu, and from there out.
class TopicsTemplate final : public Component {
public:
    void LoadTopic(int topic); // from its beginning
    void UnLoadTopic();
    void OnQuitPressed();

private:
    void OnStart() override;

    bool isOneTopicOnly = false;     // then there is no menu
    std::vector<Ref<Object>> Topics; // packed
    Ref<Object> _menu, _stage;
    Ref<Object> _open;

    DESCRIBE(TopicsTemplate, Component, isOneTopicOnly, Topics, _menu, _stage, LoadTopic, UnLoadTopic, OnQuitPressed)
};

}
