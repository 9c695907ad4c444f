// Tells players that the story ends here for now: once after its last task, and whenever they look
// for another one.
#pragma once
#include "foundation/events/event.h"
#include "liveops/placements/IPlacementRunnable.h"
#include "ui/views/stack/GenericView.h"

struct IEndOfStoryContentReader;
struct IEpisodeModel;
struct ILevelFlowStarter;
struct IMainFlowPlacementsInvoker;
struct ITaskEndOfContentEvents;
struct ITaskEvents;
struct IViewPresentation;

class EndOfContentNotificationView : public GenericView {
public:
    static constexpr const char* path = "EndOfContentNotification/EndOfContentNotificationView";
    void Actions(ActionList& a) override {
        a("OnDismissedPressed", [this] { Dismissed.Raise(); });
        a("OnPlayPressed", [this] { PlayClicked.Raise(); });
    }
    Event<> Dismissed, PlayClicked;
};

// If the player goes on to a level, the pop-ups after it wait until they're back.
class EndOfContentNotificationPlacementRunnable final : public IPlacementRunnableCanBreak {
public:
    EndOfContentNotificationPlacementRunnable(IViewPresentation& viewPresentation,
                                              ILevelFlowStarter& levelFlowStarter)
        : viewPresentation_(viewPresentation), levelFlowStarter_(levelFlowStarter) {}

    std::string ID() const override { return "EndOfContentNotification"; }
    void SetShouldShowNotification() { shouldShowNotification_ = true; }
    Routine Run(IPlacementViewMediator& placementViewMediator,
                EnumeratorResult<bool> breakFlow) override;

private:
    IViewPresentation& viewPresentation_;
    ILevelFlowStarter& levelFlowStarter_;
    bool shouldShowNotification_ = false;  // from the last task until the player answers
};

class EndOfContentNotificationSystem {
public:
    EndOfContentNotificationSystem(IEndOfStoryContentReader& endOfStoryContentReader,
                                   ITaskEvents& taskEvents,
                                   IPlacementRunnableRegistry& placementRunnableRegistry,
                                   IViewPresentation& viewPresentation,
                                   ITaskEndOfContentEvents& endOfContentEvents,
                                   IEpisodeModel& episodeModel, ILevelFlowStarter& levelFlowStarter,
                                   IMainFlowPlacementsInvoker& placementsInvoker);

private:
    EndOfContentNotificationPlacementRunnable runnable_;
    const Connection taskCompleted_, endOfContentClicked_;
};
