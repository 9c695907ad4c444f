// Components of screens that depend on how far the player has come. Their nodes have a
// LifecycleBroadcaster.
#pragma once
#include "IEndOfContentLevels.h"
#include "IMainProgressionModel.h"
#include "boot/lifecycle/ComponentInjector.h"
#include "engine/node/node.h"
#include "foundation/records/members.h"

// For components that want to know it: see ComponentInjector.
struct IInjectMainProgression {
    virtual ~IInjectMainProgression() = default;
    virtual void Inject(IMainProgressionModel& mainProgression) = 0;
};

// Its pivot is only there for players who have won more levels than this.
class MainProgressionDisabler : public Component {
public:
    void Members(MemberList& m) override {
        m("levelIndexToDisableOn", levelIndexToDisableOn);
        m("pivotToDisable", pivotToDisable);
    }
    int levelIndexToDisableOn = 0;
    Ref<Node> pivotToDisable;
};

// Once, when it is created.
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
