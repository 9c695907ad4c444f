// The command that prints how far toolkit lists are scrolled.
#pragma once

class Commands;

struct ListCommands {
    explicit ListCommands(Commands& commands);
};
