#pragma once
#include "activities/page/common/shell/page_activity.h"
#include "engine/scene/needed.h"

namespace numbers {

/// Tells the child to choose an activity from a menu. Put this component on the object that contains the menu.
class TopicsMenu final : public PageActivity {
    DESCRIBE(TopicsMenu, PageActivity)
};

/// A menu of activities. A quit button leads from an open activity back to the menu, and from the menu back to the rest
/// of the app.
class TopicsTemplate final : public Component {
public:
    void LoadTopic(int topic); // starts the activity with this number in the menu, counted from 0
    void UnLoadTopic();
    void OnQuitPressed();

private:
    void OnStart() override;

    bool isOneTopicOnly = false; // if true, opens the first activity without showing a menu
    /// The activities in the menu. Each is a packed object: a JSON file that describes an object with all its parts.
    std::vector<Ref<Object>> Topics;
    Needed<Object> _menu, _stage;
    Ref<Object> _open;

    DESCRIBE(TopicsTemplate, Component, isOneTopicOnly, Topics, _menu, _stage, LoadTopic, UnLoadTopic, OnQuitPressed)
};

}
