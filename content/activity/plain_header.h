#pragma once
#include "content/activity/hud.h"
#include "content/activity/options/question_text.h"

/// A back button and an instruction.
class PlainHeader final : public Component, public IHud {
public:
    BaseHudModel* Model() const override { return _model.get(); }
    void Initialize(std::shared_ptr<BaseHudModel> model) override;
    void Refresh() override;
    void Do(HudCommand command) override { OnDoEvent.Raise(command); }
    void SetInteractivity(bool) override {}
    void Back() { OnHudEvent.Raise(HudEvent::BACK); }

private:
    std::shared_ptr<BaseHudModel> _model;
    Ref<QuestionText> _instruction;

    DESCRIBE(PlainHeader, Component, _instruction, Back)
};
