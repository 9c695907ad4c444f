// Commands that cause every kind of crash, to test what follows, and one that lists moments.
#pragma once

class Commands;
struct IVigilo;

struct CrashCommands {
    CrashCommands(Commands& commands, const IVigilo& vigilo);
};
