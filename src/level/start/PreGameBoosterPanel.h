#pragma once
#include "IPreGameBoosterPanelComponent.h"
#include "engine/canvas/image.h"
#include "engine/node/node.h"
#include "engine/node/template_path.h"
#include "foundation/values/curve.h"
#include "level/session/ILevelAttemptViewController.h"

class PreGameBoosterPanel : public Component,
                            public ILevelAttemptViewComponent,
                            public IPreGameBoosterPanelComponent {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Initialize(const ILevelSessionData&) override {}

    Text& HintText() const override { return *hintText_; }
    void Enable(bool enable) override { panel_->SetActive(enable); }
    void SetToPreActiveStateAnimation() override;
    void SetupBoosterButtons(const std::vector<IBoosterDefinition*>& boosters) override;
    void ResetGlow() override { glow_->colour.a = 0; }
    PreGameBoosterButton* GetButton(std::string_view boosterId) const override;
    Routine AnimateActiveButtonsIn() override;
    Routine HighlightPanel() override;

    Event<> ConfirmationClicked;

private:
    static Routine AnimateIn(Ref<PreGameBoosterPanel> panel);
    Routine FadeTextIn(Text& text) const;
    Routine AnimateCaption() const;

    TemplatePath boosterButton_;
    Ref<Node> panel_, selectedBoosterButtonPivot_, selectionTextPivot_;
    Ref<Text> selectText_, boosterText_, hintText_;
    float textInDuration_ = 0, selectionTextPivotY_ = 0, delayAnimateActiveBoosters_ = 0,
          durationPerIteration_ = 0;
    int iterations_ = 0;
    Curve fadeCurve_, dropDownTextCurve_, glowCurve_;
    Ref<Image> glow_;
    std::vector<Ref<PreGameBoosterButton>> buttons_;
    std::vector<Connection> clicks_;
};
