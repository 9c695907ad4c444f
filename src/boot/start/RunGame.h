#pragma once

class Host;

// Composes the program and runs it to its end. Gives the exit code; throws a sentence for the
// player when it can't start.
int RunGame(Host& host);
