#pragma once
#include "backend/tests/at_school.h"
#include "engine/scene/data.h"
#include "engine/scene/log.h"
#include "engine/scene/world.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "shell/screens/ui_manager.h"

/// Base of tests that show popups or other screens with the UIManager. Each test also has its own school server.
class OnScreen : public AtSchool {
protected:
    OnScreen()
    {
        _screens = Copy(*Packed("Prefabs/UIManager"), nullptr).Get<UIManager>();
        _client->Owner().SurviveScenes();
    }
    ~OnScreen() override
    {
        _screens->Destroy();
        Run(0.02f);
        EXPECT_EQ(ErrorCount(), _errorsExpected) << "errors in the log";
    }

    /// Returns the button or text with this name. If there are several, returns the one in the frontmost screen. The
    /// test fails if there is none.
    Object* InFront(std::string_view name) const
    {
        for (size_t i = _screens->Owner().ChildCount(); i-- > 0;)
            for (const auto* graphic : _screens->Owner().Child(i).GetAllBelow<Graphic>())
                if (graphic->Owner().NameText() == name)
                    return &graphic->Owner();
        ADD_FAILURE() << "nothing is called " << name;
        return nullptr;
    }
    void Tap(std::string_view name) const
    {
        if (Object* button = InFront(name))
            button->Get<Button>()->Click();
    }
    std::string Says(std::string_view name) const
    {
        const Object* text = InFront(name);
        return text ? std::string(text->Get<Text>()->Written()) : "";
    }
    template <class T>
    size_t Count() const
    {
        return _screens->Owner().GetAllBelow<T>().size();
    }

    Ref<UIManager> _screens;
    int _errorsExpected = ErrorCount(); // increase this in a test that causes errors
};
