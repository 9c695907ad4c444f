// A button next to something in the place. It lets the player choose how that looks.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"
#include "story/customization/core/ICustomizableVisualizer.h"

#include <map>

class CustomizableAttentionWidget;
class CustomizableIcon;
struct IChooseCustomizationFlowFactory;
struct ICustomizablesRegistry;
struct IFlowStack;

class CustomizableButton final : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // templates call "InvokeButtonClicked"

    Event<CustomizableButton&> ButtonClicked;
    std::string CustomizableId;
    ::CustomizableType CustomizableType = ::CustomizableType::Primary;

    CustomizableIcon& Icon() const { return *icon_; }
    Node& RotationPivot() const { return *rotationPivot_; }
    CustomizableAttentionWidget* AttentionWidget() const {  // may be null
        return customizableAttentionWidget_.Get();
    }
    void SetActive(bool isActive);  // switches its contents on or off, not its own node

private:
    Ref<Node> activePivot_, rotationPivot_;
    Ref<CustomizableIcon> icon_;
    Ref<CustomizableAttentionWidget> customizableAttentionWidget_;
};

// Opens the screen for choosing when a button is tapped.
class CustomizableButtonController : ComponentLifecycleHandler<CustomizableButton> {
public:
    CustomizableButtonController(IFlowStack& flowStack,
                                 IChooseCustomizationFlowFactory& flowFactory,
                                 const ICustomizablesRegistry& customizablesRegistry)
        : ComponentLifecycleHandler(InitializationTiming::EnableDisable),
          flowStack_(flowStack),
          flowFactory_(flowFactory),
          customizablesRegistry_(customizablesRegistry) {}

private:
    void InitializeComponent(CustomizableButton& button) override;
    void TeardownComponent(CustomizableButton& button) override { clicked_.erase(&button); }
    void OpenChoice(const std::string& customizableId) const;

    IFlowStack& flowStack_;
    IChooseCustomizationFlowFactory& flowFactory_;
    const ICustomizablesRegistry& customizablesRegistry_;
    std::map<const CustomizableButton*, Connection> clicked_;
};
