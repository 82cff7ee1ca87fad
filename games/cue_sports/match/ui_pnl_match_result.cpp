#include "ui_pnl_match_result.h"
#include "engine/text/text.h"

namespace CueSports {

COMPONENT(UIPnlMatchResult);

void UIPnlMatchResult::Activate(std::string_view message)
{
    txtResult->SetText(message);
    Show();
}

}
