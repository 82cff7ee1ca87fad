#include "tools/production/pt_dashboard.h"
#include "engine/ui/toggle.h"
#include "engine/ui/typing/input_field.h"
#include "shell/screens/ui_manager.h"

COMPONENT(PTDashboard);
COMPONENT(PTAddEditBook);
COMPONENT(PTAddPopup);
COMPONENT(PTLandscapeOrPortrait);

void PTDashboard::OnCreate()
{
    if (_uiManager)
        _uiManager->SurviveScenes();
}

void PTDashboard::OnClickAddEditBook() { UIManager::LoadUI<PTAddEditBook>(); }
void PTAddEditBook::OnClickPDF() { UIManager::LoadUI<PTLandscapeOrPortrait>(); }
