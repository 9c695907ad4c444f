// The page "Gallery/Standings": fifty players, one of whom climbs.
#pragma once
#include "LeaderboardList.h"
#include "engine/canvas/text.h"
#include "foundation/fibers/fiber.h"

namespace tournaments {
class StandingsSampleRow : public Component {
public:
    void Members(MemberList& m) override { m("text", text); }
    Ref<Text> text;
};

class StandingsSample : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnFirstRun() override { Show(); }

private:
    void Show();

    Ref<LeaderboardList> standings_;
    TemplatePath row_, ownRow_, heading_;
    Fiber climbFiber_;
};
}  // namespace tournaments
