// Console commands for trying the toolkit's helpers for texts and colours.
#pragma once

class Commands;

void AddToolkitCommands(Commands& commands);
