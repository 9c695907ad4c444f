// The options of the command line.
#pragma once
#include <expected>
#include <optional>
#include <string>
#include <utility>
#include <vector>

struct Options {
    bool headless = false;
    std::optional<int> frames;          // the run ends after so many
    std::optional<double> step;         // seconds a frame, in place of the clock
    std::vector<std::string> commands;  // run one after the other on the main screen
    bool listCommands = false;
    std::string picture;  // the file for the last frame
    int width = 540, height = 960;
    bool hasSize = false;  // else a window takes what the screen has room for
    std::string language, dataFolder;
    std::string link;     // to somewhere in the game
    std::string service;  // "none", or the address of one on this machine; empty: the game's own
    std::optional<int> seed;
    std::vector<std::pair<std::string, std::string>> facts;  // names and values
    bool log = false, version = false, help = false;

    // Somebody wants to sit before the game: nothing runs by itself.
    bool IsForPlayer() const {
        return !headless && !frames && !step && commands.empty() && !listCommands &&
               picture.empty();
    }

    // The error is a sentence for whoever typed them.
    static std::expected<Options, std::string> Read(int count, const char* const* words);
    static std::string Help();
};
