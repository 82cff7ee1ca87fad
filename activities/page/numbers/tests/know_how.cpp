#include "tests/walks/know_how.h"
#include "activities/page/numbers/calculator.h"
#include "engine/ui/devices/hand.h"
#include "tests/driver/onlooker.h"

/// Types the result, and enters it.
static const KnowHow Calculator([] {
    for (const numbers::CalculatorGadget& task : All<numbers::CalculatorGadget>()) {
        for (const char digit : std::to_string(task._correctAnswer))
            if (const Object* key = Onlooker::Find(std::string("Key") + digit); key && Hand::CanReach(*key))
                Hand::Tap(Hand::Middle(*key));
        const Object* enter = Onlooker::Find("Enter");
        return enter && Hand::CanReach(*enter) && (Hand::Tap(Hand::Middle(*enter)), true);
    }
    return false;
});
