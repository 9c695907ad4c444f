// Marks the current choice, on the button of a variation or on the one for "nothing".
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"

#include <map>

struct ICustomizationModel;

class CustomizationSelectionWidget : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;

    Event<> CustomizableIdChanged, VariationIdChanged;

    const std::string& CustomizableId() const { return customizableId_; }
    void SetCustomizableId(std::string id);
    const std::string& VariationId() const { return variationId_; }  // empty for "nothing"
    void SetVariationId(std::string id);
    void Show(bool isSelected);

private:
    Ref<Node> selectedPivot_, deselectedPivot_;
    Ref<Node> content_;  // moves to the pivot for the current state; may be null
    std::string customizableId_, variationId_;
};

class CustomizationSelectionWidgetController
    : ComponentLifecycleHandler<CustomizationSelectionWidget> {
public:
    explicit CustomizationSelectionWidgetController(ICustomizationModel& customizationModel)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          customizationModel_(customizationModel) {}

private:
    struct Connections {
        Connection customizableId, variationId;
    };
    void InitializeComponent(CustomizationSelectionWidget& widget) override;
    void TeardownComponent(CustomizationSelectionWidget& widget) override;
    void Refresh(CustomizationSelectionWidget& widget) const;

    ICustomizationModel& customizationModel_;
    std::map<CustomizationSelectionWidget*, Connections> widgets_;
    Connection variationChanged_;  // connected while there are widgets
};
