#include "PreGameBoosterPanel.h"

#include "IBoosterModel.h"
#include "PreGameBoosterButton.h"
#include "engine/assets/asset_loader.h"
#include "engine/canvas/text.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "ui/views/effects/UIFadeUtility.h"

#include <algorithm>

void PreGameBoosterPanel::Members(MemberList& m) {
    m("boosterButton", boosterButton_);
    m("panel", panel_);
    m("selectedBoosterButtonPivot", selectedBoosterButtonPivot_);
    m("selectionTextPivot", selectionTextPivot_);
    m("selectText", selectText_);
    m("boosterText", boosterText_);
    m("textInDuration", textInDuration_);
    m("selectionTextPivotY", selectionTextPivotY_);
    m("fadeCurve", fadeCurve_);
    m("dropDownTextCurve", dropDownTextCurve_);
    m("delayAnimateActiveBoosters", delayAnimateActiveBoosters_);
    m("hintText", hintText_);
    m("glow", glow_);
    m("durationPerIteration", durationPerIteration_);
    m("iterations", iterations_);
    m("glowCurve", glowCurve_);
}

void PreGameBoosterPanel::Actions(ActionList& a) {
    a("InvokeConfirm", [this] { ConfirmationClicked.Raise(); });
}

void PreGameBoosterPanel::SetupBoosterButtons(const std::vector<IBoosterDefinition*>& boosters) {
    for (const IBoosterDefinition* const booster : boosters) {
        auto& button = Assets::Create<PreGameBoosterButton>(boosterButton_, *panel_);
        button.Owner().name = "PreGameBoosterButton" + booster->MetaData().id;
        button.Initialize(*booster);
        clicks_.push_back(button.OnClick.Connect(
            [this](const std::string& id) { BoosterButtonClicked.Raise(id); }));
        buttons_.emplace_back(button);
    }
}

PreGameBoosterButton* PreGameBoosterPanel::GetButton(std::string_view boosterId) const {
    const auto found = std::ranges::find_if(
        buttons_, [&](const auto& button) { return button && button->BoosterId() == boosterId; });
    return found == buttons_.end() ? nullptr : found->Get();
}

// ---------------------------------------------------------------- the entrance
void PreGameBoosterPanel::SetToPreActiveStateAnimation() {
    for (const auto& button : buttons_) button->SetToPreActiveStateAnimation();
}

Routine PreGameBoosterPanel::AnimateActiveButtonsIn() { return AnimateIn(*this); }

Routine PreGameBoosterPanel::AnimateIn(Ref<PreGameBoosterPanel> panel) {
    panel->Enable(true);
    panel->selectText_->colour.a = panel->boosterText_->colour.a = 0;
    co_yield FiberHelper::Wait(panel->delayAnimateActiveBoosters_);
    if (!panel) co_return;
    std::vector<Routine> entrances;
    for (const auto& button : panel->buttons_)
        entrances.push_back(button->AnimateActiveStateIn(float(entrances.size())));
    co_yield FiberHelper::RunParallel(std::move(entrances));
    if (panel)
        co_yield FiberHelper::RunParallel({panel->FadeTextIn(*panel->selectText_),
                                           panel->FadeTextIn(*panel->boosterText_),
                                           panel->AnimateCaption()});
}

Routine PreGameBoosterPanel::FadeTextIn(Text& text) const {
    return UIFadeUtility::FadeAlpha(text, 0, 1, textInDuration_, fadeCurve_);
}

Routine PreGameBoosterPanel::AnimateCaption() const {
    return FiberAnimation::Animate(
        textInDuration_, dropDownTextCurve_,
        [caption = selectionTextPivot_, end = selectionTextPivot_->position,
         height = selectionTextPivotY_](float part) {
            if (caption) caption->position = end + Vector3{0, height * (1 - part), 0};
        });
}

Routine PreGameBoosterPanel::HighlightPanel() {
    std::vector<Routine> glows;
    for (int i = 0; i < iterations_; ++i)
        glows.push_back(UIFadeUtility::FadeAlpha(glow_, 0, 1, durationPerIteration_, glowCurve_));
    return FiberHelper::RunSerial(std::move(glows));
}
