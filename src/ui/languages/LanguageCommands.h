// Shows how the current language writes things.
#pragma once

class Commands;

void AddLanguageCommands(Commands& commands);
