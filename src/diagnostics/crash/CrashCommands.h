// Crashes of every kind, to try what follows them, and what the monitoring has timed.
#pragma once

class Commands;
struct IVigilo;

struct CrashCommands {
    CrashCommands(Commands& commands, const IVigilo& vigilo);
};
