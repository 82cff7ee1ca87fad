#include "engine/ui/lists/drop_down.h"
#include "engine/draw/shape.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/groups.h"
#include "engine/ui/image.h"
#include "engine/ui/lists/scroll_view.h"
#include "engine/ui/mask.h"
#include "engine/ui/toggle.h"
#include <algorithm>

namespace engine {

COMPONENT(DropDown);

// ---- the value ----

void DropDown::OnEnable()
{
    Control::OnEnable();
    Change(_chosen);
}
void DropDown::OnDisable()
{
    Close();
    Control::OnDisable();
}

bool DropDown::Change(int chosen)
{
    chosen = std::clamp(chosen, _choices.empty() ? -1 : 0, int(_choices.size()) - 1);
    const bool isNew = chosen != _chosen;
    _chosen = chosen;
    ShowChosen();
    return isNew;
}
void DropDown::SetSilently(int chosen) { Change(chosen); }
void DropDown::Set(int chosen)
{
    if (Change(chosen))
        _changed.Raise(_chosen);
}
void DropDown::SetChoices(std::vector<Choice> choices)
{
    Close();
    _choices = std::move(choices);
    Set(_chosen);
}
void DropDown::AddChoice(std::string_view text)
{
    std::vector<Choice> choices = _choices;
    choices.push_back({std::string(text), {}});
    SetChoices(std::move(choices));
}

static void Fill(const Choice& choice, Text* text, Image* image)
{
    if (text)
        text->SetText(choice._text);
    if (!image)
        return;
    image->SetPicture(choice._picture);
    image->SetShown(choice._picture._file != Name());
}
void DropDown::ShowChosen()
{
    Fill(_chosen >= 0 ? _choices.at(size_t(_chosen)) : Choice{}, _caption.Get(), _captionPicture.Get());
}

// ---- the list ----

template <class T>
static T* FirstBelow(const Object& object)
{
    for (size_t i = 0; i < object.ChildCount(); ++i) {
        const Object& child = object.Child(i);
        if (T* found = child.Get<T>())
            return found;
        if (T* found = FirstBelow<T>(child))
            return found;
    }
    return nullptr;
}
static Object* FindBelow(const Object& object, std::string_view name)
{
    for (size_t i = 0; i < object.ChildCount(); ++i) {
        Object& child = object.Child(i);
        if (child.NameText() == name)
            return &child;
        if (Object* found = FindBelow(child, name))
            return found;
    }
    return nullptr;
}

Object* DropDown::FillList(Object& list)
{
    Object* item = FindBelow(list, "Item");
    if (!item)
        return nullptr;
    Object* chosen = nullptr;
    for (int i = 0; i < int(_choices.size()); ++i) {
        Object& entry = Copy(*item, item->Parent());
        Fill(_choices[i], FirstBelow<Text>(entry), FirstBelow<Image>(entry));
        entry.Show();
        chosen = i == _chosen ? &entry : chosen;
        if (auto toggle = entry.Get<Toggle>())
            toggle->SetSilently(i == _chosen);
        Button* button = entry.Get<Button>();
        if (!button)
            button = &entry.Add<Button>();
        button->_click.Add(this, [this, i] {
            Close();
            Set(i);
        });
    }
    item->Hide();
    return chosen;
}

/// Moves the list inside the canvas and returns it. If the list is too long, it is put into a window in which it
/// scrolls, and the window is returned.
static Object& FitOnto(const Object& canvas, Object& list, const Object* chosen)
{
    constexpr float Margin = 40;
    LayoutGroup::LayOutNow(list);
    Object& parent = *list.Parent();
    const Rectangle all = canvas.LocalRect(), own = list.LocalRect();
    const float lowest = parent.ToLocal(canvas.ToWorld({0, all._y + Margin, 0}))._y;
    const float highest = parent.ToLocal(canvas.ToWorld({0, all._y + all._height - Margin, 0}))._y;
    const float height = std::min(own._height, highest - lowest), top = list.Position()._y + own._y + own._height;
    const float newTop = std::min(std::max(top, lowest + height), highest);
    list.SetPosition(list.Position() + Point3{0, newTop - top, 0});
    if (height == own._height || list.GetBelow<ScrollView>())
        return list;

    Object& window = Make("Window", &parent);
    window.SetRect({{0.5f, 0.5f}, {0.5f, 0.5f}, {0, 1}, {}, {own._width, height}});
    window.SetPosition({list.Position()._x + own._x, newTop, 0});
    const Shape* card = list.Get<Shape>();
    auto& behind = window.Add<Shape>(); // has a shadow, because the mask cuts off the list's own shadow
    Object& view = Make("View", &window);
    view.SetRect({});
    auto& mask = view.Add<Mask>();
    if (card) {
        behind.SetColour(card->_colour);
        behind._shadow = card->_shadow;
        behind._radius = mask._corner = card->_radius;
    }
    list.SetParent(&view, Keep::Local);
    list.SetRect({{0, 1}, {1, 1}, {0.5f, 1}, {}, {0, own._height}});
    auto& scroll = window.Add<ScrollView>();
    scroll._content = &list;
    if (chosen)
        scroll.CentreOn(*chosen);
    return window;
}

/// Gives the object an order of its own, over all present canvases.
static void Lift(Object& object, int by)
{
    int highest = 0;
    for (const Canvas& canvas : All<Canvas>())
        highest = std::max(highest, canvas.GetOrder());
    auto canvas = object.Get<Canvas>();
    (canvas ? *canvas : object.Add<Canvas>()).SetOrder(highest + by);
}

void DropDown::Open()
{
    const Canvas* canvas = Canvas::Of(Owner());
    if (_open || !_list || !canvas || !IsUsable())
        return;
    Object& beside = Make("Beside", &canvas->Owner());
    beside.SetRect({});
    beside.Add<Shape>().SetOpacity(0);
    beside.Add<Button>()._click.Add(this, [this] { Close(); });
    Lift(beside, 1);
    _beside = &beside;

    Object& list = Copy(*_list, _list->Parent());
    const Object* chosen = FillList(list);
    list.Show();
    _open = &FitOnto(canvas->Owner(), list, chosen);
    Lift(*_open, 1);
}
void DropDown::Close()
{
    for (const Ref<Object>& part : {_open, _beside})
        if (part)
            part->Destroy();
}

void DropDown::HearClick(const PointerEvent&)
{
    if (IsUsable())
        IsOpen() ? Close() : Open();
}
bool DropDown::HearBack()
{
    const bool wasOpen = IsOpen();
    Close();
    return wasOpen;
}

}
