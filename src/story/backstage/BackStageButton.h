// The main screen's button that leads backstage. While backstage is locked, a tap shows why.
#pragma once
#include "BackStageUnlockModel.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"

class Text;
struct IMainFlowEvents;
struct IMainFlowPlacementsInvoker;
struct IMainProgressionModel;
struct ISimpleTooltipWidget;

struct IBackStageFlowStarter {
    virtual ~IBackStageFlowStarter() = default;
    virtual void TryStartBackStageFlow() = 0;
};

class BackStageButton final : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // "OnClick"

    void Initialize(IBackStageFlowStarter& flowStarter, const IBackStageUnlockModel& status,
                    IMainFlowPlacementsInvoker& mainFlowPlacementsInvoker);
    void ShowLock() const;
    void ShowToolTip(const BackStageLockStatus& status) const;

private:
    void OnClick();
    void Open() const;

    IBackStageFlowStarter* flowStarter_ = nullptr;
    const IBackStageUnlockModel* status_ = nullptr;
    IMainFlowPlacementsInvoker* mainFlowPlacementsInvoker_ = nullptr;
    Ref<Text> lockedReasonText_;
    Ref<ISimpleTooltipWidget> lockedToolTip_;
    Ref<Node> unlockedState_, lockedState_;
};

class BackStageButtonHandler final : ComponentLifecycleHandler<BackStageButton> {
public:
    BackStageButtonHandler(IBackStageFlowStarter& backStageFlowStarter,
                           const IBackStageUnlockModel& status,
                           const IConfigGetter<BackStageConfiguration>& configGetter,
                           IMainFlowPlacementsInvoker& mainFlowPlacementsInvoker,
                           IMainFlowEvents& mainFlowEvents,
                           IMainProgressionModel& mainProgressionModel);

private:
    void ShowLocks() const;
    void InitializeComponent(BackStageButton& button) override;
    void TeardownComponent(BackStageButton& button) override { std::erase(buttons_, &button); }

    IBackStageFlowStarter& backStageFlowStarter_;
    const IBackStageUnlockModel& status_;
    const IConfigGetter<BackStageConfiguration>& configGetter_;
    IMainFlowPlacementsInvoker& mainFlowPlacementsInvoker_;
    std::vector<const BackStageButton*> buttons_;
    const Connection resumed_, progressChanged_;  // both events may mean that backstage is unlocked
};
