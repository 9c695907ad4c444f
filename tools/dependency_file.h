// Tells the build which files a tool has read to make another one.
#pragma once
#include "foundation/files/file_system.h"
#include "foundation/text/errors.h"

#include <string>

template <class Files>
void WriteDependencies(const std::string& file, const std::string& made, const Files& read) {
    std::string text;
    const auto append = [&](const std::string& path) {
        for (const char c : path) text += c == ' ' ? "\\ " : std::string(1, c);
    };
    append(made);
    text += ':';
    for (const std::string& one : read) {
        text += ' ';
        append(one);
    }
    ValueOrThrow(FileSystem::WriteAllBytes(file, text + "\n"));
}
