#pragma once
#include "activities/page/common/shell/activity_page.h"
#include "engine/draw/texture.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

namespace engine {
class Animator;
class Image;
class Text;
}

namespace numbers {

/// Base of pages with a sum or difference, and a mouth that says the result.
class TaskPage : public ActivityPage {
public:
    void ShowTask(std::string_view first, Picture operation, std::string_view second);

protected:
    Routine SayNumber(int number);
    Routine SayResult(int result); // ends when the celebration begins
    void Refuse();

    Needed<Text> _answer;

private:
    Needed<Text> _paramater1, _paramater2;
    Needed<Image> _operation;
    Ref<Animator> _mouth;
    std::vector<Clip> _ItemSound; // a voice says the numbers, beginning with 1
    Clip _correctSfx;

    DESCRIBE(TaskPage, ActivityPage, _answer, _paramater1, _paramater2, _operation, _mouth, _ItemSound, _correctSfx)
};

}
