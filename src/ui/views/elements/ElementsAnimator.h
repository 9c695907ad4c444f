// Shows and hides one part of a view with an animation.
#pragma once
#include "BaseElementAnimation.h"
#include "engine/node/node.h"
#include "foundation/fibers/fiber.h"

class ElementsAnimator : public Component {
public:
    enum class State { Unknown, In, Out };

    void Members(MemberList& m) override;
    void OnUpdate() override;

    const std::string& ElementId() const { return elementId_; }
    bool IsActive() const { return elementAnimation_->IsActive(); }
    // Only true for AnimateIn and AnimateOut, not for the routines below.
    bool IsMoving() const { return !fiber_.IsTerminated(); }

    // These start in the next update. They do nothing if the part is already where it should be, or
    // is still moving.
    void AnimateIn();
    void AnimateOut();
    // These run in the caller's routine, and start even if another animation is still running.
    Routine RunAnimateIn() { return Run(*this, State::In); }
    Routine RunAnimateOut() { return Run(*this, State::Out); }
    void InstantIn();
    void InstantOut();

private:
    void Animate(State side);
    static Routine Run(Ref<ElementsAnimator> element, State side);

    std::string elementId_;
    Ref<BaseElementAnimation> elementAnimation_;
    State state_ = State::Unknown;  // the last request
    Fiber fiber_{FiberBucket::Manual};
};

// A place in a view where other code can attach a node.
class ElementsPivot : public Component {
public:
    void Members(MemberList& m) override;
    const std::string& ElementId() const { return elementId_; }
    Node& Pivot() const { return *pivot_; }

private:
    std::string elementId_;
    Ref<Node> pivot_;
};
