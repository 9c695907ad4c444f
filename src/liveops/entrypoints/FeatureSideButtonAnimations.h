// Plays the animations of the side buttons when the main screen asks for them.
#pragma once
#include "IFeatureSideButtonAnimator.h"
#include "foundation/fibers/fiber.h"
#include "foundation/flows/running_work.h"

class MemberList;
template <class T> struct IConfigGetter;

struct FeatureSideButtonAnimationsConfig {
    // Off unless the configuration turns it on.
    bool Enabled = false;
    void Members(MemberList& m);
};

// Holds plain pointers and owns none of the animators, so each must unregister before it's
// destroyed.
class FeatureSideButtonAnimatorRegistry : public IFeatureSideButtonAnimatorRegistry {
public:
    void Register(IFeatureSideButtonAnimator& animator) override;
    void Unregister(IFeatureSideButtonAnimator& animator) override;

    using Animators = std::vector<IFeatureSideButtonAnimator*>;
    const Animators& RegisteredAnimators() const { return animators_; }
    bool IsRegistered(const IFeatureSideButtonAnimator& animator) const;

    // The left column from top to bottom, then the right one.
    Animators Sorted() const;

private:
    Animators animators_;
};

// Needs two steps: the prepare event has to arrive before Run, which otherwise returns without
// playing. Both the registry and the configuration are kept by reference and must outlive it.
class FeatureSideButtonAnimationsInvoker : public IFeatureSideButtonAnimationsInvoker {
public:
    FeatureSideButtonAnimationsInvoker(const FeatureSideButtonAnimatorRegistry& registry,
                                       IFeatureSideButtonAnimatorEvents& events,
                                       IConfigGetter<FeatureSideButtonAnimationsConfig>& config);

    Routine Run() override;
    bool IsRunning() const { return !fiber_.IsTerminated(); }

private:
    void Interrupt();
    Routine PlayAll();
    bool ShouldRunAnimator(const IFeatureSideButtonAnimator& animator) const;

    const FeatureSideButtonAnimatorRegistry& registry_;
    IConfigGetter<FeatureSideButtonAnimationsConfig>& config_;
    // Set by the prepare event and cleared by the next Run. An interruption leaves it as it is.
    bool waitingToRun_ = false;
    Connection prepare_, interrupt_;
    Fiber fiber_;
    // Declared after the fiber, so it's destroyed first, before the fiber that its callback asks
    // about.
    const std::shared_ptr<void> work_ =
        RunningWork::Add("side buttons", [this] { return IsRunning(); });
};

class FeatureSideButtonAnimationsSystem {
public:
    FeatureSideButtonAnimationsSystem(IFeatureSideButtonAnimatorEvents& events,
                                      IConfigGetter<FeatureSideButtonAnimationsConfig>& config)
        : animationsInvoker(animatorRegistry, events, config) {}

    // Must stay above the invoker, which keeps a reference to it: members are built from top to
    // bottom and destroyed in reverse.
    FeatureSideButtonAnimatorRegistry animatorRegistry;
    FeatureSideButtonAnimationsInvoker animationsInvoker;
};
