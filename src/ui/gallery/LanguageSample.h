// A number, a date and a countdown in the player's language, and a star that flies to its counter
// along each kind of path.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/fiber.h"

class Text;

class LanguageSample : public Component {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;
    void OnUpdate() override;
    void OnDestroyed() override { flight_.Terminate(); }

private:
    Routine Fly();

    Ref<Text> number_, date_, countdown_;
    Ref<Node> star_, from_, counter_;
    double end_ = 0;
    Fiber flight_;
};
