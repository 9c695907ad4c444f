// Configuration section "LivesConfig": how many lives there are, and how fast they come back.
#pragma once
#include "foundation/records/members.h"

struct LivesConfig {
    int lifeRegenerationTime = 1800;  // seconds
    int notLoggedInMaxlives = 5;      // everybody has at least this many
    int loggedInMaxlives = 5;
    int seasonPassMaxLives = 8;  // while a season pass that was bought is active

    void Members(MemberList& m) {
        m("LifeRegenerationTime", lifeRegenerationTime, AtLeast(1));
        m("NotLoggedInMaxlives", notLoggedInMaxlives);
        m("LoggedInMaxlives", loggedInMaxlives);
        m("SeasonPassMaxLives", seasonPassMaxLives);
    }
};
