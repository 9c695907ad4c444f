// Starts another program that goes on by itself, whatever becomes of this one. It inherits neither
// open files nor ignored signals, and says nothing.
#pragma once
#include <string>
#include <vector>

bool StartApart(std::vector<std::string> words);  // the first one is looked for as a shell does

// From here on the files that this program makes are for its owner alone. Those of programs that it
// starts are as open as they would be without it.
void KeepFilesPrivate();
