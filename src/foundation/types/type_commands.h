// Developer commands that show documents and what they may hold.
#pragma once

class Commands;

void AddTypeCommands(Commands& commands);
