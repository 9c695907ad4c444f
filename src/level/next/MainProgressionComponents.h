// Components of screens that depend on how far the player has come. Their nodes have a
// LifecycleBroadcaster.
#pragma once
#include "IEndOfContentLevels.h"
#include "IMainProgressionModel.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/node/node.h"

// Derived from by components that want it; they get it when they are created.
struct IInjectMainProgression {
    virtual ~IInjectMainProgression() = default;
    virtual void Inject(IMainProgressionModel& mainProgression) = 0;
};

struct IInjectNextMainLevel {
    virtual ~IInjectNextMainLevel() = default;
    virtual void Inject(IEndOfContentLevels& endOfContentLevels,
                        IMainProgressionModel& mainProgression) = 0;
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

class MainProgressionInjector : ComponentLifecycleHandler<IInjectMainProgression> {
public:
    explicit MainProgressionInjector(IMainProgressionModel& mainProgression)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          mainProgression_(mainProgression) {}

private:
    void InitializeComponent(IInjectMainProgression& component) override {
        component.Inject(mainProgression_);
    }
    IMainProgressionModel& mainProgression_;
};

class NextMainLevelLifecycleHandler : ComponentLifecycleHandler<IInjectNextMainLevel> {
public:
    NextMainLevelLifecycleHandler(IEndOfContentLevels& endOfContentLevels,
                                  IMainProgressionModel& mainProgression)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          endOfContentLevels_(endOfContentLevels),
          mainProgression_(mainProgression) {}

private:
    void InitializeComponent(IInjectNextMainLevel& component) override {
        component.Inject(endOfContentLevels_, mainProgression_);
    }
    IEndOfContentLevels& endOfContentLevels_;
    IMainProgressionModel& mainProgression_;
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
