// Commands that press, drag and type like a player.
#pragma once

class Commands;

void AddInputCommands(Commands& commands);
