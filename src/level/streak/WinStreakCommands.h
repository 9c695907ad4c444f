#pragma once

class Commands;
struct IWinStreak;
struct IWinStreakAvailability;

struct WinStreakCommands {
    WinStreakCommands(Commands& commands, IWinStreak& winStreak,
                      IWinStreakAvailability& availability);
};
