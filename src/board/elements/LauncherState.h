// How a level sets a launcher, which repaints pieces after some hits.
#pragma once
#include "board/definitions/RuntimeState.h"
#include "board/model/MatchColors.h"

struct LauncherState final : StateOf<LauncherState> {
    int hitsNeededToSpawn = 0;
    bool disableAfterGoalIsReached = false;
    int spawnAmount = 0;
    MatchColors colorToSpawn = MatchColors::None;

    void Members(MemberList& m) override {
        m("hn", hitsNeededToSpawn);
        m("dg", disableAfterGoalIsReached);
        m("sa", spawnAmount);
        m("cts", colorToSpawn);
    }
};
