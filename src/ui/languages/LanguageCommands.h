// Console commands that print texts and numbers in the player's language.
#pragma once

class Commands;

void AddLanguageCommands(Commands& commands);
