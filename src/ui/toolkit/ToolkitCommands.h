// Console commands for trying the toolkit's text helpers.
#pragma once

class Commands;

void AddToolkitCommands(Commands& commands);
