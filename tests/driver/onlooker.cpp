#include "onlooker.h"
#include "engine/draw/graphic.h"
#include "engine/scene/world.h"
#include "engine/text/text.h"
#include "engine/ui/devices/hand.h"
#include <fmt/format.h>

// ---- finding ----

static bool FitsPath(const Object* o, std::string_view path)
{
    for (; o; o = o->Parent()) {
        const std::string_view name = o->NameText();
        if (path == name)
            return true;
        if (!path.ends_with(name) || path[path.size() - name.size() - 1] != '/')
            return false;
        path.remove_suffix(name.size() + 1);
    }
    return false;
}
static void Collect(Object& o, std::string_view path, std::vector<Object*>& found)
{
    if (!o.IsShown())
        return;
    if (FitsPath(&o, path))
        found.push_back(&o);
    for (size_t i = 0; i < o.ChildCount(); ++i)
        Collect(o.Child(i), path, found);
}

Object* Onlooker::Find(std::string_view path)
{
    size_t which = 0;
    std::vector<Object*> found;
    Collect(World::Root(), path, found); // first the whole text, because a name may itself contain a #
    if (const size_t mark = path.rfind('#'); found.empty() && mark != path.npos) {
        which = size_t(std::max(std::atoi(std::string(path.substr(mark + 1)).c_str()), 1)) - 1;
        Collect(World::Root(), path.substr(0, mark), found);
        return which < found.size() ? found[which] : nullptr;
    }
    for (Object* o : found)
        if (Hand::CanReach(*o))
            return o;
    return found.empty() ? nullptr : found.front();
}

std::vector<Object*> Onlooker::Touchable()
{
    std::vector<Object*> found;
    for (Graphic& graphic : All<Graphic>())
        if (graphic._takesTouches && Hand::CanReach(graphic.Owner()))
            found.push_back(&graphic.Owner());
    return found;
}

// ---- describing ----

std::string Onlooker::TextOf(const Object& o)
{
    if (!o.IsShown())
        return {};
    if (const Text* own = o.Get<Text>())
        return std::string(own->Written());
    for (size_t i = 0; i < o.ChildCount(); ++i)
        if (std::string text = TextOf(o.Child(i)); !text.empty())
            return text;
    return {};
}

static void Describe(Object& o, int depth, std::string& tree)
{
    if (!o.IsShown())
        return;
    const Point at = Hand::Middle(o), size = o.Size();
    tree += fmt::format("{:{}}{}  at {:.0f} {:.0f}", "", depth * 2, o.NameText(), at._x, at._y);
    if (o.HasRect())
        tree += fmt::format("  size {:.0f} {:.0f}", size._x, size._y);
    if (const Text* text = o.Get<Text>())
        tree += fmt::format("  \"{}\"", text->Written());
    if (const Graphic* graphic = o.Get<Graphic>(); graphic && graphic->_takesTouches)
        tree += Hand::CanReach(o) ? "  (takes touches)" : "  (covered)";
    tree += '\n';
    for (size_t i = 0; i < o.ChildCount(); ++i)
        Describe(o.Child(i), depth + 1, tree);
}
std::string Onlooker::Tree()
{
    std::string tree;
    for (size_t i = 0; i < World::Root().ChildCount(); ++i)
        Describe(World::Root().Child(i), 0, tree);
    return tree;
}
