// Starts another program that goes on by itself, whatever becomes of this one. It inherits neither
// open files nor ignored signals, and says nothing.
#pragma once
#include <string>
#include <vector>

bool StartApart(std::vector<std::string> words);  // the first one is looked for as a shell does
