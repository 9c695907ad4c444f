#pragma once
#include "BoosterButton.h"
#include "IInGameBoosterPanelComponent.h"
#include "engine/node/template_path.h"

class BoosterPanelSimplePositionAnimation;
struct ILevelPlayStateReader;

class BoosterPanel : public Component, public IInGameBoosterPanelComponent {
public:
    void Members(MemberList& m) override;
    void Initialize(const ILevelSessionData& data) override;
    void OnUpdate() override;

    BoosterConfirmationOverlayContainer& ConfirmationOverlayContainer() override {
        return *confirmationOverlayContainer_;
    }
    void UpdateButtons() override;
    void SetupBoosterButtons(std::vector<IBoosterDefinition*> boosters,
                             IBoosterUtility& boosterUtility,
                             IBoosterStateInfo& boosterStateInfo) override;
    void DetachFromBoard() override;
    bool CanUseBoosters() const override;

private:
    void AddButton(IBoosterDefinition& booster);

    Ref<Node> activationPivot_, panel_, selectedBoosterButtonPivot_;
    TemplatePath boosterButton_;
    Ref<BoosterPanelSimplePositionAnimation> boosterPanelSimplePositionAnimation_;
    Ref<BoosterConfirmationOverlayContainer> confirmationOverlayContainer_;

    std::vector<Ref<BoosterButton>> buttons_;
    std::vector<Connection> clicks_;
    // Null while there's no board.
    const ILevelPlayStateReader* playStateReader_ = nullptr;
    IBoosterUtility* boosterUtility_ = nullptr;
    IBoosterStateInfo* boosterStateInfo_ = nullptr;
    bool buttonStateDirty_ = false;
    Connection availabilityChanged_;
};
