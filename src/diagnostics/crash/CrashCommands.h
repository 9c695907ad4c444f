// Crashes of every kind, to try what follows them.
#pragma once

class Commands;

struct CrashCommands {
    explicit CrashCommands(Commands& commands);
};
