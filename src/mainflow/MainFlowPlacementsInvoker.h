/*
 * Decides when the pop-ups of the main screen run. Callers set the two flags;
 * InvokePlacementsIfReady then runs one placement, provided the main view is on top, and clears
 * both flags once it has finished. An opened link is only noted at first; AllowPendingLinks turns
 * it into a refocus run if nothing else is due. RunAfterPopUps lets an action wait its turn, or
 * calls it at once if no placement can run.
 */
#pragma once
#include "IMainFlowPlacementsInvoker.h"
#include "engine/node/object.h"
#include "foundation/flows/running_work.h"
#include "persistence/device/ActivityManager.h"

struct IFeatureSideButtonAnimatorEvents;
struct IPlacementRunner;
struct ITaskActionRunner;
struct IViewStack;

class MainFlowPlacementsInvoker : public IMainFlowPlacementsInvoker {
public:
    MainFlowPlacementsInvoker(IPlacementRunner& placementRunner, const IViewStack& viewStack,
                              ITaskActionRunner& taskActionRunner,
                              IFeatureSideButtonAnimatorEvents& sideButtonAnimatorEvents)
        : placementRunner_(placementRunner),
          viewStack_(viewStack),
          taskActionRunner_(taskActionRunner),
          sideButtonAnimatorEvents_(sideButtonAnimatorEvents) {}

    bool ShouldRunFull() const override { return shouldRunFull_; }
    void SetShouldRunFull(bool shouldRun) override { shouldRunFull_ = shouldRun; }
    bool ShouldRunRefocus() const override { return shouldRunRefocus_; }
    void SetShouldRunRefocus(bool shouldRun) override { shouldRunRefocus_ = shouldRun; }
    void AllowPendingLinks() override;

    bool ShouldRun() const override { return shouldRunFull_ || shouldRunRefocus_; }
    // ShouldRun says that something is due; this also needs the main view on top, so it's false
    // while another view is there.
    bool CanRun() const override;
    void RunAfterPopUps(std::function<void()> action) override;
    Routine InvokePlacementsIfReady(MainView& mainView,
                                    EnumeratorResult<bool> flowWasBroken) override;

private:
    bool IsPopUpPending() const;  // a placement is running, but has no view yet
    Routine RunPlacement(Ref<MainView> mainView, EnumeratorResult<bool> flowWasBroken);

    IPlacementRunner& placementRunner_;
    const IViewStack& viewStack_;
    ITaskActionRunner& taskActionRunner_;
    IFeatureSideButtonAnimatorEvents& sideButtonAnimatorEvents_;
    // If the first two are both set, the full placement runs and the other counts as done.
    bool shouldRunFull_ = false, shouldRunRefocus_ = false, isLinkPending_ = false;
    const Connection linkArrived_ = ActivityManager::onOpenUrlEvent.Connect(
        [this](std::string_view) { isLinkPending_ = true; });
    const std::shared_ptr<void> work_ =
        RunningWork::Add("pop-ups", [this] { return CanRun() || IsPopUpPending(); });
};
