// Commands that free memory, to see how much the game really needs.
#pragma once

class Commands;

struct MemoryCommands {
    explicit MemoryCommands(Commands& commands);
};
