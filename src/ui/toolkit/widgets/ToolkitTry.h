// Builds something of the toolkit by itself, with no view, and prints where all of it lies.
#pragma once

class Commands;

void AddToolkitTryCommands(Commands& commands);
