// Tells where the lists of the toolkit stand.
#pragma once

class Commands;

struct ListCommands {
    explicit ListCommands(Commands& commands);
};
