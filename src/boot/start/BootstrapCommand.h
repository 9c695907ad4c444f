// Tries the search for an order of building that programs without a list of modules rely on.
#pragma once

class Commands;
void AddBootstrapCommand(Commands& commands);
