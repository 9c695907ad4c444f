// Commands that build toolkit nodes without a view, and print where everything is.
#pragma once

class Commands;

void AddToolkitTestCommands(Commands& commands);
