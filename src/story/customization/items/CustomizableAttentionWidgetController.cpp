/*
 * Keeps the pivot of each enabled widget active as long as something behind it has not been seen
 * yet. Signals about amounts, seen flags, visualizers and synced settings start a fiber that goes
 * through the registered widgets one at a time, while a widget that is enabled or gets another id
 * is checked at once. Each check narrows down from the widget to an id, then to its visualizer,
 * its customizable and that one's variations, until an unseen variation is found or none is left.
 */
#include "CustomizableAttentionWidgetController.h"

#include "ICustomizationItemsModel.h"
#include "engine/node/node.h"
#include "persistence/settings/IUserSettings.h"
#include "story/customization/choosing/IChoosableCustomizable.h"
#include "story/customization/choosing/ICustomizableButtonVisibility.h"
#include "story/customization/core/ICustomizable.h"
#include "story/customization/core/ICustomizablesRegistry.h"

#include <algorithm>

// The callbacks drop the arguments of their signals and ask for a full pass, since one changed
// item can matter to several widgets, above all to those that stand for a whole type.
CustomizableAttentionWidgetController::CustomizableAttentionWidgetController(
    const CustomizableAttentionServices& services)
    : ComponentLifecycleHandler(InitializationTiming::EnableDisable),
      services_(services),
      amountChanged_(services_.customizationItemsModel.AmountChanged.Connect(
          [this](const std::string&, int, int) { RefreshLater(); })),
      seenChanged_(services_.customizationItemsModel.SeenChanged.Connect(
          [this](const std::string&) { RefreshLater(); })),
      visualizersChanged_(
          services_.customizableVisualizerRegistry.Changed.Connect([this] { RefreshLater(); })),
      synced_(services_.userSettings.SettingsSynced.Connect([this] { RefreshLater(); })) {}

void CustomizableAttentionWidgetController::InitializeComponent(
    CustomizableAttentionWidget& widget) {
    // The address is kept until TeardownComponent and is dereferenced by RefreshAll, so a widget
    // must be torn down before it's destroyed.
    widgets_.push_back({&widget, widget.CustomizableIdChanged.Connect(
                                     [this](const auto& changed) { Refresh(changed); })});
    Refresh(widget);
}

void CustomizableAttentionWidgetController::TeardownComponent(CustomizableAttentionWidget& widget) {
    std::erase_if(widgets_, [&](const Mark& mark) { return mark.widget == &widget; });
}

// ---------------------------------------------------------------- when something changes
void CustomizableAttentionWidgetController::RefreshLater() { refreshFiber_.Start(RefreshAll()); }

Routine CustomizableAttentionWidgetController::RefreshAll() const {
    co_yield NextStep;
    // Widgets can come and go while the routine is paused. The index is compared with the current
    // size after each pause, whereas an iterator could have become invalid.
    for (std::size_t i = 0; i < widgets_.size(); ++i) {
        Refresh(*widgets_[i].widget);
        co_yield NextStep;
    }
}

void CustomizableAttentionWidgetController::Refresh(
    const CustomizableAttentionWidget& widget) const {
    // Sets both states, so the same call also removes a mark once nothing is new.
    widget.Pivot().SetActive(WidgetNeedsAttention(widget));
}

// ---------------------------------------------------------------- what is new
bool CustomizableAttentionWidgetController::WidgetNeedsAttention(
    const CustomizableAttentionWidget& widget) const {
    // An id on the widget wins over its type. Without one, a single new customizable among all
    // visualizers of the type is enough.
    if (!widget.CustomizableId().empty())
        return CustomizableIdNeedsAttention(widget.CustomizableId());
    return std::ranges::any_of(services_.customizableVisualizerRegistry.IterateAll(),
                               [&](const ICustomizableVisualizer* one) {
                                   // The type is compared first, so the slow check runs just for
                                   // the visualizers that match.
                                   return one->Type() == widget.Type() &&
                                          CustomizableIdNeedsAttention(one->CustomizableId());
                               });
}

bool CustomizableAttentionWidgetController::CustomizableIdNeedsAttention(
    const std::string& id) const {
    const auto* const visualizer = services_.customizableVisualizerRegistry.TryGetVisualizer(id);
    // The null check has to come first, because the visibility question needs the visualizer's
    // type. Something without a visualizer or with a hidden button gets no mark.
    if (!visualizer ||
        !services_.customizableButtonVisibilityRegistry.IsVisible(id, visualizer->Type()))
        return false;
    SharedCustomizable customizable = services_.customizablesRegistry.TryGetCustomizableFromId(id);
    if (!customizable) return false;
    // The object from Create lives until the end of this statement. Its variations have to be
    // searched here, as a reference kept for a later line could dangle.
    return std::ranges::any_of(
        services_.choosableCustomizableFactory.Create(std::move(customizable))->AllVariations(),
        [this](const SharedVariation& variation) {
            return !services_.customizationItemsModel.GetSeen(variation->Id());
        });
}
