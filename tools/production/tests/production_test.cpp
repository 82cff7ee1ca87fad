#include "shell/screens/ui_manager.h"
#include "tools/production/pt_dashboard.h"
#include "tools/tests/at_desk.h"

using Production = AtDesk;

TEST_F(Production, ListsTheIdsOfOneToolAtATime)
{
    OpenRecords(0);
    EXPECT_TRUE(IsSeen("Buttons/PAGE40"));
    EXPECT_FALSE(IsSeen("Buttons/BOOK3"));
    Picture("records");
    Do("tap ToolType\nwait 0.3\ntap Item#2\nwait 0.3");
    EXPECT_TRUE(IsSeen("Buttons/BOOK3"));
    EXPECT_FALSE(IsSeen("Buttons/PAGE40"));
    Do("tap Close\nexpect ContentTester showing");
    Picture("start");
}

TEST_F(Production, TheDashboardLeadsFromScreenToScreen)
{
    OpenRecords();
    Do("scene PTDashboard\ntap AddEditBook\ntap PDF\nexpect Portrait showing");
    UIManager::LoadUI<PTAddPopup>();
    Do("wait 0.1\nexpect Words showing");
}
