// How one part of a view appears and disappears. Each kind of animation has a class of its own.
#pragma once
#include "engine/node/component.h"
#include "foundation/fibers/routine.h"
#include "foundation/records/members.h"

class BaseElementAnimation : public Component {
public:
    void Members(MemberList& m) override { m("duration", duration_); }

    virtual bool IsActive() const = 0;  // if false, the view leaves the part alone
    virtual Routine AnimateIn() = 0;
    virtual Routine AnimateOut() = 0;
    virtual void SetInstantIn() = 0;
    virtual void SetInstantOut() = 0;

protected:
    float duration_ = 0;  // seconds
};
