// The options of the command line. Those that a player may always start the game with, such as
// --data, must also be in Host::StartCommand; otherwise links and notifications start it without
// them.
#pragma once
#include <expected>
#include <optional>
#include <string>
#include <utility>
#include <vector>

struct Options {
    bool headless = false;
    std::optional<int> frames;          // the run ends after this many
    std::optional<double> step;         // fixed length of a frame in seconds, instead of the clock
    std::vector<std::string> commands;  // run one after another on the main screen
    bool listCommands = false;
    std::string pictureFile;  // the file for the last frame
    int width = 540, height = 960;
    bool hasSize = false;  // if not, a window has its last size, or fits the screen
    std::string language, dataFolder;
    std::string link;     // opens something in the game
    std::string service;  // "none", or the address of a local service; empty: the game's own
    std::optional<int> seed;
    std::vector<std::pair<std::string, std::string>> facts;  // names and values
    bool log = false, version = false, help = false;

    // True if the game is started for a player, and nothing runs by itself.
    bool IsForPlayer() const {
        return !headless && !frames && !step && commands.empty() && !listCommands &&
               pictureFile.empty();
    }

    // The error is a sentence for the user.
    static std::expected<Options, std::string> Read(int count, const char* const* words);
    static std::string Help();
};
