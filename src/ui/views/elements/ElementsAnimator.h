// One part of a view that comes in and goes out, and how it does.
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
    bool IsMoving() const { return !fiber_.IsTerminated(); }  // by itself

    // They begin in the next update. Whoever is there already, or moves, stays as it is.
    void AnimateIn();
    void AnimateOut();
    // In the caller's routine, whatever the part is doing.
    Routine RunAnimateIn() { return Run(*this, State::In); }
    Routine RunAnimateOut() { return Run(*this, State::Out); }
    void InstantIn();
    void InstantOut();

private:
    void Animate(State side);
    static Routine Run(Ref<ElementsAnimator> element, State side);

    std::string elementId_;
    Ref<BaseElementAnimation> elementAnimation_;
    State state_ = State::Unknown;  // where it was last asked to go
    Fiber fiber_{FiberBucket::Manual};
};

// A place in a view for something that comes from outside.
class ElementsPivot : public Component {
public:
    void Members(MemberList& m) override;
    const std::string& ElementId() const { return elementId_; }
    Node& Pivot() const { return *pivot_; }

private:
    std::string elementId_;
    Ref<Node> pivot_;
};
