// The button for asking the team for help. It shows how long the player still has to wait.
#pragma once
#include "ChatServices.h"
#include "engine/node/component.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/routine.h"

class GrayableButton;

namespace teams {
class TeamListWidget;

class RequestButton : public Component, public IInjectChat {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Inject(const ChatServices& services) override;
    void OnUpdate() override;

private:
    void Ask();
    Routine Request();
    std::string Label() const;

    Ref<GrayableButton> button_;
    Ref<Node> processingIndicator_;
    const ChatServices* services_ = nullptr;
    bool hasBoosters_ = false;
    Connection pressed_, fetched_;
    Fiber requestFiber_;
};
}  // namespace teams
