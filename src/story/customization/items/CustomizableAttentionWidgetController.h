// Shows a mark on everything for which the player can choose something new.
#pragma once
#include "foundation/fibers/fiber.h"
#include "story/customization/view/CustomizableAttentionWidget.h"

struct IChoosableCustomizableFactory;
struct ICustomizableButtonVisibilityRegistry;
struct ICustomizablesRegistry;
struct ICustomizationItemsModel;
struct IUserSettings;

// Holds references, so a copy of this struct still points to the same services, and these must
// outlive the controller.
struct CustomizableAttentionServices {
    ICustomizationItemsModel& customizationItemsModel;
    const ICustomizablesRegistry& customizablesRegistry;
    IChoosableCustomizableFactory& choosableCustomizableFactory;
    ICustomizableVisualizerRegistry& customizableVisualizerRegistry;
    const ICustomizableButtonVisibilityRegistry& customizableButtonVisibilityRegistry;
    IUserSettings& userSettings;
};

class CustomizableAttentionWidgetController
    : ComponentLifecycleHandler<CustomizableAttentionWidget> {
public:
    explicit CustomizableAttentionWidgetController(const CustomizableAttentionServices& services);

private:
    struct Mark {
        // Not owned. The address also serves as the key by which TeardownComponent finds the mark.
        CustomizableAttentionWidget* widget;
        Connection customizableIdChanged;
    };
    void InitializeComponent(CustomizableAttentionWidget& widget) override;
    void TeardownComponent(CustomizableAttentionWidget& widget) override;

    void RefreshLater();
    Routine RefreshAll() const;  // one mark per frame, because each check is slow
    void Refresh(const CustomizableAttentionWidget& widget) const;
    bool WidgetNeedsAttention(const CustomizableAttentionWidget& widget) const;
    bool CustomizableIdNeedsAttention(const std::string& id) const;

    // Must stay above the connections: members are initialized in the order of their declaration,
    // and the connections are made from these services.
    const CustomizableAttentionServices services_;
    std::vector<Mark> widgets_;  // only those that are enabled
    const Connection amountChanged_, seenChanged_, visualizersChanged_, synced_;
    // Declared last and therefore destroyed first, before the widgets and services that its
    // routine works with. A new member that RefreshAll uses belongs above it.
    Fiber refreshFiber_;
};
