#pragma once

// Runs the service on its own, until the process gets a signal that ends it. The words are those of
// the program "service". Returns the exit code.
int RunService(int count, char** words);
