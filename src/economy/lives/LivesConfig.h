// How many lives there are, and how fast they come back. The configuration has it under this name.
#pragma once
#include "foundation/records/members.h"

struct LivesConfig {
    int lifeRegenerationTime = 1800;  // seconds
    int notLoggedInMaxlives = 5;      // for everybody
    int loggedInMaxlives = 5;
    int seasonPassMaxLives = 8;  // while a bought one runs

    void Members(MemberList& m) {
        m("LifeRegenerationTime", lifeRegenerationTime, AtLeast(1));
        m("NotLoggedInMaxlives", notLoggedInMaxlives);
        m("LoggedInMaxlives", loggedInMaxlives);
        m("SeasonPassMaxLives", seasonPassMaxLives);
    }
};
