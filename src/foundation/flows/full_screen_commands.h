// A developer command that acts as if the player had left the main screen and come back.
#pragma once

class Commands;
struct IFullScreenManager;

void AddFullScreenCommands(Commands& commands, IFullScreenManager& manager);
