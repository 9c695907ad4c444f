// Commands that press, drag and type as hands do.
#pragma once

class Commands;

void AddInputCommands(Commands& commands);
