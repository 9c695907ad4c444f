// Starts another program that keeps running when this one ends. It inherits neither open files nor
// ignored signals, and its output is discarded. Its current folder is "/", because a USB stick with
// a program's current folder can't be ejected.
#pragma once
#include <string>
#include <vector>

bool StartDetached(std::vector<std::string> words);  // the first word is looked up in PATH

// From now on, only the owner can read files that this program creates. Programs started with
// StartDetached keep the usual umask.
void KeepFilesPrivate();
