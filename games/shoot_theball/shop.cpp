#include "games/shoot_theball/shop.h"
#include "engine/motion/tween.h"
#include "engine/ui/button.h"
#include "shell/language/localized_text.h"

namespace shoot_theball {

COMPONENT(CustomizeDataSetSetting);
COMPONENT(CustomizeNode_UI);
COMPONENT(CustomizeDataSetManager);

const CustomizeNode* CustomizeDataSetSetting::Item(LookKind kind, int index) const
{
    const auto& items = kind == LookKind::Ball      ? _ballSprites
                        : kind == LookKind::Brusher ? _brushSprites
                                                    : _brushMaterials;
    return index >= 0 && index < int(items.size()) ? &items[size_t(index)] : nullptr;
}

int CustomizeDataSetSetting::FirstUnlocked(LookKind kind) const
{
    for (int index = 0; const CustomizeNode* item = Item(kind, index); ++index)
        if (item->_enable && !item->_isLock)
            return index;
    return CustomizePlayerData::NoIndex;
}

void CustomizeNode_UI::ShowItem(const CustomizeNode& item, Mode mode)
{
    constexpr std::string_view Labels[] = {"KEY_LOOK_BUY", "KEY_LOOK_SELECTED", "KEY_LOOK_SELECT"};
    _image->SetPicture(item._image);
    _buttonText->SetText(Localized(Labels[mode]));
    _face->SetTint(_colours.at(mode));
    _costText->SetNumber(item._cost);
    _costText->SetShown(mode == Buyable);
    Get<Button>()->SetUsable(mode != Selected);
}

void CustomizeNode_UI::OnClick()
{
    Tween::Punch(_image->Owner(), 0.25f);
    Owner().GetAbove<CustomizeDataSetManager>()->Choose(_kind, _index);
}

void CustomizeDataSetManager::OnCreate()
{
    _owned.Load();
    if (_chosen.Load())
        return;
    for (const LookKind kind : LookKinds)
        _chosen[kind] = _customizeDataSetSetting->FirstUnlocked(kind);
    if (!_chosen.dataIsValid())
        for (const LookKind kind : LookKinds)
            _chosen[kind] = _owned.Of(kind).empty() ? CustomizePlayerData::NoIndex : _owned.Of(kind).front();
    _chosen.Save();
}

bool CustomizeDataSetManager::IsForSale(LookKind kind, int index)
{
    return Maybe(_customizeDataSetSetting->Item(kind, index))->_isLock && !_owned.Has(kind, index);
}

void CustomizeDataSetManager::ShowCells()
{
    using enum CustomizeNode_UI::Mode;
    for (CustomizeNode_UI* cell : Owner().GetAllBelow<CustomizeNode_UI>()) {
        const CustomizeNode* item = _customizeDataSetSetting->Item(cell->_kind, cell->_index);
        if (!item || !cell->IsOn() || (cell->_kind == LookKind::Brusher && !item->_enable))
            cell->Hide();
        else if (IsForSale(cell->_kind, cell->_index))
            cell->ShowItem(*item, Buyable);
        else
            cell->ShowItem(*item, cell->_index == _chosen[cell->_kind] ? Selected : Selectable);
    }
}

void CustomizeDataSetManager::Choose(LookKind kind, int index)
{
    if (IsForSale(kind, index)) {
        const CustomizeNode& item = *Maybe(_customizeDataSetSetting->Item(kind, index));
        if (!item._enable || !_coinManager->Buy(item._cost))
            return;
        _owned.Of(kind).push_back(index);
        _owned.Save();
    }
    _chosen[kind] = index;
    _chosen.Save();
    ShowCells();
}

}
