// Adds a command that demonstrates how AutomaticBootstrapper works out the order.
#pragma once

class Commands;
void AddBootstrapCommand(Commands& commands);
