#include "templates/tracing/numbers/number_shape.h"
#include "backend/services/student_service.h"
#include "engine/motion/animator.h"
#include "engine/storage/settings.h"
#include "templates/tracing/numbers/common_util.h"
#include <algorithm>

namespace tracing {

COMPONENT(NumberShape);
COMPONENT(ShapesManager);
COMPONENT(AudioSources);

/// "-1-2" of "Path-1-2"
static std::string EndsOf(const Path& path)
{
    return std::string(path.Owner().NameText().substr(std::string_view("Path").size()));
}

void NumberShape::OnStart()
{
    ShowPathNumbers(0);
    EnableTracingHandIn(0.2f);
}

void NumberShape::Spell()
{
    if (Speaker* speaker = AudioSources::Effects(); speaker && clip)
        speaker->PlayClip(clip);
}

std::string NumberShape::GetTitle() const { return std::string(CommonUtil::NamePiece(Owner(), 0)); }

int NumberShape::GetCurrentPathIndex() const
{
    const auto open = std::ranges::find_if(paths, [](const Ref<Path>& path) { return !path->completed; });
    return open == paths.end() ? -1 : int(open - paths.begin());
}

bool NumberShape::IsCurrentPath(const Path* path) const
{
    const auto place = std::ranges::find(paths, path, &Ref<Path>::Get);
    const auto isDone = [](const Ref<Path>& earlier) { return earlier->completed; };
    return path && (place == paths.end() || std::all_of(paths.begin(), place, isDone));
}

void NumberShape::ShowPathNumbers(int index)
{
    for (size_t i = 0; i < paths.size(); ++i)
        paths[i]->SetNumbersStatus(int(i) == index);
}

void NumberShape::EnableTracingHand()
{
    const int index = GetCurrentPathIndex();
    if (index < 0)
        return;
    Get<Animator>()->SetTrigger(Name(GetTitle() + EndsOf(*paths.at(size_t(index)))));
    ShowTracingHand(true);
}

void NumberShape::EnableTracingHandIn(float seconds)
{
    StopAll();
    After(seconds, [this] { EnableTracingHand(); });
}

void NumberShape::DisableTracingHand()
{
    StopAll();
    ShowTracingHand(false);
}

void NumberShape::ShowTracingHand(bool isShown) const
{
    if (Object* hand = Find("TracingHand"))
        hand->SetShown(isShown);
}

void ShapesManager::FindMistakes(std::vector<std::string>& mistakes) const
{
    for (const Ref<Object>& numeral : shapes)
        if (numeral && !numeral->Get<NumberShape>())
            mistakes.push_back("shapes: " + std::string(numeral->NameText()) + " has no NumberShape");
}

// ---- sound ----

Speaker* AudioSources::Effects()
{
    return instance() && instance()->audioSources.size() > 1 ? instance()->audioSources.at(1).Get() : nullptr;
}

void AudioSources::PlayEffect(Clip clip)
{
    if (const Speaker* effects = Effects())
        CommonUtil::PlayOneShotClipAt(clip, effects->Volume());
}

// ---- what is saved for each child ----

static std::string KeyOf(int id, const std::string& what)
{
    const auto& child = School()._currentStudent;
    return std::to_string(child ? child->_studentId : 0) + "_Shape-" + std::to_string(id) + "-" + what;
}
static std::string KeyOf(int id, const Path& path) { return KeyOf(id, "Path" + EndsOf(path)); }

int DataManager::GetShapeStars(int id)
{
    const int stars = Settings::GetInt(KeyOf(id, "Stars"));
    return stars >= 0 && stars <= 3 ? stars : 0;
}

void DataManager::SaveShapeStars(int id, int stars) { Settings::Set(KeyOf(id, "Stars"), stars); }
void DataManager::SaveShapeLockedStatus(int id, bool isLocked) { Settings::Set(KeyOf(id, "isLocked"), int(isLocked)); }
bool DataManager::HasShapePathColor(int id, const Path& path) { return Settings::Has(KeyOf(id, path)); }

Colour DataManager::GetShapePathColor(int id, const Path& path)
{
    return CommonUtil::StringRGBAToColor(Settings::GetText(KeyOf(id, path), "1,1,1,1"));
}

void DataManager::SaveShapePathColor(int id, const Path& path, Colour colour)
{
    Settings::Set(KeyOf(id, path), CommonUtil::ColorToStringRGBA(colour));
}

void DataManager::ResetGame()
{
    const ShapesManager* all = ShapesManager::instance();
    for (int id = 1; all && id <= all->Count(); ++id) {
        Settings::Delete(KeyOf(id, "Stars"));
        Settings::Delete(KeyOf(id, "isLocked"));
        for (const Path* path : all->shapes.at(size_t(id - 1))->GetAllBelow<Path>(Hidden::Too))
            Settings::Delete(KeyOf(id, *path));
    }
}

}
