// Developer commands for the owners of the screen.
#pragma once

class Commands;
struct IFullScreenManager;

void AddFullScreenCommands(Commands& commands, IFullScreenManager& manager);
