#pragma once
#include "BoosterButton.h"
#include "IInGameBoosterPanelComponent.h"
#include "engine/node/template_path.h"

class BoosterPanelSimplePositionAnimation;

class BoosterPanel : public Component, public IInGameBoosterPanelComponent {
public:
    void Members(MemberList& m) override;
    void Initialize(const ILevelSessionData&) override {}
    void OnUpdate() override;

    BoosterConfirmationOverlayContainer& ConfirmationOverlayContainer() override {
        return *confirmationOverlayContainer_;
    }
    void UpdateButtons() override;
    void SetupBoosterButtons(std::vector<IBoosterDefinition*> boosters,
                             IBoosterUtility& boosterUtility,
                             IBoosterStateInfo& boosterStateInfo) override;
    void LeaveBoard() override;
    bool IsVisible() const override;

private:
    void AddButton(IBoosterDefinition& booster);

    Ref<Node> activationPivot_, panel_, selectedBoosterButtonPivot_;
    TemplatePath boosterButton_;
    Ref<BoosterPanelSimplePositionAnimation> boosterPanelSimplePositionAnimation_;
    Ref<BoosterConfirmationOverlayContainer> confirmationOverlayContainer_;

    std::vector<Ref<BoosterButton>> buttons_;
    std::vector<Connection> clicks_;
    IBoosterUtility* boosterUtility_ = nullptr;  // both: none without a board
    IBoosterStateInfo* boosterStateInfo_ = nullptr;
    bool buttonStateDirty_ = false;
    Connection availabilityChanged_;
};
