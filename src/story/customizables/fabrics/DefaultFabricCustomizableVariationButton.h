// The button for no fabric. It shows the person's clothes as they were made.
#pragma once
#include "IFabricDatabase.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "story/customization/choosing/ICustomizableVariationButtonFactory.h"

class CustomizationSelectionWidget;
class TextureWidget;
struct ICustomizationModel;

class DefaultFabricCustomizableVariationButton final : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;

    // Also raised if the same id is set again.
    Event<DefaultFabricCustomizableVariationButton&> CustomizableIdChanged;

    const std::string& CustomizableId() const;  // of the fabric: "WrennaTorso_material"
    void SetCustomizableId(const std::string& id);
    const std::string& MainCustomizableId() const { return mainCustomizableId_; }  // "WrennaTorso"
    TextureWidget& Icon() const { return *icon_; }

private:
    Ref<CustomizationSelectionWidget> selection_;
    Ref<TextureWidget> icon_;
    std::string mainCustomizableId_;
};

// Updates the buttons when the person's clothes change.
class DefaultFabricCustomizableVariationButtonController
    : ComponentLifecycleHandler<DefaultFabricCustomizableVariationButton> {
public:
    explicit DefaultFabricCustomizableVariationButtonController(
        ICustomizationModel& customizationModel)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          customizationModel_(customizationModel) {}

private:
    using Button = DefaultFabricCustomizableVariationButton;
    void InitializeComponent(Button& button) override;
    void TeardownComponent(Button& button) override;
    void UpdateButton(const Button& button) const;

    ICustomizationModel& customizationModel_;
    std::vector<std::pair<Button*, Connection>> buttons_;
    Connection variationChanged_;  // connected while there are buttons
};

class FabricCustomizableVariationButtonFactory final : public ICustomizableVariationButtonFactory {
public:
    int Order() const override { return 100; }
    std::unique_ptr<Node> TryCreateButton(const SharedCustomizable& customizable,
                                          const SharedVariation& variation) override;
};
