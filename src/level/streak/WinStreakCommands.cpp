#include "WinStreakCommands.h"

#include "IWinStreak.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

static void PrintWinStreak(const IWinStreak& winStreak,
                           const IWinStreakAvailability& availability) {
    PrintLine(winStreak.IsAvailable() ? "available yes" : "available no");
    PrintLine(Format("unlocks {0}", availability.GetUnlockLevelHumanReadable()));
    PrintLine(Format("tier {0}", winStreak.CurrentTier()));
    PrintLine(Format("last {0}", winStreak.LastTier()));
    PrintLine(Format("most {0}", winStreak.MaxTier()));
    if (!winStreak.IsAvailable()) return;
    for (const auto& [item, amount] : winStreak.GetCurrentTierRewards().boosters)
        PrintLine(Format("gives {0} {1}", item, amount));
}

WinStreakCommands::WinStreakCommands(Commands& commands, IWinStreak& winStreak,
                                     IWinStreakAvailability& availability) {
    commands.Add("WinStreak.Print",
                 "Prints how many levels were won in a row, and what that brings to the next one",
                 [&] { PrintWinStreak(winStreak, availability); });
}
