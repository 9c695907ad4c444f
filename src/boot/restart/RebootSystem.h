// Restarts the game on request: within the running program, or by asking the player to do it.
#pragma once
#include "RebootEvents.h"
#include "boot/configuration/IConfigGetter.h"
#include "foundation/fibers/fiber.h"
#include "foundation/records/members.h"
#include "ui/views/stack/GenericView.h"

struct IViewStack;

NAMED_ENUM(RebootType, Hard, Soft)

struct RebootConfig {
    RebootType Type = RebootType::Soft;
    void Members(MemberList& m);
};

class RebootView : public GenericView {
public:
    void Actions(ActionList& a) override;
    Event<> ConfirmClicked;
};

class RebootSystem {
public:
    RebootSystem(IConfigGetter<RebootConfig>& configuration, IViewStack& viewStack,
                 RebootEvents& events);

private:
    void OnRequest();
    Routine AskAndQuit();

    const std::shared_ptr<const RebootConfig> config_;
    IViewStack& viewStack_;
    RebootEvents& events_;
    Connection requested_;
    Fiber question_;
};
