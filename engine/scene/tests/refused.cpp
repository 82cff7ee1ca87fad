// Mistakes that the compiler must refuse with a sentence that helps. The comment behind each CASE is
// the part of the error message that refused.sh looks for.
#include "engine/core.h"
#include <map>

class Screen : public Component {
public:
    virtual void Open() = 0;

protected:
    int _level = 1;
    DESCRIBE(Screen, Component, _level)
};
class Popup : public Screen {
public:
    void Open() override {}
    DESCRIBE(Popup, Screen)
};
class Plain : public Screen {
    void Open() override {}
};
struct Base {
    int _n = 0;
    DESCRIBE_RECORD(Base, _n)
};
struct Derived : Base {};

#if CASE == 1 // This class is abstract, a base only
COMPONENT(Screen);
#elif CASE == 2  // This class has no DESCRIBE of its own
COMPONENT(Plain);
#elif CASE == 3  // This class has no DESCRIBE of its own
void Use(Object& o) { o.Get<Plain>()->Show(); }
#elif CASE == 4  // DESCRIBE must name the nearest base class
class Last : public Plain {
    DESCRIBE(Last, Plain)
};
COMPONENT(Last);
#elif CASE == 5  // DESCRIBE must name the nearest base class that has a DESCRIBE of its own
class Last : public Popup {
    DESCRIBE(Last, Component)
};
COMPONENT(Last);
#elif CASE == 6  // DESCRIBE must name the nearest base class
class Last : public Component {
    DESCRIBE(Last, Popup)
};
COMPONENT(Last);
#elif CASE == 7  // This class is abstract, a base only
void Use(Object& o) { o.Add<Screen>(); }
#elif CASE == 8  // Hooks such as OnFrame take nothing and return nothing
class Last : public Component {
    void OnFrame(float seconds);
    DESCRIBE(Last, Component)
};
COMPONENT(Last);
#elif CASE == 9  // Data files can't hold a member of this type
class Last : public Component {
    std::map<int, int> _map;
    DESCRIBE(Last, Component, _map)
};
COMPONENT(Last);
#elif CASE == 10 // Members that point to objects or components are Refs
class Last : public Component {
    Popup* _popup;
    DESCRIBE(Last, Component, _popup)
};
COMPONENT(Last);
#elif CASE == 11 // This member belongs to a base class that has a DESCRIBE
class Last : public Popup {
    DESCRIBE(Last, Popup, _level)
};
COMPONENT(Last);
#elif CASE == 12 // An operation that data files call takes one argument at most
class Last : public Component {
    void Move(int x, int y);
    DESCRIBE(Last, Component, Move)
};
COMPONENT(Last);
#elif CASE == 13 // This record has no DESCRIBE_RECORD of its own
class Last : public Component {
    Derived _record;
    DESCRIBE(Last, Component, _record)
};
COMPONENT(Last);
#elif CASE == 14 // Routines take their parameters by value
void Use(int n)
{
    const auto routine = [n]() -> Routine { co_await Seconds(float(n)); };
    (void)routine();
}
#elif CASE == 15 // Routines take their parameters by value
Routine Show(const std::string& text)
{
    co_await Until([&text] { return text.empty(); });
}
#elif CASE == 16 // Routines take their parameters by value
Answer<int> Ask(int first, std::string_view text)
{
    co_await NextFrame();
    co_return first + int(text.size());
}
#elif CASE == 17 // Capture this, a Ref or a number
Routine Show(std::string text)
{
    co_await Until([text] { return text.empty(); });
}
#endif
