#pragma once

struct Program;

// Runs the service on its own, until a signal ends it. The words are those of the program
// "service". Returns the exit code.
int RunService(const Program& program, int count, char** words);
