#pragma once
#include "activities/page/common/shell/page_activity.h"
#include "engine/scene/needed.h"

namespace numbers {

/// The manager of the menu that TopicsTemplate shows. It tells the child what to choose.
class TopicsMenu final : public PageActivity {
    DESCRIBE(TopicsMenu, PageActivity)
};

/// A menu of activities. Its quit button leads from an open activity back to the menu, and from the menu back to the
/// app.
class TopicsTemplate final : public Component {
public:
    void LoadTopic(int topic); // always from its beginning
    void UnLoadTopic();
    void OnQuitPressed();

private:
    void OnStart() override;

    bool isOneTopicOnly = false;     // shows the topic without a menu
    std::vector<Ref<Object>> Topics; // packed objects (prefabs in JSON), copied when they are opened
    Needed<Object> _menu, _stage;
    Ref<Object> _open;

    DESCRIBE(TopicsTemplate, Component, isOneTopicOnly, Topics, _menu, _stage, LoadTopic, UnLoadTopic, OnQuitPressed)
};

}
