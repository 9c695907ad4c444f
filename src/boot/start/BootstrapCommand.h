// Adds a command that tries out how AutomaticBootstrapper finds an order.
#pragma once

class Commands;
void AddBootstrapCommand(Commands& commands);
