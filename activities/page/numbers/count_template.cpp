#include "activities/page/numbers/count_template.h"

namespace numbers {

COMPONENT(CountTemplate);

void CountTemplate::OnStart()
{
    PagedActivity::OnStart();
    PlayHintSoon();
}

Routine CountTemplate::Finish()
{
    Solved();
    co_await Seconds(1.8f);
    Get<Speaker>()->Play();
    co_await Seconds(1.5f);
    ShowWinScreen();
}

}
