// View components that depend on how far the player has come. Their nodes need a
// LifecycleBroadcaster.
#pragma once
#include "IEndOfContentLevels.h"
#include "IMainProgressionModel.h"
#include "boot/lifecycle/ComponentInjector.h"
#include "engine/node/node.h"
#include "foundation/records/members.h"

// For components that need the player's progress. See ComponentInjector.
struct IInjectMainProgression {
    virtual ~IInjectMainProgression() = default;
    virtual void Inject(IMainProgressionModel& mainProgression) = 0;
};

// Shows its pivot only to players who have won more levels than levelIndexToDisableOn.
class MainProgressionDisabler : public Component {
public:
    void Members(MemberList& m) override {
        m("levelIndexToDisableOn", levelIndexToDisableOn);
        m("pivotToDisable", pivotToDisable);
    }
    int levelIndexToDisableOn = 0;
    Ref<Node> pivotToDisable;
};

// Shows or hides the pivot once, when the component is created.
class MainProgressionDisablerController : ComponentLifecycleHandler<MainProgressionDisabler> {
public:
    explicit MainProgressionDisablerController(IMainProgressionModel& mainProgression)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          mainProgression_(mainProgression) {}

private:
    void InitializeComponent(MainProgressionDisabler& disabler) override {
        disabler.pivotToDisable->SetActive(disabler.levelIndexToDisableOn <
                                           mainProgression_.GetProgress());
    }
    IMainProgressionModel& mainProgression_;
};
