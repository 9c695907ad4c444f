// The notices that wait while the game isn't there: a file in the player's data folder. The game
// leaves it when it ends, and takes it away when it starts; meanwhile the program "notices" shows
// what is due, and notes that behind the list.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

struct WaitingNotice {
    std::int64_t when = 0;  // seconds since 1970
    bool isImportant = false;
    std::string id, title, text;
    std::int64_t trueFor = 0;  // seconds; after a longer sleep it isn't shown. 0: always
};

// The machine may have slept while it was due.
constexpr bool IsStillTrue(std::int64_t trueFor, std::int64_t secondsLate) {
    return trueFor < 1 || secondsLate <= trueFor;
}

class NoticeList {
public:
    static std::string FileIn(const std::string& dataFolder) { return dataFolder + "/notices"; }

    // Those that nobody has shown so far.
    static std::vector<WaitingNotice> Read(const std::string& file);
    static bool Write(const std::string& file, const std::vector<WaitingNotice>& notices);
    static std::string LineOfShown(const std::string& id);
};

// Starts the program that waits, beside everything else on this machine. It ends when it has
// nothing left to do, or when the list goes away. A click starts the game by this command.
bool StartWaiting(const std::string& program, const std::string& dataFolder,
                  const std::vector<std::string>& game);
