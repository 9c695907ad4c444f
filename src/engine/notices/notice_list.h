// The notices to show while the game isn't running: a file in the player's data folder. The game
// writes it when it quits and deletes it when it starts. In between, the program "notices" shows
// those that are due, and adds a line to the file for each.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

struct WaitingNotice {
    std::int64_t when = 0;  // seconds since 1970
    bool isImportant = false;
    std::string id, title, text;
    std::int64_t maxSecondsLate = 0;  // it's shown at most this many seconds late; 0: no limit
};

// The machine may have been asleep when the notice was due.
constexpr bool IsStillRelevant(std::int64_t trueFor, std::int64_t secondsLate) {
    return trueFor < 1 || secondsLate <= trueFor;
}

class NoticeList {
public:
    static std::string FilePath(const std::string& dataFolder) { return dataFolder + "/notices"; }

    // Returns the notices that haven't been shown yet.
    static std::vector<WaitingNotice> Read(const std::string& file);
    static bool Write(const std::string& file, const std::vector<WaitingNotice>& notices);
    static std::string LineOfShown(const std::string& id);
};

// Starts the program that shows them, which keeps running without this one. It ends once no notice
// is left, in the list or on the desktop, or if the list is deleted or the desktop can't show
// notices. Clicking a notice starts the game with this command.
bool StartNoticeProgram(const std::string& program, const std::string& dataFolder,
                        const std::vector<std::string>& game);
