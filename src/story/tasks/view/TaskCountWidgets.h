// Counters of tasks: the open ones in one place, and those that the player can pay for.
#pragma once
#include "IAffordableTaskCountWidgetProvider.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/fibers/fiber.h"
#include "foundation/records/members.h"
#include "foundation/values/curve.h"

class Text;
struct IActiveTaskCollection;
struct IEpisodeCurrencyGetter;
struct IInventoryService;

// ---------------------------------------------------------------- in one place
class ActiveTaskCountWidget : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;

    const std::string& LocationId() const { return locationId_; }
    void SetLocationId(std::string locationId);
    void Show(int count) const;

    Event<ActiveTaskCountWidget&> LocationIdChanged;

private:
    std::string locationId_;
    Ref<Text> label_;
    Ref<Node> visualRoot_;  // hidden if the count is 0
};

class ActiveTaskCountWidgetController : ComponentLifecycleHandler<ActiveTaskCountWidget> {
public:
    explicit ActiveTaskCountWidgetController(IActiveTaskCollection& activeTaskCollection);

private:
    void InitializeComponent(ActiveTaskCountWidget& widget) override;
    void TeardownComponent(ActiveTaskCountWidget& widget) override;
    void UpdateWidget(const ActiveTaskCountWidget& widget) const;
    void UpdateAll() const;

    struct Shown {
        ActiveTaskCountWidget* widget;
        Connection locationIdChanged;
    };
    const IActiveTaskCollection& activeTaskCollection_;
    std::vector<Shown> widgets_;
    const Connection tasksChanged_;
};

// ---------------------------------------------------------------- affordable ones
// PulseWhenNoTasksAvailable is for buttons that don't lead to tasks, and shows no number.
NAMED_ENUM(AffordableTaskPulseMode, PulseWhenTasksAvailable, PulseWhenNoTasksAvailable)

class AffordableTaskCountWidget : public ComponentLifecycleBroadcaster {
public:
    using PulseMode = AffordableTaskPulseMode;

    void Members(MemberList& m) override;
    void OnDestroyed() override;

    void Show(int count);
    void StartScalePulse();  // restarts the pulse if it's running
    void StopScalePulse() { scalePulseFiber_.Terminate(); }

private:
    static Routine Pulse(Ref<Node> root, Curve scale);

    Ref<Text> label_;  // this and the two below may be missing
    Ref<Node> visualRoot_;
    Ref<Node> scalePulseRoot_;
    PulseMode pulseMode_ = PulseMode::PulseWhenTasksAvailable;
    Curve scalePulseAnimation_;
    Fiber scalePulseFiber_;
};

class AffordableTaskCountWidgetProviderFactory final
    : public IAffordableTaskCountWidgetProviderFactory,
      public IAffordableTaskCountWidgetProvider {
public:
    void Register(IAffordableTaskCountWidgetProvider& provider) override;
    void Count(AffordableTaskCountWidgetProviderContext& context) const override;

private:
    std::vector<const IAffordableTaskCountWidgetProvider*> providers_;
    std::vector<Connection> changes_;
};

class AffordableTaskCountWidgetLifecycleHandler
    : ComponentLifecycleHandler<AffordableTaskCountWidget> {
public:
    AffordableTaskCountWidgetLifecycleHandler(IActiveTaskCollection& activeTaskCollection,
                                              IInventoryService& inventoryService,
                                              IAffordableTaskCountWidgetProvider& provider,
                                              const IEpisodeCurrencyGetter& episodeCurrencyGetter);

private:
    void InitializeComponent(AffordableTaskCountWidget& widget) override;
    void TeardownComponent(AffordableTaskCountWidget& widget) override;
    void UpdateAll() const;
    int Count() const;
    std::string ActiveCurrency() const;  // its key in the inventory; empty without an episode

    const IActiveTaskCollection& activeTaskCollection_;
    const IInventoryService& inventoryService_;
    const IAffordableTaskCountWidgetProvider& provider_;
    const IEpisodeCurrencyGetter& episodeCurrencyGetter_;
    std::vector<AffordableTaskCountWidget*> widgets_;
    const Connection tasksChanged_, providerChanged_, inventoryChanged_;
};
