// Shows what the toolkit's helpers make of a text.
#pragma once

class Commands;

void AddToolkitCommands(Commands& commands);
