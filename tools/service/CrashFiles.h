// Takes the files that tell of crashes, and keeps them below a folder, where their links lead.
#pragma once
#include <string>

class Service;

struct CrashFiles {
    std::string gameId;
    std::string configuration;  // the folder in which the game keeps its secrets
    std::string folder;

    void AddTo(Service& service) const;
};
