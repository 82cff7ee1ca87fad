#pragma once
#include "activities/page/common/shell/page_activity.h"
#include "engine/scene/needed.h"

namespace numbers {

/// On the menu itself: it says what to choose.
class TopicsMenu final : public PageActivity {
    DESCRIBE(TopicsMenu, PageActivity)
};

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
    Needed<Object> _menu, _stage;
    Ref<Object> _open;

    DESCRIBE(TopicsTemplate, Component, isOneTopicOnly, Topics, _menu, _stage, LoadTopic, UnLoadTopic, OnQuitPressed)
};

}
