#pragma once

class Host;

// Builds the program and runs it to its end. Returns the exit code. Throws if it can't start, with
// a message for the player.
int RunGame(Host& host);
