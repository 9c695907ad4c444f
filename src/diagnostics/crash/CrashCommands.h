// Commands that cause every kind of crash, to test crash reporting, and commands that print the
// preferences and the latest moments.
#pragma once

class Commands;
struct IVigilo;

struct CrashCommands {
    CrashCommands(Commands& commands, const IVigilo& vigilo);
};
