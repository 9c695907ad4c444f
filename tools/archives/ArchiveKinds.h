// A kind of content that needs more than its row in content/Archives.json has a generator: one
// function that may change the planned archives, and write databases about them.
#pragma once
#include "cloud/content/ArchiveRow.h"
#include "cloud/content/ContentRecords.h"

#include <functional>

struct FileToPack {
    std::string source;
    // What becomes of it; null: it stays as it is. It is only called when the archive is made.
    std::function<std::string(const std::string& source)> make = {};
    std::vector<std::string> others = {};  // that it's made of, too
    std::string maker = {};                // of kinds with a tool of their own: its version
};

struct PlannedArchive {
    AssetIdentifier identifier;
    std::vector<std::string> usageContexts;
    std::vector<TierType> forTiers;
    bool ships = false;
    // By their names in the archive: "Postcard.json". Pictures (.svg) are drawn into pages.
    std::map<std::string, FileToPack> files;

    // Some are known by a name that the service lists, and ship under one that stays:
    // "Levels/main.assetbundle". No manifest has them.
    std::string announcedAs, shipsAs;
};

struct GeneratedContent {
    std::vector<PlannedArchive> archives;          // of this row
    std::map<std::string, std::string> databases;  // for the manifest: "Audio/AudioBundleDatabase"
};

// Throws what is wrong as a sentence with file and line.
using Generator = void (*)(const std::string& sources, const ArchiveRow& row,
                           GeneratedContent& content);

// By the type of the row; null for kinds that need none.
Generator FindGenerator(std::string_view type);
