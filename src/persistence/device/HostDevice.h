// Passes the host's events on to the game, as activity messages and as plain events.
#pragma once
#include "HostActivityPlugin.h"
#include "IActivityEvents.h"

class Host;

class HostActivityEvents : public IActivityEvents {
public:
    explicit HostActivityEvents(Host& host);

private:
    HostActivityPlugin plugin_;
    Connection focus_, pause_, quit_, link_, resumed_;
};
