#include "TaskCountWidgets.h"

#include "economy/items/IInventoryService.h"
#include "economy/items/InventoryIdConverter.h"
#include "engine/canvas/text.h"
#include "foundation/fibers/fiber_animation.h"
#include "story/episodes/model/IEpisodeCurrencyGetter.h"
#include "story/tasks/model/IActiveTaskCollection.h"

// ---------------------------------------------------------------- in one place
void ActiveTaskCountWidget::Members(MemberList& m) {
    m("locationId", locationId_);
    m("label", label_);
    m("visualRoot", visualRoot_);
}

void ActiveTaskCountWidget::SetLocationId(std::string locationId) {
    locationId_ = std::move(locationId);
    LocationIdChanged.Raise(*this);
}

void ActiveTaskCountWidget::Show(int count) const {
    visualRoot_->SetActive(count > 0);
    label_->Set(std::to_string(count));
}

ActiveTaskCountWidgetController::ActiveTaskCountWidgetController(
    IActiveTaskCollection& activeTaskCollection)
    : ComponentLifecycleHandler(InitializationTiming::EnableDisable),
      activeTaskCollection_(activeTaskCollection),
      tasksChanged_(activeTaskCollection.Changed.Connect([this] { UpdateAll(); })) {}

void ActiveTaskCountWidgetController::InitializeComponent(ActiveTaskCountWidget& widget) {
    widgets_.push_back({&widget, widget.LocationIdChanged.Connect(
                                     [this](const auto& changed) { UpdateWidget(changed); })});
    UpdateWidget(widget);
}

void ActiveTaskCountWidgetController::TeardownComponent(ActiveTaskCountWidget& widget) {
    std::erase_if(widgets_, [&widget](const Shown& shown) { return shown.widget == &widget; });
}

void ActiveTaskCountWidgetController::UpdateWidget(const ActiveTaskCountWidget& widget) const {
    widget.Show(activeTaskCollection_.CountActiveTasksInLocation(widget.LocationId()));
}

void ActiveTaskCountWidgetController::UpdateAll() const {
    for (const Shown& shown : widgets_) UpdateWidget(*shown.widget);
}

// ---------------------------------------------------------------- affordable ones
void AffordableTaskCountWidget::Members(MemberList& m) {
    m("label", label_);
    m("visualRoot", visualRoot_);
    m("scalePulseRoot", scalePulseRoot_);
    m("pulseMode", pulseMode_);
    m("scalePulseAnimation", scalePulseAnimation_, "A factor for its scale");
}

void AffordableTaskCountWidget::OnDestroyed() {
    ComponentLifecycleBroadcaster::OnDestroyed();
    StopScalePulse();
}

void AffordableTaskCountWidget::Show(int count) {
    const bool forTasks = pulseMode_ == PulseMode::PulseWhenTasksAvailable;
    if (forTasks && visualRoot_ && label_) {
        visualRoot_->SetActive(count > 0);
        label_->Set(std::to_string(count));
    }
    if ((count > 0) == forTasks)
        StartScalePulse();
    else
        StopScalePulse();
}

void AffordableTaskCountWidget::StartScalePulse() {
    if (scalePulseRoot_) scalePulseFiber_.Start(Pulse(scalePulseRoot_, scalePulseAnimation_));
}

Routine AffordableTaskCountWidget::Pulse(Ref<Node> root, Curve scale) {
    const Vector3 atRest = root->scale;
    co_yield OnExit([root, atRest] {
        if (root) root->scale = atRest;
    });
    for (;;)
        co_yield FiberAnimation::Animate(0, scale, [root, atRest](float factor) {
            if (root) root->scale = atRest * factor;
        });
}

void AffordableTaskCountWidgetProviderFactory::Register(
    IAffordableTaskCountWidgetProvider& provider) {
    providers_.push_back(&provider);
    changes_.push_back(provider.Changed.Connect([this] { Changed.Raise(); }));
}

void AffordableTaskCountWidgetProviderFactory::Count(
    AffordableTaskCountWidgetProviderContext& context) const {
    for (const IAffordableTaskCountWidgetProvider* const provider : providers_)
        provider->Count(context);
}

AffordableTaskCountWidgetLifecycleHandler::AffordableTaskCountWidgetLifecycleHandler(
    IActiveTaskCollection& activeTaskCollection, IInventoryService& inventoryService,
    IAffordableTaskCountWidgetProvider& provider,
    const IEpisodeCurrencyGetter& episodeCurrencyGetter)
    : ComponentLifecycleHandler(InitializationTiming::EnableDisable),
      activeTaskCollection_(activeTaskCollection),
      inventoryService_(inventoryService),
      provider_(provider),
      episodeCurrencyGetter_(episodeCurrencyGetter),
      tasksChanged_(activeTaskCollection.Changed.Connect([this] { UpdateAll(); })),
      providerChanged_(provider.Changed.Connect([this] { UpdateAll(); })),
      inventoryChanged_(
          inventoryService.InventoryChanged.Connect([this](const ItemChangeInfo& change) {
              if (change.item == ActiveCurrency()) UpdateAll();
          })) {}

void AffordableTaskCountWidgetLifecycleHandler::InitializeComponent(
    AffordableTaskCountWidget& widget) {
    widgets_.push_back(&widget);
    widget.Show(Count());
}

void AffordableTaskCountWidgetLifecycleHandler::TeardownComponent(
    AffordableTaskCountWidget& widget) {
    std::erase(widgets_, &widget);
}

void AffordableTaskCountWidgetLifecycleHandler::UpdateAll() const {
    const int count = Count();
    for (AffordableTaskCountWidget* const widget : widgets_) widget->Show(count);
}

std::string AffordableTaskCountWidgetLifecycleHandler::ActiveCurrency() const {
    const Episode* const episode = activeTaskCollection_.ActiveEpisode();
    return episode ? InventoryIdConverter::GameItemToInventory(
                         ToText(episodeCurrencyGetter_.GetCurrencyFor(*episode)))
                   : "";
}

int AffordableTaskCountWidgetLifecycleHandler::Count() const {
    AffordableTaskCountWidgetProviderContext others;
    provider_.Count(others);
    const std::string currency = ActiveCurrency();
    return others.amount + (currency.empty() ? 0
                                             : activeTaskCollection_.CountAffordableActiveTasks(
                                                   inventoryService_.GetAmount(currency)));
}
